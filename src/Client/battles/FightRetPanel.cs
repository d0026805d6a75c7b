/*
 * Presents the result in stages. Init unpacks the three arguments and has to run first; OnShowing
 * then draws emblem, stars and prizes, and starts WaitIE, which brings in the word, the hint and
 * the closing tap by and by.
 */
namespace Marrowgate.Client;

/// <summary>How a fight ended: victory or defeat, the stars, and what was won, which is in the bag already.</summary>
public sealed class FightRetPanel : PanelBase<FightRetPanel>
{
    const int Defeat = -1, Earned = 1;
    const float PropsUnderStars = -232, PropsAlone = -132;
    /// <summary>A tap that was still meant for the map doesn't close it.</summary>
    const float DeafSeconds = 2;
    /// <summary>The figure has unrolled its ribbon.</summary>
    const float RibbonSeconds = 0.9f;

    public int FightRet;
    public List<StarLvDes> StarLvDesList = [];
    public List<Prop> PropList = [];

    /// <summary>
    /// Expects the result, the stars and the props in this order; a missing one or one of another
    /// type throws here, before anything is drawn.
    /// </summary>
    public override void Init(params object[] args)
    {
        base.Init(args);
        (FightRet, StarLvDesList, PropList) = ((int)args[0], (List<StarLvDes>)args[1], (List<Prop>)args[2]);
    }

    public override void OnShowing()
    {
        // Any result other than Defeat is shown as a win.
        var emblem = skin.Need(FightRet == Defeat ? "fail" : "win");
        emblem.Active = true;
        emblem.Need<Figure>("").Play($"{Root.instance.LanguageNum}", times: 1);
        MusicMgr.Instance.PlayOneShot(FightRet == Defeat ? "forgetskill" : "heroadvance", 1);

        skin.Need("StarList").Active = StarLvDesList.Count > 0;
        foreach (var star in StarLvDesList)
        {
            var row = skin.Need("StarList/Star").Row();
            row.Need("Img").Active = star.StarState == Earned;
            row.Need<Text>("Text").Content = star.Des;
        }

        var props = skin.Need("PropList");
        // Without stars the prizes shift by 100, from -232 to -132, into the room left free.
        props.Position = new(0, StarLvDesList.Count > 0 ? PropsUnderStars : PropsAlone);
        props.Active = PropList.Count > 0;
        PropList.ForEach(prop => GameMgr.Instance.InitPropObj(props.Need("Mask/Content"), prop, true));
        Run(WaitIE(emblem.Need("Word")));
    }

    IEnumerator<Wait> WaitIE(Node word)
    {
        yield return Wait.Seconds(RibbonSeconds);
        word.Active = true;
        // The rest of the wait: 2 - 0.9 = 1.1 seconds, so a tap closes the panel 2 seconds after
        // the start.
        yield return Wait.Seconds(DeafSeconds - RibbonSeconds);
        skin.Need("Hint").Active = true;
        skin.Need<Button>("").Clicked += Close;
    }
}
