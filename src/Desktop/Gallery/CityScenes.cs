using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Shared;

namespace Marrowgate.Desktop;

/// <summary>The city and its windows.</summary>
static class CityScenes
{
    public static IEnumerable<GalleryScene> All =>
    [
        SampleGame.Scene("city", (_, _) => { }, Look),
        SampleGame.Scene("city-menu", (_, _) => { }, () => Tap(BuildTypeEnum.ShiZhengTing)),
        SampleGame.Scene("city-layout", (_, _) => { }, Arrange),
        SampleGame.Scene("city-placing", (_, _) => { }, Place),
        SampleGame.Scene("city-upgrade", (_, _) => { }, () => Open(BuildTypeEnum.ShiZhengTing)),
    ];

    static Build First(BuildTypeEnum type) => Player.Instance.BuildList.Find(build => build.BulidType == type)!;

    static IEnumerator<Wait> Look() { yield break; }

    static IEnumerator<Wait> Tap(BuildTypeEnum type)
    {
        CityPanel.instance!.Di.Need<LongPressCS>($"BulidObj/{First(type).BulidId}").onClick!();
        yield break;
    }

    static IEnumerator<Wait> Arrange()
    {
        CityPanel.instance!.OnLayoutBtn(true);
        return Tap(BuildTypeEnum.ShiZhengTing);
    }

    static IEnumerator<Wait> Place()
    {
        CityPanel.instance!.InitBuild(Function.Instance.GetBulidInfo(4)!);
        yield break;
    }

    static IEnumerator<Wait> Open(BuildTypeEnum type)
    {
        PanelMgr.instance.OpenPanel<CityUpLvPanel>("", First(type));
        yield return Wait.Seconds(0.5f);
    }
}
