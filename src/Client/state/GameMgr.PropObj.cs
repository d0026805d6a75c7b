namespace Marrowgate.Client;

public sealed partial class GameMgr
{
    /// <summary>Screens on which a tap on an item already means something else.</summary>
    static readonly string[] ItemScreens = ["PackPanel", "ShopPanel", "UnionShopPanel", "SmithyPanel", "HeroInfoPanel"];
    static readonly Colour CountEdge = new(32, 17, 0, 70);

    /// <summary>
    /// The widget of an item stack, placed under a parent and shown: frame, icon, count and caption. Resources have no frame
    /// and always show their count.
    /// </summary>
    public Node InitPropObj(Node parent, Prop prop, bool ShowCount)
    {
        int id = prop.PropId;
        var info = Function.Instance.GetPropInfo(id);
        if (info is null)
            Log.Error($"There is no item {id}");

        var widget = Skins.Create("Prop/PropObj", parent) ?? throw new MissingPartException("Prop/PropObj");
        widget.Name = $"{id}";
        widget.Need<Image>("").Sprite = $"UIBox/{info?.rare ?? 1}";
        var icon = widget.Need<Image>("PropImg");
        icon.Sprite = info is null ? null : "Prop/" + info.icon;
        ShowText(widget, "Count", ShowCount ? $"{prop.PropCount:N0}" : null);
        ShowText(widget, "TimeImg", info is null ? null : Caption(id, info));
        if (id <= 1000)
            ShowAsResource(widget, prop);
        else if (widget.Need("TimeImg").Active)
            ShrinkIcon(widget, above: 0.05f);       // under the caption, which would hide what a sack or a cart holds
        if (id is > 2000 and < 3000)
        {
            icon.Sprite = $"Hero/ArmyHead/{id - 2000}";
            ShrinkIcon(widget, above: 0.15f);       // between name and count, which would stand on the face
        }
        widget.Active = true;
        if (id > 1000)
            widget.Need<Button>("").Clicked += () => ShowItem(prop);
        return widget;
    }

    static string? Caption(int id, PropInfo info) => id switch
    {
        <= 1000 => null,
        > 2000 and < 3000 => Function.Instance.GetHeroInfo(id - 2000).name,
        >= 3000 and <= 4000 => info.name,
        _ => info.valuedes == "0" ? null : info.valuedes,
    };

    /// <summary>On the part itself or in its child "Text"; null hides the part.</summary>
    static void ShowText(Node widget, string part, string? text)
    {
        var node = widget.Need(part);
        node.Active = text is not null;
        if (text is not null)
            (node.Get<Text>() ?? node.Need<Text>("Text")).Content = text;
    }

    static void ShowAsResource(Node widget, Prop prop)
    {
        widget.Need<Image>("").Drawn = false;
        ShowText(widget, "Count", $"x{prop.PropCount:N0}");
        var count = widget.Need<Text>("Count");
        (count.Outline, count.Shadow) = (CountEdge, CountEdge);
        PutCountBelowIcon(widget);
    }

    /// <summary>For long amounts, which can't be read on top of a picture.</summary>
    public static void PutCountBelowIcon(Node widget)
    {
        widget.Need<Text>("Count").Align = Align.Centre;
        ShrinkIcon(widget, above: 0.32f);
    }

    /// <summary>In shares of the widget. Asking for its size would let a grid stretch it before the caller has scaled it.</summary>
    static void ShrinkIcon(Node widget, float above) => widget.Need("PropImg").Stretch(new(0.18f, above), new(0.82f, above + 0.64f));

    static void ShowItem(Prop prop)
    {
        if (NewGuidanceManager.Running || ItemScreens.Any(PanelMgr.instance.IsOpen))
            return;
        PanelMgr.instance.OpenPanel<PropInfoPanel>("", prop);
    }
}
