using System.Runtime.InteropServices;

namespace Marrowgate.Desktop;

/// <summary>The C library's allocator, from which pages of pictures get their memory while they are read.</summary>
static class Allocator
{
    const int MapThreshold = -3, LargeBlock = 1 << 20;

    /// <summary>Left to itself it keeps freed pages for the next ones, in each thread apart: in the city that is a quarter of a gigabyte.</summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = mallopt(MapThreshold, LargeBlock);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries return them anyway.
        }
    }

    [DllImport("libc")] static extern int mallopt(int setting, int value);
}
