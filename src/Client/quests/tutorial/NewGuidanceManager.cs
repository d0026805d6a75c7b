namespace Marrowgate.Client;

/// <summary>
/// The tutorial: nine chapters, of which the server keeps the number. A mask takes every tap beside what the guide points at.
/// This file leads from chapter to chapter, and sees to it that nobody is locked in under the mask.
/// </summary>
public sealed partial class NewGuidanceManager : Component
{
    const int LastChapter = 8;
    const float CityZoom = 0.9f, FieldZoom = 0.6f;
    /// <summary>Seconds for which a step does without what it needs: an answer may be on its way.</summary>
    const float Patience = 3;

    public static NewGuidanceManager? instance;
    public bool IsCloseGuidance;
    /// <summary>The chapter.</summary>
    public int NPN;

    /// <summary>The server hasn't said yet where the player is. It may never do so, and then they play without a guide.</summary>
    public bool AwaitsChapter { get; private set; }
    /// <summary>The screens that the chapter opens, beside city, field and main screen.</summary>
    Type[] ownScreens = [];
    bool hasLostItsWay;

    /// <summary>Whether the tutorial leads the player right now.</summary>
    public static bool Running => instance is { Alive: true, IsCloseGuidance: false, AwaitsChapter: false };

    protected override void Created() => instance = this;

    protected override void Started()
    {
        Node.Index = Node.Parent!.Need(nameof(PanelLayer.Tips)).Index;      // questions stand above the mask
        FindGuide();
        FindPointer();
    }

    // ---- the number ----

    public void SendGetNewPlayerGuidanceNum()
    {
        AwaitsChapter = true;
        NetMgr.srvConn.msgDist.AddListener("SCLogic_GetNPNBack", MessageHead.Skipped(GetNPNBack));
        GameMgr.Ask("CSLogic_GetNPN");
    }

    void GetNPNBack(ProtocolBytes message)
    {
        NPN = message.GetInt();
        AwaitsChapter = false;
        StopRoutines();
        if (IsCloseGuidance || NPN is < 0 or > LastChapter)
        {
            Close();
            return;
        }
        Settings.Set("citySize", CityZoom);
        Settings.Set("fieldSize", FieldZoom);
        if (MainPanel.instance is { } main)
            (main.SizeSlider.Value, main.FieldSize.Value) = (CityZoom, FieldZoom);
        SetTextType();
        maskImg.Active = true;
        Run(GuidanceFun());
    }

    void AddAndSaveNPN() => GameMgr.Ask("CSLogic_SaveNPN", ++NPN);

    void Close()
    {
        IsCloseGuidance = true;
        EndGuidance();
        CityPanel.instance?.IsNeedHighlight();
    }

    // ---- from chapter to chapter ----

    /// <summary>Each begins with a check, and ends at once when the player is beyond it.</summary>
    (IEnumerator<Wait> Steps, Type[] Screens) Chapter() => NPN switch
    {
        0 => (StartSpeak(1, AtTheTop), []),
        1 => (UpgradeTheHall(), [typeof(CityUpLvPanel)]),
        2 => (LookAtTheField(), []),
        3 => (FormATroop(), [typeof(HeroPanel)]),
        4 => (Conscript(), [typeof(HeroPanel), typeof(ConscriptPanel)]),
        5 => (AttackTheRebel(), [typeof(NewFieldAiInfoPanel), typeof(GetPropPanel)]),
        6 => (ReadTheReport(), [typeof(MailPanel)]),
        7 => (HealTheWounded(), [typeof(HospitalPanel)]),
        _ => (ShowTheTasks(), [typeof(TaskPanel)]),
    };

    IEnumerator<Wait> GuidanceFun()
    {
        while (NPN <= LastChapter)
        {
            hasLostItsWay = false;
            (var steps, ownScreens) = Chapter();
            var chapter = Run(steps);
            while (chapter.Running && !hasLostItsWay)
                yield return Wait.Frame;
            chapter.Stop();
            LetMapsGo();
            if (!hasLostItsWay)
                AddAndSaveNPN();
        }
        Close();
    }

    /// <summary>
    /// Waits for the player. When what the step needs has gone for good, the chapter starts again at its check. The server may only be slow:
    /// what is still missing after the answer to one more question won't come.
    /// </summary>
    Wait Until(Func<bool> isDone, Func<bool>? needs = null)
    {
        return Wait.For(Steps());

        IEnumerator<Wait> Steps()
        {
            bool hasAsked = false, isAnswered = false;
            for (float without = 0; !isDone();)
            {
                without = needs?.Invoke() == false && !IsInterrupted ? without + Clock.Frame : 0;
                if (without <= Patience)
                    hasAsked = isAnswered = false;
                else if (!hasAsked)
                {
                    hasAsked = true;
                    NetMgr.srvConn.msgDist.WhenCaughtUp(() => isAnswered = true);
                }
                hasLostItsWay |= isAnswered;
                yield return Wait.Frame;
            }
        }
    }

    // ---- what comes in between ----

    /// <summary>A question, or a screen that the server has opened. The guide steps aside until the player has dealt with it.</summary>
    bool IsInterrupted => TipssPanel.instance is not null || FrontScreen is { } front
        && front is not (MainPanel or CityPanel or NewFieldBuildPanel) && !ownScreens.Contains(front.GetType());

    PanelBase? FrontScreen =>
        Node.Parent!.Components.OfType<PanelBase>().Where(panel => panel.layer == PanelLayer.Panel && panel.skin != null).MaxBy(panel => panel.skin.Index);

    static void LetMapsGo()
    {
        CityPanel.instance?.skin.Need<Scroll>("").Enabled = true;
        if (NewFieldBuildPanel.instance is not { } field)
            return;
        field.IsNewGuidLockClick = false;
        field.MapScroll.Enabled = true;
    }
}
