namespace Marrowgate.Client;

/// <summary>Says which resources are missing for something. Opened with the arguments of <see cref="UseResPanel"/>, to which it leads.</summary>
public sealed class UseResTipPanel : PanelBase<UseResTipPanel>
{
    public override void OnShowing()
    {
        skin.Need<Button>("NoBtn").Clicked += ClosePanel;
        skin.Need<Button>("YesBtn").Clicked += () =>
        {
            PanelMgr.instance.OpenPanel<UseResPanel>("", args);
            ClosePanel();
        };
        foreach (var need in ResourceNeed.From(args))
        {
            var icon = skin.Need($"ResList/ResIcon{need.Page}");
            icon.Active = !need.IsMet;
            icon.Need<Text>("Text").Content = $"{need.Missing:N0}";
        }
    }
}
