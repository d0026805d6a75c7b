/*
 * Declares the tavern's panel on PanelBase; both methods return without effect.
 */
namespace Marrowgate.Client;

/// <summary>The tavern.</summary>
public sealed class PubPanel : PanelBase<PubPanel>
{
    public void UpdatePlayerDate() { }
    public void OnPoolBtn(int pool) { }
}
