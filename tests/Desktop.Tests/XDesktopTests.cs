using System.Runtime.InteropServices;

namespace Marrowgate.Desktop.Tests;

public sealed class XDesktopTests
{
    [Fact]
    public void A_desktop_that_wants_letters_twice_as_large_is_heard()
    {
        string told = Path.GetTempFileName();
        File.WriteAllText(told, "Xft.dpi: 192\n");
        _ = setenv("XENVIRONMENT", told, 1);        // counts as if it stood on the screen itself
        Assert.Equal(192, XDesktop.Dpi);
        _ = unsetenv("XENVIRONMENT");
        File.Delete(told);
    }

    [DllImport("libc")] static extern int setenv(string name, string value, int overwrite);
    [DllImport("libc")] static extern int unsetenv(string name);
}
