using System.Numerics;

namespace Marrowgate.Client;

// A bar above every building that is being raised. The server decides when it is done: at the end of the bar it is asked.
public sealed partial class CityPanel
{
    const string UpgradeBar = "SliderBtn";

    /// <summary>The city is drawn when this has come, once, however often it comes.</summary>
    void GetAllBuildUpTimeBack(ProtocolBytes proto)
    {
        for (int count = proto.GetCount(16); count > 0; count--)
        {
            int id = proto.GetInt();
            long left = proto.GetLong();
            int all = proto.GetInt();
            if (Player.Instance.BuildList.Find(b => b.BulidId == id) is not { } build)
                continue;
            (build.UpReMainTime, build.AllTime) = (left, all);
            if (left != 0 || ObjectsOf(build).Any(obj => Above(obj, UpgradeBar) is not null))
                UpdateBuildTimeInfo(build, UpLv: false);
        }
        MainPanel.instance?.ShowBuildListCout();
        if (hasStartedDrawing)
            return;
        hasStartedDrawing = true;
        Run(ShowPageInfo());
    }

    /// <summary>The server has changed a building; UpLv: it has a new level.</summary>
    public void UpdateBuildTimeInfo(Build build, bool UpLv)
    {
        foreach (var obj in ObjectsOf(build))
        {
            BuildTimeStateChange(obj, build);
            if (UpLv)
                PlayBuildAnimator(obj, BuildEffect.LevelUp);
        }
        if (UpLv)
            view.Repaint(build, Player.Instance.MainCityFacade);
        RenewMenu(build, UpLv);
    }

    void BuildTimeStateChange(Node obj, Build build)
    {
        bool upgrading = build.UpReMainTime != 0;
        if (upgrading)
            AddBuildSlider(obj, build);
        else
            StopTime(obj);
        PlayBuildAnimator(obj, upgrading ? BuildEffect.Working : BuildEffect.Idle);

        if (build.CanHelp != 0)
            BinBtn(obj, RingType.AskForHelp, build);
        else if (obj.Find(RequestHelpBtn) is { } ask)
            ask.Destroy();
    }

    void AddBuildSlider(Node obj, Build build)
    {
        StopTime(obj);
        var bar = AddAbove(obj, UpgradeBar);
        bar.Need<Image>("Val").Run(Time_Slide(bar, build.BulidId, build.UpReMainTime, build.AllTime));      // ends with the bar
    }

    void StopTime(Node obj) => Above(obj, UpgradeBar)?.Destroy();

    static IEnumerator<Wait> Time_Slide(Node bar, int BulidId, long left, int all)
    {
        yield return Wait.For(Countdown.From(left, seconds => ShowTime(bar, seconds, all)));
        GameMgr.Ask("CSLogic_BuildIsOk", BulidId);
        bar.Destroy();
    }

    // ---- what bars and badges share ----

    /// <summary>What stands above an object. It is named after the object, and no building hides it.</summary>
    Node? Above(Node obj, string template) => Di.Find($"Times/{obj.Name}{template}");

    Node AddAbove(Node obj, string template)
    {
        var mark = AddTemplate(Di.Need("Times"), template);
        mark.Name = obj.Name + template;
        mark.Add<StaysAbove>().Put(obj, 0.3f * obj.Need("Img").Height);
        return mark;
    }

    static void ShowTime(Node mark, long left, int all)
    {
        if (mark == null)
            return;
        mark.Need<Image>("Val").Fill = Function.Share(all - left, all);
        mark.Need<Text>("TimeTxt").Content = Function.Instance.RetTime_Val(left);
    }
}

/// <summary>Follows an object of the city, also while the player drags it, and goes when the object goes.</summary>
sealed class StaysAbove : Component
{
    Node below = null!;
    Vector2 seen;
    float height;

    public void Put(Node obj, float above)
    {
        (below, height) = (obj, above);
        Follow();
    }

    protected override void Step()
    {
        if (below == null)
            Node.Destroy();
        else if (below.Position != seen)
            Follow();
    }

    void Follow()
    {
        seen = below.Position;
        Node.Position = seen + new Vector2(0, height);
    }
}
