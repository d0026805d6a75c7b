using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

/// <summary>The main screen over city and field: resources, buttons, tasks, troops.</summary>
public sealed partial class MainPanel : PanelBase<MainPanel>
{
    public Node? UnionBtn, BuildListInfo, VipBtn, WorldBtn, ActiveBtn, BulidBtn, UIMask;
    public Button? CityBtn;
    /// <summary>Layout mode of the city.</summary>
    public Toggle? LayoutBtn;
    /// <summary>The zoom of the city.</summary>
    public Slider? SizeSlider;
    /// <summary>City or field lies beneath it now.</summary>
    public void BulidChange() { }
    /// <summary>How many resource icons have arrived, ever.</summary>
    public ulong actionCount;
    public void AddSourceAction(int SourceType) { }
    public void PlayResAnimation(int GetType, int GetCount) { }
    public void PlayResAnimation(List<int> GetCountList) { }
    public void UpdateResourceDate() { }
    public void UpdateHeadDate() { }
    public void ShowBuildListCout() { }
    public void UpdateTroopsShow() { }
    public void OverChoosingTroops() { }
    public void MailRedTips() { }
    public void ShowUnionRedTip(bool showFlag) { }
    public void SwitchTaskPanel() { }
    public void UpdateTaskList(Task? task, bool isRemove) { }
    public void UpdateTaskState(Task task) { }
    public void UpdateTaskRedTip() { }
}
