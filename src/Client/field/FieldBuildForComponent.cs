namespace Marrowgate.Client;

/// <summary>Something that has its fixed place on the field map.</summary>
public sealed partial class FieldBuildForComponent : Component
{
    public FieldBuildItem buildItem { get; set; } = null!;

    public void SetFocus(bool isFocus) { }
}
