namespace Marrowgate.Client;

/// <summary>
/// The pattern of a screen: copy it, rename it, and write its skin, content/skins/A_Mode.xml. A screen on another layer sets
/// it in Init; one that nobody else reaches derives from PanelBase.
/// </summary>
public sealed class A_Mode : PanelBase<A_Mode>
{
    // What screens do every day:
    //   a button            skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
    //   another screen      skin.Need<Button>("BagBtn").Clicked += Opens<PackPanel>();
    //   request and answer  Listen("SCLogic_..", OnAnswer);  GameMgr.Ask("CSLogic_..", id);
    //   the player's values Watch("SkillExp_Event", _ => ShowExp());
    //   anything else that must end with the screen: UntilClosed(..)
    //   rows                list.DestroyRows();  var row = list.Need("Line").Row();
    //   items               GameMgr.Instance.InitPropObj(list, prop, ShowCount: true);
    //   counts, times, bars Function.ConverToW(count)  Function.Instance.RetTime_Val(seconds)  image.Fill = Function.Share(part, total)
    //   a countdown         Run(Countdown.From(seconds, ShowLeft));
    //   telling the player  GameMgr.Instance.XFTip("{..}");  TipssPanel.Tell("{..}");  TipssPanel.Ask("{..}", yes);
    //   what players typed  name.Content = Text.Literal(typed);
    Node skinTrans = null!;

    public override void OnShowing() => skinTrans = skin;
}
