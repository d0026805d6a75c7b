/*
 * Builds skins from XML and checks the nodes that come out, their places and the complaints about
 * mistakes. Most tests hand their XML to Make or put it into skins under the path by which it is
 * looked up, then find parts by path with Need. Complaints are read from the static Logged.Lines,
 * and Provokes is called with the expected words before the faulty skin is made. Two tests go over
 * the game's own files instead.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Marrowgate.Engine.Tests;

public sealed class SkinTests : SkinRun
{
    static List<string> errors => Logged.Lines;

    [Fact]
    public void An_upgrade_window_has_every_part_that_its_code_looks_up()
    {
        // The names matter more than the looks here, for code finds the parts by them. Some parts
        // are not written out: a List puts its children under "Content", a Fact brings "Title" and
        // "Val", and a Meter brings "TimeText".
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
        // An Image without a sprite attribute has the component but shows no sprite.
        Assert.Null(skin.Need("Img").Get<Image>()!.Sprite);
        Assert.False(skin.Need("Info/Mask/Content/Line").Active);

        Assert.Equal(new Vector2(880, 600), skin.Size);
        // A box counts from the parent's top left corner with y downwards, a Position from middle
        // to middle with y upwards. For "28 48 304 212" in 880 by 600 that is x = 28 + 152 - 440 =
        // -260 and y = 300 - 48 - 106 = 146.
        Assert.Equal(new Vector2(28 + 152 - 440, 300 - 48 - 106), skin.Need("Img").Position);
        var row = skin.Need("Info/Mask/Content/Line").Row("1");
        // The list is 280 wide, and its rows get 264 of that.
        Assert.Equal(new Vector2(264, 40), row.Size);
        // The content is as high as the one row. The inactive template beside it takes no room.
        Assert.Equal(40, row.Parent!.Height);
    }

    /// <summary>
    /// The mistake is put on the second line of the XML, which is where "(2)" comes from. Each case
    /// must give exactly one complaint, and the Text after it must still be there.
    /// </summary>
    [Theory]
    [InlineData("<Txt/>", "(2): there is no element <Txt>")]
    [InlineData("<Text colr='gold'/>", "(2): <Text> has no colr")]
    [InlineData("<Text style='gold big'/>", "(2): style=\"gold big\" on <Text> should be made of")]
    [InlineData("<Node box='1 2 3'/>", "(2): box=\"1 2 3\" on <Node> should be 4 numbers")]
    [InlineData("<Node active='false'/>", "(2): active=\"false\" on <Node> should be \"yes\" or \"no\"")]
    [InlineData("<Node with='Buton'/>", "with=\"Buton\" on <Node> should be the name of a component")]
    [InlineData("<Node with='Slider Mst=1'/>", "fields that Slider has; it has no Mst")]
    [InlineData("<Node with='Slider Most=x'/>", "isn't a Single")]
    [InlineData("<Node with='Slider Knob=../Gone'/>", "there is none at \"../Gone\"")]
    [InlineData("<Button look='gold'/>", "look=\"gold\" on <Button> should be one of primary")]
    [InlineData("<Fact colr='gold'/>", "(2): <Node> has no colr")]           // told where it was written
    public void A_mistake_is_told_with_its_line_and_the_rest_still_loads(string mistake, string told)
    {
        Provokes(told);
        var skin = Make($"<Node name='Test'>\n{mistake}\n<Text name='After' text='x'/></Node>");
        Assert.Contains(told, Assert.Single(errors));
        Assert.StartsWith("Test.xml", errors[0]);
        Assert.Equal("x", skin.Need<Text>("After").Content);
    }

    [Theory]
    [InlineData(null, "The skin \"Panel/Test\" is missing in content/skins")]
    [InlineData("<Node><Text></Node>", "Test.xml: ")]
    public void A_missing_or_broken_skin_gives_one_line(string? xml, string told)
    {
        Provokes(told);
        if (xml is not null)
            skins["Panel/Test"] = xml;
        Assert.Null(Skins.Create("Test", stage.Root));
        // The second try fails too but adds no second line to the log. The short name "Test" is
        // looked up as "Panel/Test".
        Assert.Null(Skins.Create("Test", stage.Root));
        Assert.StartsWith(told, Assert.Single(errors));
    }

    [Fact]
    public void Fragments_take_parameters_children_and_changes()
    {
        // The attributes of Fragment are its parameters with their defaults. "$text" is replaced
        // by the value, "if" leaves the part out on "no", and Children marks the place for what
        // the user of the fragment writes inside it.
        skins["fragments/Box"] = """
            <Fragment text="none" more="no">
              <Node>
                <Text name="Title" text="$text"/>
                <Node name="More" if="$more"/>
                <Node name="Inside"><Children/></Node>
              </Node>
            </Fragment>
            """;
        var skin = Make("""
            <Node>
              <Box name="A"/>
              <Box name="B" text="b" more="yes" active="no"><Image name="New"/><Text name="Title" style="gold"/></Box>
            </Node>
            """);
        Assert.Empty(errors);
        Assert.Equal("none", skin.Need<Text>("A/Title").Content);
        Assert.Null(skin.Find("A/More"));
        var changed = skin.Need("B");
        Assert.False(changed.Active);
        // A child named like a part of the fragment changes that part instead of adding one, so
        // there is still one Title. "New" has no namesake and goes to the place of Children, in
        // "Inside".
        Assert.Equal(["Title", "More", "Inside"], changed.Children.Select(c => c.Name));
        Assert.NotNull(changed.Find("Inside/New"));
        // The change named only a style, so the text from the parameter stays while the colour
        // differs from that in "A".
        Assert.Equal("b", changed.Need<Text>("Title").Content);
        Assert.NotEqual(skin.Need<Text>("A/Title").Colour, changed.Need<Text>("Title").Colour);
    }

    [Fact]
    public void A_skin_that_holds_itself_is_told_and_ends()
    {
        Provokes("stands in itself");
        skins["fragments/Box"] = "<Node><Node><Box/></Node></Node>";
        // The skin is still built: the circle is cut with one complaint instead of running on
        // without end.
        Assert.NotNull(Make("<Node><Box/></Node>"));
        Assert.Contains("fragments/Box.xml(1): <Node> stands in itself", Assert.Single(errors));
    }

    /// <summary>
    /// The parent grows from 400 by 300 to 600 by 400, and the numbers are the box afterwards. With
    /// "right bottom" the box moves by the growth, from 10 20 to 210 120. With "fill" it keeps its
    /// margins, so 380 by 260 becomes 580 by 360. With "bottom" and its inset the width is 600 - 20
    /// - 20 = 560 and the top is 400 - 10 - 50 = 340.
    /// </summary>
    [Theory]
    [InlineData("box='10 20 100 50'", 10, 20, 100, 50)]
    [InlineData("box='10 20 100 50' pin='right bottom'", 210, 120, 100, 50)]
    [InlineData("box='10 20 380 260' pin='fill'", 10, 20, 580, 360)]
    [InlineData("size='100 50'", 250, 175, 100, 50)]
    [InlineData("size='100 50' pin='right top' shift='8 -8'", 508, -8, 100, 50)]
    [InlineData("height='50' pin='bottom' inset='20 0 20 10'", 20, 340, 560, 50)]
    [InlineData("", 0, 0, 600, 400)]
    public void Objects_keep_to_their_sides_when_the_parent_grows(string place, float x, float y, float width, float height)
    {
        var skin = Make($"<Node size='400 300'><Node name='A' {place}/></Node>");
        skin.Size = new(600, 400);
        var node = skin.Need("A");
        // The way from the parent's top left corner to that of the node, with y upwards; the check
        // turns y round to match the way boxes are written.
        var corner = node.Position + new Vector2(node.Box.Min.X, node.Box.Max.Y) - new Vector2(skin.Box.Min.X, skin.Box.Max.Y);
        Assert.Equal((x, y, width, height), (corner.X, 0 - corner.Y, node.Width, node.Height));
    }

    [Fact]
    public void Copies_are_translated_but_their_template_keeps_its_keys()
    {
        string language = "en";
        Stage.Translate = text => text.Content = text.Content.Replace("{a}", language);
        try
        {
            var first = Make("<Text text='{a}'/>");
            // The first copy has to be translated before the language changes. If the template had
            // been translated along with it, the second copy would have no "{a}" left and would
            // read "en" as well.
            stage.Advance();
            language = "de";
            var second = Skins.Create("Test", stage.Root)!;
            stage.Advance();
            Assert.Equal(("en", "de"), (first.Need<Text>("").Content, second.Need<Text>("").Content));
        }
        finally
        {
            // Translate is static and would go on changing the texts of other tests.
            Stage.Translate = null;
        }
    }

    /// <summary>Name, picture and words of one object, which somebody copied from the line above.</summary>
    [Fact]
    public void What_is_named_after_a_resource_shows_that_one()
    {
        string[][] resources = [["Food", "icon/food", "{粮食}"], ["Wood", "icon/wood", "{木材}"], ["Stone", "icon/stone", "{石料}"], ["Iron", "icon/iron", "{铁矿}"]];
        Assert.All(Files.Values.SelectMany(file => XDocument.Load(file).Descendants()), part =>
        {
            // A sprite in a Frame directly inside an element counts as that element's own, since
            // both belong to one picture.
            var said = part.Attributes().Concat(part.Elements("Frame").Attributes("sprite")).Select(attribute => attribute.Value).ToList();
            // Signs of two resources on one element are a mistake: a name with "Wood" next to the
            // sprite "icon/food" matches both Wood and Food.
            Assert.True(resources.Count(signs => said.Exists(value => signs.Any(value.Contains))) < 2, $"{part}");
        });
    }

    /// <summary>Whoever changes a fragment or a look sees here that the game's own sheet still loads.</summary>
    [Fact]
    public void The_sheet_of_widgets_loads_without_a_complaint()
    {
        // Nothing is put into skins under this name, so the sheet and its fragments come from the
        // game's files.
        Assert.NotNull(Skins.Create("WidgetSheet", stage.Root));
    }
}
