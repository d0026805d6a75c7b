namespace Marrowgate.Client;

/// <summary>The smithy. Its argument is the page that is shown first: 1 forging, 2 dismantling, 3 making materials, 4 combining them.</summary>
public sealed partial class SmithyPanel : PanelBase<SmithyPanel>
{
    const int HelpText = 26;
    static readonly string[] Pages = ["CEBtn", "REBtn", "CMBtn", "RMBtn"];

    int Page;
    /// <summary>One item is marked, on whichever page.</summary>
    Node? Select;

    static Player Me => Player.Instance;

    public override void Init(params object[] args)
    {
        base.Init(args);
        Page = args is [int page, ..] ? page : 1;
    }

    public override void OnShowing()
    {
        skin.Need<Button>("BG/CloseBtn").Clicked += ClosePanel;
        skin.Need<Button>("BG/TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        if (Me.BuildOf(BuildTypeEnum.TieJiangPu) is not { BulidLv: > 0 } smithy)
        {
            ClosePanel();
            return;
        }
        BuildMaking(smithy);
        BuildCombining();
        GetMMaterialStatus();
        BuildEquipment();
        BindDismantling();

        PageToggle("CEBtn").Changed += ShowEquipment;
        PageToggle("REBtn").Changed += ShowEquipment;
        PageToggle("CMBtn").Changed += ShowMaking;
        PageToggle("RMBtn").Changed += ShowCombining;
        if (Pages.ElementAtOrDefault(Page - 1) is { } first)
            PageToggle(first).On = true;

        Listen("SCLogic_GetMakeMaterial", GetMakeMaterialBack);
        Listen("SCLogic_RecvMakeMaterial", RecvMakeMaterialBack);
        Listen("SCLogic_SynthesisMaterial", SynthesisMaterialBack);
    }

    Toggle PageToggle(string name) => skin.Need<Toggle>($"LBtns/{name}");

    void SynthesisMaterialBack(ProtocolBytes proto)
    {
        var job = (SmithyJob)proto.GetInt();
        int result = proto.GetInt();
        if (result != SmithyRules.Succeeded || !Enum.IsDefined(job))
            return;
        RefreshHoldings();
        if (job == SmithyJob.Combine)
            OfferMany();
    }

    /// <summary>The pages live on the same materials, and an answer may come when another one is shown.</summary>
    void RefreshHoldings()
    {
        RefreshEquipment();
        RefreshChoices();
        RefreshRML();
    }

    // ---- items, which are named by their ids ----

    void ShowSelectProp(Node? widget)
    {
        Select?.Need("Select").Active = false;
        Select = widget;
        Select?.Need("Select").Active = true;
    }

    static int IdOf(Node widget) => int.Parse(widget.Name);
    static int? ShownIn(Node holder) => holder.Children.FirstOrDefault() is { } widget ? IdOf(widget) : null;
    static PropInfo? Item(int id) => Function.Instance.GetPropInfo(id);
    static SmithyPropInfo? RecipeOf(int material) => Data.Instance.smithyPropInfos.Find(recipe => recipe.id == material);
    static void ShowHeld(Node widget) => widget.Need<Text>("Count").Content = $"{Me.CountOf(IdOf(widget)):N0}";

    static Node AddHeld(Node parent, int id) => GameMgr.Instance.InitPropObj(parent, new(id, Me.CountOf(id)), ShowCount: true);

    /// <summary>With its name beneath: a tap on an item tells nothing here.</summary>
    Node AddNamed(Node parent, Prop prop, bool showCount)
    {
        var widget = GameMgr.Instance.InitPropObj(parent, prop, showCount);
        var name = Attach("ItemName", widget, 0, -70);
        name.Need<Text>("").Content = Item(prop.PropId)?.name ?? "";
        name.Active = true;
        return widget;
    }

    /// <summary>Puts a copy of one of the skin's hidden templates on an item.</summary>
    Node Attach(string template, Node widget, float x, float y)
    {
        var copy = skin.Need(template).Copy(widget);
        (copy.Name, copy.Position) = (template, new(x, y));
        return copy;
    }

    static string HeldOfNeeded(long held, int needed, string shortColour) =>
        held < needed ? $"<color={shortColour}>{held:N0}</color>/{needed:N0}" : $"{held:N0}/{needed:N0}";
}
