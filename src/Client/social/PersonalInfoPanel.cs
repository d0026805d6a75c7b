namespace Marrowgate.Client;

/// <summary>Who the player is.</summary>
public sealed class PersonalInfoPanel : PanelBase<PersonalInfoPanel>;
