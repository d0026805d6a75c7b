namespace Marrowgate.Client;

// What changes the look of the city: the wall around it, skins, and the effects on its buildings.
public sealed partial class CityPanel
{
    /// <summary>The watchtower and the city gate are parts of the wall, several for each.</summary>
    public Node tower1 = null!, tower2 = null!, tower3 = null!, tower4 = null!, Door1 = null!, Door2 = null!;

    void FindWall()
    {
        (tower1, tower2) = (Di.Need("CityObj2/tower1"), Di.Need("CityObj2/tower2"));
        (tower3, tower4) = (Di.Need("CityObj1/tower3"), Di.Need("CityObj1/tower4"));
        (Door1, Door2) = (Di.Need("CityObj2/Door1"), Di.Need("CityObj1/Door2"));
    }

    Node[] WallParts(Build build) => build.BulidType switch
    {
        BuildTypeEnum.JingJieTa => [tower1, tower2, tower3, tower4],
        BuildTypeEnum.ChengMen => [Door1, Door2],
        _ => [],
    };

    /// <summary>Skin 11 is the only one besides the plain wall.</summary>
    public void WallSkinChange()
    {
        string skin = $"CityPanel/CityWall/Skin{(Player.Instance.CityWallFacade == 11 ? 1 : 0)}/";
        foreach (var tower in new[] { tower1, tower2, tower3, tower4 })
            tower.Need<Image>("Img").Sprite = skin + "1";
        Door1.Need<Image>("Img").Sprite = skin + "4-1";
        Door2.Need<Image>("Img").Sprite = skin + "4-2";
        foreach (var (wall, picture) in new[]
        {
            ("CityObj2/lan1", "2"), ("CityObj2/lan2", "3-2"), ("CityObj2/lan3", "5"),
            ("CityObj1/lan4", "6-1"), ("CityObj1/lan5", "8-2"), ("CityObj1/lan6", "8-1"),
        })
            Di.Need<Image>(wall).Sprite = skin + picture;
    }

    /// <summary>The player has chosen another look for the city hall.</summary>
    public void ShowMainCitySkin()
    {
        if (Player.Instance.BuildList.Find(b => b.BulidType == BuildTypeEnum.ShiZhengTing) is not { } hall)
            return;
        if (BulidObj.Find($"{hall.BulidId}") is { } obj)
            ShowPicture(obj, PictureOf(hall));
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
        if (Player.Instance.BuildList.Find(b => b.BulidType == BuildTypeEnum.YiZhan) is not { } station)
            return;
        if (BulidObj.Find($"{station.BulidId}/Coach") is { } coach)
            coach.Active = GameMgr.Instance.IsShowStage;
    }
}
