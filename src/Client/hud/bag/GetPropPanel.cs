namespace Marrowgate.Client;

/// <summary>Shows what the player has just been given: a list of <see cref="Prop"/>. A tap closes it, and the next gift follows.</summary>
public sealed class GetPropPanel : PanelBase<GetPropPanel>
{
    const int MostInOneLine = 6;

    public override void OnShowing()
    {
        if (args.FirstOrDefault() is not List<Prop> GetPropList)
        {
            ClosePanel();
            return;
        }
        skin.Need<Button>("").Clicked += ClosePanel;
        skin.Need<Image>("Tran/BgImg/TitleImg/ContentImg").Sprite = $"GetPropPanel/{Root.instance.LanguageNum}";
        InistPropList(GetPropList);
        if (!NewGuidanceManager.Running)
            MusicMgr.Instance.PlayOneShot("getprop", 1);
    }

    void InistPropList(List<Prop> goods)
    {
        bool few = goods.Count <= MostInOneLine;
        var content = skin.Need("Tran/PropList/Mask/Content");
        skin.Need("Tran/BgImg").Size = new(1143, few ? 260 : 330);
        skin.Need("Tran/PropList").Size = new(835, few ? 140 : 208);
        content.Scale = new(few ? 0.9f : 0.8f);
        foreach (var prop in goods)
        {
            var cell = GameMgr.Instance.InitPropObj(content, prop, ShowCount: true);
            cell.Scale = new(1.5f);
            if (prop.PropId < PropIds.FirstInBag || NewGuidanceManager.Running)
                cell.Need<Button>("").Clicked += ClosePanel;        // there is nothing to tell about a resource, and nothing is told under the guide
        }
    }
}
