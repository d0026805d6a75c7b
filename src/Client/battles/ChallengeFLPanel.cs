namespace Marrowgate.Client;

/// <summary>Challenges to other lords.</summary>
public sealed class ChallengeFLPanel : PanelBase<ChallengeFLPanel>
{
    public Node? infoPage;
}
