/*
 * Declares the library's panel on PanelBase; CreatHeroToShow returns without effect.
 */
namespace Marrowgate.Client;

/// <summary>The library.</summary>
public sealed class LibraryPanel : PanelBase<LibraryPanel>
{
    public void CreatHeroToShow(int troop, Hero hero) { }
}
