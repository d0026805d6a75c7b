namespace Marrowgate.Client;

/// <summary>For whoever builds a map: the log tells what was dropped here.</summary>
public sealed class Drop_Map : Component, IDrop
{
    public void OnDrop(Pointer p) => Log.Note("Name:" + p.Dragged?.Name);
}
