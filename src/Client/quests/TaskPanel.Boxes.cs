/*
 * Shows the day's five reward boxes and plays their opening. A tap on a ready box goes through
 * GetTaskAward to OpenBox, which locks all boxes and runs Opening; PlayOver then draws the box
 * open and sends the claim, so the server hears of it only after the animation. While opened is
 * set, ShowBox leaves that box alone and the other buttons stay locked. FreeBoxes unlocks them
 * when the server answers or the opening is given up.
 */
using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

// The five boxes along the bar of the day's activity.
public sealed partial class TaskPanel
{
    const int BoxCount = 5, FirstBoxClip = 5009;
    const float OpeningSpeed = 1.5f, InfoWithGoods = 132;

    /// <summary>The box that is opening.</summary>
    Task? opened;
    /// <summary>
    /// Kept so that GiveUpOldOpening can stop the animation before it sends a claim.
    /// </summary>
    Routine? opening;

    bool isGetBoxAni => opened is not null;

    Node BoxListTrans => DailyTop.Need("BoxList");
    /// <summary>
    /// Their order is the order along the bar: box number 1 is at index 0.
    /// </summary>
    List<Node> Boxes => [.. BoxListTrans.Children.Where(child => child.Name != "boxbtn")];

    /// <summary>
    /// Box 3 at step 2 gives 5009 + 3 - 1, so "5011_2". Step 1 is played while a box is ready, step
    /// 2 while it opens.
    /// </summary>
    static string ClipOf(Task box, int step) => $"{FirstBoxClip + box.num - 1}_{step}";

    void IntiShowBoxAward()
    {
        // A box without a record has been claimed, and still says so. What was in it is found by its place along the bar.
        foreach (var (box, listed) in Boxes.Zip(Me._PlayerDailyTaskList.Where(task => task.IsBox).OrderBy(task => task.ActiveValue)))
            ShowGoods(box, listed);
        foreach (var box in Boxes)
        {
            box.Need<Button>("InfoBtn").Only(() => OpenInfo(box));
            box.Need<Button>("BoxBtn").Only(() => OpenInfo(box));
        }
        // The range check protects the index below from a number without a box.
        foreach (var task in Me.PlayerDailyTaskList.Values.Where(task => task is { IsBox: true, num: >= 1 and <= BoxCount }))
        {
            var box = Boxes[task.num - 1];
            // The box takes the name of its task, by which UpdateDailyBox and PlayOver find it
            // later.
            box.Name = task.RowName;
            ShowBox(box, task, "{活跃度}:" + task.ActiveValue);
            ShowGoods(box, task);
        }
    }

    static void ShowGoods(Node box, Task task)
    {
        var goods = box.Need("Info/Goods/Content");
        box.Need("Info").Height = InfoWithGoods;
        goods.DestroyRows();
        foreach (var prop in task.PropList)
            GameMgr.Instance.InitPropObj(goods, prop, true);
    }

    public void UpdateDailyBox(Task task)
    {
        if (BoxListTrans.Find(task.RowName) is not { } box)
            return;
        ShowBox(box, task, "{活跃度}" + task.ActiveValue);
        FreeBoxes();
        CheckRedTip();
    }

    void ShowBox(Node box, Task task, string requirement)
    {
        // An unknown state changes nothing, and a box in the middle of opening isn't set back to
        // its waiting look.
        if (task.State is not (Task.UnderWay or Task.Ready or Task.Claimed) || IsStillOpening(task))
            return;
        var button = box.Need<Button>("BoxBtn");
        box.Need<Text>("Info/Text").Content = task.State == Task.Claimed ? "{已领取}" : requirement;
        if (!task.IsReady)
        {
            ShowStill(box, task, opened: task.State == Task.Claimed);
            button.Only(() => OpenInfo(box));
            return;
        }
        var anchor = box.Need("BoxBtn/Anchor");
        // The figure is made once and then only hidden, so a box that becomes ready again reuses
        // it.
        if (anchor.Find("DB") is null)
            Skins.Create("PrefadsFile/Box", anchor)?.Name = "DB";
        (box.Need("BoxBtn/Img").Active, anchor.Active) = (false, true);
        FigureOf(box)?.Play(ClipOf(task, 1));
        button.Only(() => GetTaskAward(task, button));
    }

    static void ShowStill(Node box, Task task, bool opened)
    {
        box.Need<Image>("BoxBtn/Img").Sprite = (opened ? "TaskPanel/on" : "TaskPanel/off") + task.num;
        (box.Need("BoxBtn/Img").Active, box.Need("BoxBtn/Anchor").Active) = (true, false);
    }

    static Figure? FigureOf(Node? box) => box?.Find("BoxBtn/Anchor/DB")?.Get<Figure>();

    public void OpenInfo(Node BoxAward)
    {
        // Tapping the same box again closes its info, and tapping another moves it there, so at
        // most one is open.
        foreach (var box in Boxes)
            box.Need("Info").Active = box == BoxAward && !box.Need("Info").Active;
    }

    // ---- opening ----

    /// <summary>The server may tell it again meanwhile.</summary>
    bool IsStillOpening(Task? told) => told is { IsReady: true } && told.Key == opened?.Key;

    void OpenBox(Task task)
    {
        // Set before anything else, since IsStillOpening and isGetBoxAni go by it.
        opened = task;
        foreach (var box in Boxes)
            box.Need<Button>("BoxBtn").Interactable = box.Need("Info").Active = false;
        opening = Run(Opening(task));
    }

    /// <summary>Yesterday's box can't be claimed any more.</summary>
    void GiveUpOldOpening()
    {
        // Goes on only if the new records still hold the same task as ready; a missing or claimed
        // one ends the opening.
        if (opened is { } box && !IsStillOpening(Me.PlayerDailyTaskList.GetValueOrDefault(box.Key)))
        {
            opening?.Stop();
            opened = null;
        }
        FreeBoxes();
    }

    /// <summary>It goes by the clock, since a figure stands still while its page is hidden.</summary>
    IEnumerator<Wait> Opening(Task task)
    {
        string clip = ClipOf(task, 2);
        // Without a figure or clip there is nothing to wait for, and the claim follows at once.
        if (FigureOf(BoxListTrans.Find(task.RowName)) is { } figure && figure.Length(clip) > 0)
        {
            figure.Speed = OpeningSpeed;
            figure.Play(clip, 1);
            // Played faster, the clip takes less time: 3 seconds at speed 1.5 are over in 2.
            yield return Wait.Seconds(figure.Length(clip) / OpeningSpeed);
        }
        PlayOver(task);
    }

    public void PlayOver(Task? task)
    {
        if (task is null || BoxListTrans.Find(task.RowName) is not { } box)
            return;
        ShowStill(box, task, opened: true);
        box.Need<Button>("BoxBtn").Clear();
        OnDailyTaskBtn();
        // Cleared before the request, because UpdateDailyBox would otherwise skip this box after a
        // refusal and leave it drawn open.
        opened = null;
        RequestGetTaskReward(task);
        IfRefused("SCLogic_GetTaskAward", () => UpdateDailyBox(task));       // it is still there to be claimed
    }

    /// <summary>One box opens at a time, whatever is told meanwhile.</summary>
    void FreeBoxes()
    {
        foreach (var box in Boxes)
            box.Need<Button>("BoxBtn").Interactable = !isGetBoxAni;
    }
}
