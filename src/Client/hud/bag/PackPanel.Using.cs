/*
 * Shows the chosen thing and turns the count beside it into a request. BindUsing must run before a
 * page is filled, because OnClickPropObj writes to PropUseInfo and inputField. UsePropId and
 * UsePropCount hold the choice, and the code that follows changing stacks reads them too. Counts
 * go through SetCount, which keeps the number and the input text alike.
 */
namespace Marrowgate.Client;

// The chosen thing: what it is, how many of it are to be used, and using them.
public sealed partial class PackPanel
{
    /// <summary>The numbers of <see cref="PropInfo.use_type"/>.</summary>
    const int NotUsable = 0, OneAtATime = 1, Several = 2;

    static readonly string[] CountParts = ["CountImg", "AddBtn", "RecBtn", "MaxBtn"];

    Node PropUseInfo = null!;
    Input inputField = null!;
    /// <summary>0 while nothing is chosen.</summary>
    int UsePropId;
    int UsePropCount = 1;

    int Owned => Player.Instance.CountOf(UsePropId);

    void BindUsing()
    {
        PropUseInfo = skin.Need("PropUseInfo");
        inputField = PropUseInfo.Need<Input>("CountImg/InputField");
        // What is typed may be more than there is: the server says so.
        inputField.Finished += typed => SetCount(int.TryParse(typed, out int count) ? count : 1);
        PropUseInfo.Need<Button>("AddBtn").Clicked += () => SetCount(Math.Min(UsePropCount + 1, Owned));
        // Capped as well, since a typed count may exceed the stack: from 50 typed with 8 owned,
        // one click gives 8, not 49.
        PropUseInfo.Need<Button>("RecBtn").Clicked += () => SetCount(Math.Min(UsePropCount - 1, Owned));
        PropUseInfo.Need<Button>("MaxBtn").Clicked += () => SetCount(Owned);
        PropUseInfo.Need<Button>("UseBtn").Clicked += OnUseBtn;
        AddBtnSizeEffct(PropUseInfo.Need("UseBtn"));
    }

    void OnClickPropObj(int id)
    {
        // The old choice may be 0 or already removed, so a missing cell is passed over. Its mark
        // is cleared before the new one is set, so a click on the same cell leaves it marked.
        AllPropObjDic.GetValueOrDefault(UsePropId)?.Need("Select").Active = false;
        AllPropObjDic[id].Need("Select").Active = true;
        PropUseInfo.Need<Button>("UseBtn").ActsOn = UsePropId = id;
        SetCount(1);

        var info = Function.Instance.GetPropInfo(id)!;
        var place = PropUseInfo.Need("PropTran");
        place.DestroyRows();
        GameMgr.Instance.InitPropObj(place, new(id, 0), ShowCount: false);
        PropUseInfo.Need<Text>("PropName").Content = info.name;
        PropUseInfo.Need<Text>("DesImg/Mask/Text").Content = info.des;
        PropUseInfo.Need("DesImg").Active = true;
        ShowOwned();
        ShowUseControls(info.use_type);
    }

    void ShowOwned() => PropUseInfo.Need<Text>("Owned").Content = UsePropId == 0 ? "" : Function.Owned(Owned);

    void ShowUseControls(int use)
    {
        if (use is not (NotUsable or OneAtATime or Several))
            return;
        foreach (string part in CountParts)
            PropUseInfo.Need(part).Active = use == Several;
        PropUseInfo.Need("NotHere").Active = use == NotUsable;
        PropUseInfo.Need<Button>("UseBtn").Interactable = use != NotUsable;
        PropUseInfo.Need<Text>("UseBtn/Text").Content = use == NotUsable ? Function.Greyed("{使用}") : "{使用}";
    }

    void SetCount(int count)
    {
        // Keeps the count at 1 or more: MaxBtn with nothing owned passes 0, and typing -3 passes
        // -3, yet both end as 1.
        UsePropCount = Math.Max(1, count);
        inputField.Content = $"{UsePropCount}";
    }

    void OnUseBtn()
    {
        if (UsePropId == 0)
        {
            GameMgr.Instance.XFTip("{请先选择一个道具}");
            return;
        }
        // Things with a choice of rewards need another request, whose reply opens the selection;
        // the rest are used directly.
        if (SelectPropIdList.Contains(UsePropId))
            GameMgr.Ask("CSLogic_SelectProp", UsePropId, UsePropCount);
        else
            GameMgr.UseProp(UsePropId, UsePropCount);
        if (SoundOf(UsePropId) is { } sound)
            MusicMgr.Instance.PlayOneShot(sound, 1);
        SetCount(1);
    }

    /// <summary>
    /// The arms are tried from the top, so an id below 2000 that lies in one of the two named
    /// ranges gets that range's sound. Outside them, ids from 2000 on play nothing.
    /// </summary>
    static string? SoundOf(int id) => id switch
    {
        >= PropIds.FirstRefreshment and <= PropIds.LastRefreshment => "getvit",
        >= PropIds.FirstSkillScroll and <= PropIds.LastSkillScroll => "getskillexp",
        < 2000 => "useprop",
        _ => null,
    };
}
