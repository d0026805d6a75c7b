namespace Marrowgate.Client;

// What changes the look of the city: the wall around it, skins, and the effects on its buildings.
public sealed partial class CityPanel
{
    public Node tower1 => view.tower1;
    public Node tower2 => view.tower2;
    public Node tower3 => view.tower3;
    public Node tower4 => view.tower4;
    public Node Door1 => view.Door1;
    public Node Door2 => view.Door2;

    public void WallSkinChange() => view.DressWall(Player.Instance.CityWallFacade);

    /// <summary>The player has chosen another look for the city hall.</summary>
    public void ShowMainCitySkin()
    {
        if (Player.Instance.BuildOf(BuildTypeEnum.ShiZhengTing) is { } hall)
            view.Repaint(hall, Player.Instance.MainCityFacade);
    }

    // ---- effects ----

    public enum BuildEffect { Landing = 1, LevelUp, Working, Idle }

    public void PlayBuildAnimator(Node obj, BuildEffect State)
    {
        switch (State)
        {
            case BuildEffect.Landing:
                PlayOnce(obj.Find("Down"));
                MusicMgr.Instance.PlayOneShot("builddown", 1);
                break;
            case BuildEffect.LevelUp:
                PlayOnce(obj.Find("Up"));
                break;
            case BuildEffect.Working:
                ShowWorks(obj, true);
                break;
            case BuildEffect.Idle:
                ShowWorks(obj, false);
                break;
        }
    }

    void PlayOnce(Node? effect)
    {
        if (effect is null)
            return;
        effect.Active = true;
        var figure = effect.Need<Figure>("");
        figure.Play("1", 1);
        After(figure.Length("1"), () => effect.Active = false);
    }

    /// <summary>Scaffold and workers stand before the building while it is being raised.</summary>
    static void ShowWorks(Node obj, bool works)
    {
        if (obj.Find("build") is not { } figure || figure.Active == works)
            return;
        figure.Active = works;
        if (works)
            figure.Need<Figure>("").Play("2");
    }

    /// <summary>The coach waits at the post station, or it is on its way.</summary>
    public void UpdateStagecoachBack()
    {
        if (Player.Instance.BuildOf(BuildTypeEnum.YiZhan) is not { } station)
            return;
        if (BulidObj.Find($"{station.BulidId}/Coach") is { } coach)
            coach.Active = GameMgr.Instance.IsShowStage;
    }
}
