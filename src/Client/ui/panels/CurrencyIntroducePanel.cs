namespace Marrowgate.Client;

/// <summary>One help text, opened with its number by the "?" buttons. A tap anywhere closes it.</summary>
public sealed class CurrencyIntroducePanel : PanelBase<CurrencyIntroducePanel>
{
    public override void OnShowing()
    {
        skin.Need<Button>("").Clicked += ClosePanel;
        int introduceId = (int)args[0];
        if (Data.Instance.inroduces.Find(i => i.id == introduceId) is not { } help)
        {
            ClosePanel();
            return;
        }
        skin.Need<Text>("TitleText").Content = help.title;
        skin.Need<Text>("Content/Mask/Text").Content = help.Content;
    }
}
