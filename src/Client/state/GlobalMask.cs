namespace Marrowgate.Client;

/// <summary>Whose turn it is to answer a tap on the mask.</summary>
public enum GlobalMaskType { Native, PFChooseTroop, WorldMapPanel, TFChooseTroop, CityFightPanel }

// One button over everything that catches the next tap anywhere, for whichever screen owns it. While nobody does, a tap
// hides it.
public sealed partial class GameMgr
{
    readonly Dictionary<GlobalMaskType, Action> maskClickCallBacks = [];
    GlobalMaskType NowMaskType;
    Button? GlobalMask;

    public void RegistGlobalMaskEvent(GlobalMaskType maskType, Action? call)
    {
        if (call is null)
        {
            Log.Error("不能注册空事件回调");
            return;
        }
        if (!maskClickCallBacks.TryAdd(maskType, call))
            Log.Error($"{maskType}已被注册");
        NowMaskType = maskType;
    }

    public void RemoveGlobalMaskEvent(GlobalMaskType maskType)
    {
        maskClickCallBacks.Remove(maskType);
        NowMaskType = GlobalMaskType.Native;
    }

    public void SetGlobalMaskShow(bool isShow)
    {
        if (GlobalMask == null)
        {
            GlobalMask = Stage.Current.Root.Need<Button>("Canvas/Tip/GlobalMask");
            GlobalMask.Clicked += ClickMask;
        }
        GlobalMask!.Node.Active = isShow;
    }

    void ClickMask()
    {
        if (NowMaskType == GlobalMaskType.Native)
            SetGlobalMaskShow(false);
        else if (maskClickCallBacks.TryGetValue(NowMaskType, out var call))
            call();
    }
}
