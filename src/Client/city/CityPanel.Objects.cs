using System.Numerics;

namespace Marrowgate.Client;

// Everything that stands in the city. The view draws it; here it gets what only the own city has: bars, bubbles and effects.
public sealed partial class CityPanel
{
    bool hasStartedDrawing;
    /// <summary>Everything stands that the player had when the city was opened.</summary>
    public bool IsDrawn { get; private set; }
    /// <summary>The cell on which the next piece of decoration that is drawn there comes down.</summary>
    Vector2Int? landing;
    /// <summary>What is brought into view as soon as it stands.</summary>
    Build? soughtBuilding;

    Node BulidObj => view.BulidObj;

    IEnumerator<Wait> ShowPageInfo()
    {
        yield return Wait.For(view.Draw(Player.Instance.BuildList, Player.Instance.DecBuildList, InitBuild, InitBuild));
        IsDrawn = true;
        if (soughtBuilding is not null)
            BringIntoView(soughtBuilding);
        Skins.Prepare(nameof(CityBuildPanel));
        GameMgr.Instance.Run(ReadMapsAhead(), nameof(ReadMapsAhead));       // also when the player has gone on to one of them

        if (LoadPanel.instance is { } loading)
            loading.CityLoadOK = true;
        if (MainPanel.instance is { } main)
            main.CityBtn.Interactable = true;
        IsNeedHighlight();
        UpdateStagecoachBack();
        Run(view.NPCMoveIE());
        GameMgr.Ask("CSLogic_GetCityInfo");
    }

    public void AddNewBuild(Build B)
    {
        InitBuild(B);
        UpdateStagecoachBack();
        SetBulidTier();
    }

    void InitBuild(Build build)
    {
        view.AddBuilding(build, Player.Instance.MainCityFacade);
        foreach (var obj in ObjectsOf(build))
            BuildTimeStateChange(obj, build);
    }

    public void AddNewBuild(DecBuild B)
    {
        InitBuild(B);
        SetBulidTier();
        if (B.DecType == (int)BuildTypeEnum.GongGaoPai)
            IsNeedHighlight();      // a piece that has moved is made anew, without its bubble
    }

    void InitBuild(DecBuild decoration)
    {
        view.ShowDecorations(decoration);
        if (landing is not { } cell || !view.PiecesOf(decoration.DecType).TryGetValue(cell, out var obj))
            return;
        landing = null;
        PlayBuildAnimator(obj, BuildEffect.Landing);
    }

    /// <summary>What the player is placing or dragging stays in front, whatever the server says meanwhile: no tree hides its buttons.</summary>
    public void SetBulidTier()
    {
        view.SetBulidTier();
        if (LastCtrlObj != null && LastCtrlObj!.Need<Drag_Map>("").Enabled)
            LastCtrlObj.Index = int.MaxValue;
    }

    /// <summary>A building that the player was led to from a list may stand anywhere, and its work would begin unseen.</summary>
    public void BringIntoView(Build build)
    {
        const float clearShare = 0.45f;     // of the window; around it lies the main screen
        if (!ObjectsOf(build).Any())
        {
            if (!IsDrawn)
                soughtBuilding = build;
            return;
        }
        CloseMenu();
        var window = Di.Parent!;
        var nearest = ObjectsOf(build).MinBy(obj => obj.To(window, Vector2.Zero).LengthSquared())!;
        var away = Vector2.Abs(nearest.To(window, Vector2.Zero)) / window.Size;
        if (MathF.Max(away.X, away.Y) > clearShare / 2)
            LookAt(nearest.To(Di, Vector2.Zero));
    }

    void LookAt(Vector2 place) => Di.Position = MapCamera.InPanBounds(Di, skin, -place * Di.Scale);

    IEnumerable<Node> ObjectsOf(Build build) => view.ObjectsOf(build);
    static MapBulid PlotOf(Node obj) => CityView.PlotOf(obj);
}
