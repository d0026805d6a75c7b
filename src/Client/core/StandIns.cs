namespace Marrowgate.Client;

// Goes when the real one comes.
public sealed class XML : SingleKeldFile<XML>
{
    protected override void Started() => Node.Add<AB>();
}
