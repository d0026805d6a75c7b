namespace Marrowgate.Client;

/// <summary>One help text, opened with its number by the "?" buttons. A tap anywhere closes it.</summary>
public sealed class CurrencyIntroducePanel : PanelBase<CurrencyIntroducePanel>
{
    /// <summary>The window is as high as its words, up to this; then they scroll.</summary>
    const float Highest = 600;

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
        var words = skin.Need<Text>("Content/Mask/Text");
        words.Content = help.Content;
        Function.Instance.TranslateText(words);
        skin.Height = MathF.Min(Highest, skin.Height - words.Node.Parent!.Height + words.NaturalSize.Y);
    }
}
