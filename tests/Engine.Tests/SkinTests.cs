using System.Numerics;
using System.Runtime.CompilerServices;

namespace Marrowgate.Engine.Tests;

public sealed class SkinTests : IDisposable
{
    readonly Stage stage = new(new TestHost());
    readonly Dictionary<string, string> skins = [];
    readonly List<string> errors = [];

    public SkinTests()
    {
        Skins.Forget();
        Skins.Source = path => skins.GetValueOrDefault(path) ?? Read(path);
        Log.Written += Listen;
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        Skins.Source = Skins.FromBundles;
        Skins.Forget();
    }

    void Listen(Log.Level level, string text) { if (level == Log.Level.Error) errors.Add(text); }

    /// <summary>The fragments and styles of the game.</summary>
    static string? Read(string path, [CallerFilePath] string here = "")
    {
        string file = Path.Combine(Path.GetDirectoryName(here)!, "../../content/skins", path + ".xml");
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }

    Node Make(string xml)
    {
        skins["Panel/Test"] = xml;
        return Skins.Create("Panel/Test", stage.Root)!;
    }

    [Fact]
    public void An_upgrade_window_has_every_part_that_its_code_looks_up()
    {
        var skin = Make("""
            <Window name="CityUpLvPanel" size="880 600" title="{升级}">
              <CloseButton name="CloseBtn"/>
              <Node name="UpBtn" with="Button" active="no"/>
              <Button name="InfoBtn" box="28 548 120 44" look="quiet" text="{详情}"/>

              <Image name="Img" box="28 48 304 212" frame="panel.dark">
                <Text name="NameText" box="12 172 280 32" style="caption" align="center"/>
              </Image>
              <Node name="Lv" box="352 48 500 52">
                <Text name="txt1" box="0 0 200 52" style="title" align="right"/>
                <Image name="Img" box="232 10 36 32" sprite="icon/right"/>
                <Text name="txt2" box="300 0 200 52" style="title gold"/>
              </Node>

              <Panel name="Info" box="28 272 304 264" look="parchment">
                <List name="Mask" box="12 12 280 240">
                  <Fact name="Line" height="40" active="no"/>                    <!-- holds "Title" and "Val" -->
                </List>
              </Panel>

              <Node name="CurrentEvent" box="352 112 500 32"><Text name="Title" style="heading"/></Node>
              <Node name="Need" box="352 148 500 300">
                <Column name="List" gap="6">
                  <ListRow name="Line" height="56" active="no">
                    <Image name="Img" box="12 4 48 48"/>
                    <Text name="Val" box="72 0 412 56" style="body" align="right"/>
                  </ListRow>
                </Column>
              </Node>
              <Column name="BulidList" box="352 148 500 300" gap="6" active="no">
                <ListRow name="Line" height="56" active="no">
                  <Text name="LvText" box="72 0 280 56" style="body"/>
                  <Button name="GotoBtn" box="384 8 104 40" look="small" text="{前往}"/>
                </ListRow>
              </Column>
              <Node name="UpTime" box="352 460 500 44" active="no"><Meter name="Slider" colour="jade"/></Node>  <!-- holds "Fill" and "TimeText" -->

              <Button name="AtOnceUpLvBtn" box="352 528 244 52" look="secondary"><Text name="Val" style="price ruby"/></Button>
              <Button name="SpeedUpBtn" box="608 528 244 52" look="primary" text="{加速}" active="no"/>
              <Button name="UpLvBtn" box="608 528 244 52" look="primary">
                <Text name="Text" box="0 4 244 26" style="button"/><Text name="Time_Val" box="0 28 244 20" style="small"/>
              </Button>
            </Window>
            """);
        Assert.Empty(errors);
        foreach (string path in new[] { "Info/Mask/Content/Line/Title", "Info/Mask/Content/Line/Val", "UpTime/Slider/TimeText", "Lv/txt2", "Need/List/Line/Val" })
            Assert.NotNull(skin.Need<Text>(path));
        Assert.Null(skin.Need("Img").Get<Image>()!.Sprite);
        Assert.False(skin.Need("Info/Mask/Content/Line").Active);

        Assert.Equal(new Vector2(880, 600), skin.Size);
        Assert.Equal(new Vector2(28 + 152 - 440, 300 - 48 - 106), skin.Need("Img").Position);
        var row = skin.Need("Info/Mask/Content/Line").Row("1");
        Assert.Equal(new Vector2(264, 40), row.Size);
        Assert.Equal(40, row.Parent!.Height);
    }
}
