/*
 * Lets the player try on heads and frames and asks the server to wear or buy them. OnShowing
 * listens, then asks; OnChoice stores both lists and fills the open tab through ShowGrid. Choosing
 * a row sets chosen and showChosen, the latter redrawing the buttons for that entry. OnBought and
 * ShowWorn change the state of frames in place and then call showChosen, so the entry it captured
 * must remain the object in the list.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client;

/// <summary>The head and the frame that stand for the player.</summary>
public sealed class HeadSelectPanel : PanelBase<HeadSelectPanel>
{
    /// <summary>Faces are shown larger than frames, which need the room for their wings.</summary>
    const float FaceScale = 1.25f;

    List<int> HeadImgList = [];
    List<HeadFrameObj> HeadFrameObjList = [];
    Node HeadObj = null!;
    Button HeadBtn = null!, HeadFrameBtn = null!, UseBtn = null!, BuyBtn = null!;
    /// <summary>Draws the buttons for what is chosen now, which needn't be what an answer is about.</summary>
    Action? showChosen;
    /// <summary>
    /// A head's id or a frame's, depending on the open tab.
    /// </summary>
    int chosen;

    static Player Me => Player.Instance;

    public override void OnShowing()
    {
        HeadObj = skin.Need("Grid/Content/HeadObj");
        (HeadBtn, HeadFrameBtn) = (skin.Need<Button>("Tabs/HeadBtn"), skin.Need<Button>("Tabs/HeadFrameBtn"));
        (UseBtn, BuyBtn) = (skin.Need<Button>("UseBtn"), skin.Need<Button>("BuyBtn"));
        HeadBtn.Clicked += () => ShowHeads();
        HeadFrameBtn.Clicked += () => ShowFrames();
        skin.Need<Button>("CloseBtn").Clicked += Close;
        LordView.ShowOwnHead(skin.Need("HeadOutObj"));
        LordView.ShowOwnHead(skin.Need("TriedOn"));
        Listen("SCLogic_HeadImgDate", OnChoice);
        Listen("SCLogic_BuyHeadBoxBack", OnBought);
        GameMgr.Ask("CSLogic_GetHeadImgInfo");
    }

    void OnChoice(ProtocolBytes message)
    {
        HeadImgList = [.. message.GetIds().Order()];
        HeadFrameObjList = [.. message.GetList(16, HeadFrameObj.Read).OrderBy(frame => frame.ID)];
        // ShowGrid locks the button of the open tab, so a locked HeadFrameBtn means that frames
        // are showing. The new lists then keep the tab and, if it is still there, the choice.
        if (!HeadFrameBtn.Interactable)
            ShowFrames(chosen);
        else
            ShowHeads(chosen);
    }

    void ShowHeads(int before = 0) => ShowGrid(HeadBtn, HeadImgList, before, head => head, head => (head, Me.HeadBoxNum), ShowHead);
    void ShowFrames(int before = 0) => ShowGrid(HeadFrameBtn, HeadFrameObjList, before, frame => frame.ID, frame => (Me.HeadImgNum, frame.ID), ShowFrame);

    /// <param name="before">What was chosen when they were last told; else the first is.</param>
    void ShowGrid<T>(Button open, List<T> entries, int before, Func<T, int> idOf, Func<T, (int Head, int Frame)> lookOf, Action<T> show)
    {
        // FindIndex gives -1 for an id that isn't there, and Max turns it into 0: among 3, 5 and
        // 8, a before of 5 picks index 1 and 4 picks index 0.
        int first = Math.Max(0, entries.FindIndex(entry => idOf(entry) == before));
        foreach (var tab in new[] { HeadBtn, HeadFrameBtn })
            (tab.Interactable, tab.Node.Need("Img").Active) = (tab != open, tab == open);
        HeadObj.Parent!.DestroyRows();
        foreach (var (at, entry) in entries.Index())
        {
            var (row, (head, frame)) = (HeadObj.Row(), lookOf(entry));
            LordView.ShowHead(row.Need("Head"), head, frame);
            row.Need("Head").Scale = new(open == HeadBtn ? FaceScale : 1);
            void Choose()
            {
                ListPane.Mark(row, "Select");
                LordView.ShowHead(skin.Need("TriedOn"), head, frame);
                chosen = idOf(entry);
                showChosen = () => show(entry);
                showChosen();
            }
            row.Need<Button>("").Clicked += Choose;
            if (at == first)
                Choose();
        }
    }

    void ShowHead(int head)
    {
        skin.Need<Text>("ConditionText").Content = "{已拥有}";
        // Heads in the list count as owned already, so the buy button is never offered for them.
        OfferUse(head == Me.HeadImgNum ? HeadFrameState.InUse : HeadFrameState.Owned, () => GameMgr.Ask("CSLogic_ChangeHeadImg", head));
    }

    void ShowFrame(HeadFrameObj frame)
    {
        skin.Need<Text>("ConditionText").Content = frame.UnLockDes;
        OfferUse(frame.myState, () => GameMgr.Ask("CSLogic_ChangeHeadBox", frame.ID));
        BuyBtn.Node.Need<Text>("Cost").Content = $"{frame.Price:N0}";
        BuyBtn.Only(() => GameMgr.Ask("CSLogic_BuyHeadBox", frame.ID));
    }

    /// <summary>
    /// There are three outcomes: for sale shows the buy button alone, owned an enabled use button,
    /// and the rest a greyed one, worded by whether it is in use.
    /// </summary>
    void OfferUse(HeadFrameState state, Action use)
    {
        (UseBtn.Node.Active, BuyBtn.Node.Active) = (state != HeadFrameState.ForSale, state == HeadFrameState.ForSale);
        UseBtn.Interactable = state == HeadFrameState.Owned;
        UseBtn.Node.Need<Text>("Text").Content = UseBtn.Interactable ? "{使用}" : Function.Greyed(state == HeadFrameState.InUse ? "{使用中}" : "{使用}");
        UseBtn.Only(use);
    }

    public void ShowWorn()
    {
        LordView.ShowOwnHead(skin.Need("HeadOutObj"));
        // The old one must be cleared first. Going from frame 5 to 2 the other way round, Find
        // would meet 2 as the first in use, reset it and leave 5 marked.
        HeadFrameObjList.Find(frame => frame.myState == HeadFrameState.InUse)?.myState = HeadFrameState.Owned;
        HeadFrameObjList.Find(frame => frame.ID == Me.HeadBoxNum)?.myState = HeadFrameState.InUse;
        showChosen?.Invoke();
    }

    void OnBought(ProtocolBytes message)
    {
        int bought = message.GetInt();
        // A frame that isn't in the list changes no state; the buttons are just drawn again.
        if (HeadFrameObjList.Find(frame => frame.ID == bought) is { } frame)
            (frame.myState, frame.UnLockDes) = (HeadFrameState.Owned, "{已解锁}");
        showChosen?.Invoke();
    }
}
