using System.Runtime.CompilerServices;

namespace Marrowgate.Engine;

/// <summary>
/// Something that can be destroyed. From then on it equals null, whoever still holds it.
/// ?., ?? and "is null" look at the reference, not at its life: use them only where a dead one does no harm.
/// </summary>
public abstract class Mortal
{
    public bool Alive { get; private protected set; } = true;

    public static bool operator ==(Mortal? a, Mortal? b) =>
        ReferenceEquals(a, b) || (a is not { Alive: true } && b is not { Alive: true });
    public static bool operator !=(Mortal? a, Mortal? b) => !(a == b);
    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
}
