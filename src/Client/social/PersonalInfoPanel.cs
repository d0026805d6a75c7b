namespace Marrowgate.Client;

/// <summary>Who the player is.</summary>
public sealed class PersonalInfoPanel : PanelBase<PersonalInfoPanel>
{
    /// <summary>The lines of facts; the stamina screen redraws "MovePower" among them.</summary>
    public Node? InfoList;
}
