/*
 * Draws one ranking from the lists in PersonalInfoPanel.RankDic, with the player's own entry in a
 * row apart. Init takes the kind as a number, OnShowing sets the headings for it, and InitRankList
 * builds the rows; PersonalInfoPanel calls InitRankList again when new lists arrive. Rankings of
 * lords and of unions share the same columns, and IsOfLords decides what each of them means.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client;

/// <summary>One of the rankings that the profile has received.</summary>
public sealed class RankListPanel : PanelBase<RankListPanel>
{
    /// <summary>
    /// A union ranking has no column of its own: it uses the one for Prosperity, and so BoomValue.
    /// </summary>
    static readonly (RankKind Kind, string Name, Func<RankInfo, long> Value)[] Columns =
        [(RankKind.Prosperity, "Boom", entry => entry.BoomValue), (RankKind.Culture, "Culture", entry => entry.CultureValue), (RankKind.Population, "Populace", entry => entry.Populace)];

    const float Faint = 0.35f;

    RankKind key;
    Node SelfRankObj = null!, RankObj = null!;

    /// <summary>
    /// Rests on the order of RankKind: whatever is numbered from Prosperity to Population counts as
    /// a ranking of lords, and the rest as one of unions.
    /// </summary>
    static bool IsOfLords(RankKind kind) => kind is >= RankKind.Prosperity and <= RankKind.Population;

    public override void Init(params object[] args)
    {
        base.Init(args);
        key = (RankKind)(int)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        (SelfRankObj, RankObj) = (skin.Need("SelfRankObj"), skin.Need("RankList/Content/RankObj"));
        skin.Need<Text>("Title").Content = key switch { RankKind.Prosperity => "{繁荣度}", RankKind.Culture => "{文明度}", RankKind.Population => "{人口}", _ => "{联盟繁荣度}" };
        skin.Need<Text>("Heads/Name").Content = IsOfLords(key) ? "{名称}" : "{联盟}";
        skin.Need<Text>("Heads/Master").Content = IsOfLords(key) ? "{联盟}" : "{盟主}";
        MarkColumn();
        InitRankList();
    }

    void MarkColumn()
    {
        // Single throws unless exactly one column matches, so a new kind within the lords' range
        // needs its entry in Columns.
        var ranked = Columns.Single(column => column.Kind == (IsOfLords(key) ? key : RankKind.Prosperity));
        var (band, head) = (skin.Need("Heads/Band"), skin.Need<Text>("Heads/" + ranked.Name));
        (band.Position, head.Bold) = (band.Position with { X = head.Node.Position.X }, true);
        foreach (var column in Columns.Where(column => column != ranked))
            skin.Need("Heads/" + column.Name).Alpha = Faint;
    }

    /// <summary>The last entry repeats the player's own, and gets no row.</summary>
    public void InitRankList()
    {
        // Without the profile panel, or without a list for this kind, this is empty: no rows
        // appear and the player shows as unranked.
        var entries = PersonalInfoPanel.instance?.RankDic.GetValueOrDefault((int)key) ?? [];
        // Removes the rows of an earlier call, or a refresh would add the new ones below them.
        RankObj.Parent!.DestroyRows();
        // Five entries give four rows, named "0" to "3". The place shown comes from rankLv, not
        // from this count.
        foreach (var (at, entry) in entries.SkipLast(1).Index())
        {
            var row = RankObj.Row();
            row.Name = $"{at}";
            Fill(row, entry, showsAll: false);
            LordView.LeadToProfile(row.Need("Head"), entry.otherId);
        }
        // Searches the whole list, including the last entry, which the loop left out.
        if (entries.Find(entry => entry.isSelf == 1) is { } own)
            Fill(SelfRankObj, own, showsAll: true);
        else
            ShowUnranked();
    }

    /// <summary>
    /// In a Culture ranking a listed row shows its Culture number and "--" in the other two
    /// columns, while showsAll gives the player's own row all three. A union ranking shows only
    /// Boom and puts "-" in the rest, whatever showsAll says.
    /// </summary>
    void Fill(Node row, RankInfo entry, bool showsAll)
    {
        LordView.ShowPlaceOnSheet(row, entry.rankLv, none: "-");
        ShowEmblem(row, key, entry);
        // A lord and his union, or a union and its leader.
        row.Need<Text>("Name").Content = IsOfLords(key) ? Text.Literal(entry.Name) : LordView.Union(entry.Name);
        row.Need<Text>("Master").Content = IsOfLords(key) ? LordView.Union(entry.MasterName) : Text.Literal(entry.MasterName);
        foreach (var (kind, name, value) in Columns)
        {
            bool isShown = IsOfLords(key) ? showsAll || kind == key : kind == RankKind.Prosperity;
            row.Need<Text>(name).Content = isShown ? $"{value(entry):N0}" : IsOfLords(key) ? "--" : "-";
            row.Need(name).Alpha = isShown ? 1 : Faint;
        }
    }

    /// <summary>
    /// Builds an entry from the player's own data so that Fill can set names and emblem. Fill also
    /// writes numbers, so the dashes must come after it; the fading it gave the columns remains.
    /// </summary>
    void ShowUnranked()
    {
        var me = Player.Instance;
        Fill(SelfRankObj, IsOfLords(key) ? new() { BoxNum = me.HeadBoxNum, ImgNum = me.HeadImgNum, Name = me.PlayerName, MasterName = me.UnionName } : new() { Name = me.UnionName }, false);
        foreach (var column in Columns)
            SelfRankObj.Need<Text>(column.Name).Content = "-";
    }

    /// <summary>A lord's "Head", or a union's "Sign".</summary>
    internal static void ShowEmblem(Node view, RankKind kind, RankInfo entry)
    {
        // A union whose ImgNum is 0 shows neither head nor sign. Both nodes are set at each call,
        // so a view can pass from one kind to the other.
        var (head, sign) = (view.Need("Head"), view.Need("Sign"));
        (head.Active, sign.Active) = (IsOfLords(kind), !IsOfLords(kind) && entry.ImgNum != 0);
        if (head.Active)
            LordView.ShowHead(head, entry.ImgNum, entry.BoxNum);
        if (sign.Active)
            sign.Need<Image>("").Sprite = UnionView.Sign(entry.ImgNum);
    }
}
