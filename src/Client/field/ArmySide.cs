namespace Marrowgate.Client;

/// <summary>On an army's badge: what its soldiers wear and carry, so that one sees from afar whose they are.</summary>
public sealed class ArmySide : Component
{
    public Colour Cloth = Colour.White;
    public string Banner = "";
}
