/*
 * Gives its subclasses a frame for lists of heroes: OnShowing wires the page and then calls
 * ShowAllTroops, which a subclass fills by calling AddLine for a row and AddHero for each hero in
 * it.
 */
namespace Marrowgate.Client;

/// <summary>A list of troops that one hero belongs in. Opens with the hero's number.</summary>
public abstract class HeroCompanyPanel : PanelBase
{
    protected int HerdNumber => (int)args[0];

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        MusicMgr.Instance.PlayOneShot("openbook", 1);
        ShowAllTroops();
    }

    protected abstract void ShowAllTroops();

    protected Node AddLine(string description)
    {
        var line = skin.Need("List/Mask/Content/Line").Row();
        line.Need<Text>("Des/Text").Content = description;
        return line;
    }

    protected static void AddHero(Node place, int number, float scale)
    {
        // Made from the table with no owned hero, the widget has an empty level text, so its level
        // box is hidden below.
        var widget = CloneObj.Instance.CloneHero(place, null, Function.Instance.GetHeroInfo(number));
        widget.Scale = new(scale);
        widget.Need("Lv").Active = widget.Need("Number/Img").Active = false;
        widget.Need("StarList").Position = new(0, -35.5f);
        widget.Need("Name").Position = new(0, -76);
        widget.Need("Race").Position = new(70, -77);
    }
}
