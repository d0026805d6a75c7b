namespace Marrowgate.Client;

/// <summary>The city.</summary>
public sealed partial class CityPanel : PanelBase<CityPanel>
{
    public void AddNewBuild(Build B) { }
    public void AddNewBuild(DecBuild B) { }
    public void UpdateBuildTimeInfo(Build build, bool UpLv) { }
    public void UpodateBuildPosInfo(Build build) { }
    public void InitBuild(BuildInfo buildInfo) { }
    public void IsNeedHighlight() { }
    public void DestryNoticeBtn() { }
    public void UpdateStagecoachBack() { }
}
