/*
 * Lets the player pick one of the numbered signs and hands it to the panel that asked. Init must
 * run before OnShowing, which builds a row per sign and shows the current one. A tap on a row only
 * changes unionSignNum and the preview. OnClickSureBtn passes the sign and the map colour on, to
 * the hall or the founding form according to openState, and closes.
 */
namespace Marrowgate.Client;

/// <summary>Picks a union's sign. Opened with who asks, the sign so far, and a map colour that it only hands back.</summary>
public sealed class ChooseUnionSignPanel : PanelBase<ChooseUnionSignPanel>, ICloseUnionPanel
{
    public const int ForFounding = 1, ForHall = 2;
    public const int unionSignCount = UnionRules.Signs, unionMapColorCount = UnionRules.MapColors;

    int openState, unionSignNum, mapColor;

    public static bool IsSign(int number) => number is >= 1 and <= unionSignCount;
    public void CloseUnionPanel() => Close();

    public override void Init(params object[] args)
    {
        // Needs three ints in this order; fewer, or another type, throws.
        base.Init(args);
        (openState, unionSignNum, mapColor) = ((int)args[0], (int)args[1], (int)args[2]);
    }

    public override void OnShowing()
    {
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        // Both buttons do the same; openState only decides which of them is seen.
        var (sure, change) = (skin.Need<Button>("BackImg/Left/SureBtn"), skin.Need<Button>("BackImg/Left/ChangeBtn"));
        sure.Clicked += OnClickSureBtn;
        change.Clicked += OnClickSureBtn;
        (sure.Node.Active, change.Node.Active) = (openState == ForFounding, openState != ForFounding);
        CreateUnionSignBodys();
        SetUnionSign(unionSignNum);
    }

    void CreateUnionSignBodys()
    {
        var template = skin.Need("BackImg/Right/UnionSignList/Mask/UnionSignContent/UnionSignItem");
        foreach (int sign in Enumerable.Range(1, unionSignCount))
        {
            var item = template.Row($"{sign}");
            item.Need<Image>("UnionSignBodyImg").Sprite = UnionView.Sign(sign);
            // The mark is set from the sign passed to Init; later taps move it through
            // ListPane.Mark.
            item.Need("FocusImg").Active = sign == unionSignNum;
            item.Need<Button>("").Clicked += () =>
            {
                SetUnionSign(sign);
                ListPane.Mark(item, "FocusImg");
            };
        }
    }

    void SetUnionSign(int signNum)
    {
        // A number out of range leaves the preview and the field as they were.
        if (!IsSign(signNum))
            return;
        unionSignNum = signNum;
        skin.Need<Image>("BackImg/Left/UnionSign/UnionSignBodyImg").Sprite = UnionView.Sign(signNum);
    }

    void OnClickSureBtn()
    {
        // If either number is out of range nothing is handed back, yet the panel still closes. The
        // asking panel may be gone by now, hence the null checks.
        bool isValid = IsSign(unionSignNum) && mapColor is >= 1 and <= unionMapColorCount;
        if (isValid && openState == ForHall)
            UnionMainPanel.instance?.SetUnionSign(unionSignNum, mapColor);
        else if (isValid && openState == ForFounding)
            CreateUnionPanel.instance?.SetUnionSign(unionSignNum, mapColor);
        Close();
    }
}
