/*
 * Holds the node paths and tap sequences which the union tests share. Hall and Members need their
 * own panel to be open, whereas Front and Page take whatever skin is topmost in the panel layer.
 * They are looked up at each use, so a node kept in a variable stays that of the earlier screen.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The ways through the union's screens, by taps.</summary>
public abstract class UnionRun(bool rich = false) : HudRun(rich)
{
    const string Content = "BackImg/Created/CreatedContent";

    protected static Node Hall => UnionMainPanel.instance!.skin.Need($"{Content}/MainUnionContent");
    protected static Node Members => UnionMebPanel.instance!.skin.Need($"{Content}/UnionMebListContent");
    protected static Node Groups => Members.Need("UnionMebList/Mask/UnionMebListLvItemContent");
    protected static Node Menus => Members.Need("PlayerFunsContentMask/PlayerFunsContent");
    protected static Node Front => Layer(PanelLayer.Panel).Children[^1];
    protected static Node Page => Front.Need(Content);
    protected static List<string> OpenScreens => [.. Layer(PanelLayer.Panel).Children.Select(skin => skin.Name.Replace("(Clone)", "")).Where(name => name.Contains("Union"))];
    /// <summary>
    /// Shown gives the stored characters; Text.Shown turns each into what a player sees, so typed
    /// text compares as typed.
    /// </summary>
    protected static string Read(Node node, string path) => string.Concat(Shown(node, path).Select(Text.Shown));

    /// <summary>
    /// Null while the lord has no union, in spite of the exclamation mark.
    /// </summary>
    protected Server.Union Mine => server.Game.Unions.Of(lord)!;

    /// <summary>
    /// Which screen opens depends on the server's answer, so RoundTrip has to follow the request.
    /// </summary>
    protected void OpenUnion()
    {
        Hud.RequestIsJoinUnion();
        RoundTrip();
    }

    protected void TurnTo(string button) => Press(Front.Need($"BackImg/Created/RightFun/{button}"));
    protected void PressInHall(string button) => Press(Hall.Need($"MainUnionFunsPL/Viewport/List/{button}"));
    protected void Agree() => Press(TipssPanel.instance!.skin.Need("YesBtn"));

    protected void Write(Node field, string text)
    {
        Tap(field);
        stage.Type(text);
        stage.Advance();
    }

    protected void AssertTold(string tip) => Assert.Contains(tip.Trim('{', '}'), Tips);
}
