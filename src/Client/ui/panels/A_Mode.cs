namespace Marrowgate.Client;

/// <summary>
/// The pattern of a screen: copy it, rename it, and write its skin, A_Mode.xml in content/skins. A screen on another layer sets
/// it in Init; one that nobody else reaches derives from PanelBase. The README lists what screens do every day.
/// </summary>
public sealed class A_Mode : PanelBase<A_Mode>
{
    Node skinTrans = null!;

    public override void OnShowing() => skinTrans = skin;
}
