namespace Marrowgate.Shared;

public static class Regions
{
    static readonly string[] Names = ["{格瑞迪}", "{康特瑞奥}", "{科瑞姆}", "{克瑞吉}", "{维兹多}", "{庇丽弗}", "{奥斯瑞汀}", "{维奥斯}", "{戈洛瑞}", "{伊特洛}"];

    /// <summary>They count from 1; any other number has no name.</summary>
    public static string NameOf(int region) => Names.ElementAtOrDefault(region - 1) ?? "";
}
