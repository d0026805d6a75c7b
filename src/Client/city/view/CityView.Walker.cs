namespace Marrowgate.Client;

// A courier rides the main street, between the gate and the square.
public sealed partial class CityView
{
    const float WalkPace = 40, FadeWay = 80, RestTime = 5;

    public IEnumerator<Wait> NPCMoveIE()
    {
        yield return Wait.Frame;
        var path = Di.Need("CityObj2/NPCPath");
        var (there, back) = (path.Need("NPCPathA").Position, path.Need("NPCPathB").Position);
        yield return Wait.For(Stroller.ToAndFro(meshInfo, path.Need<Figure>("NPC_4"), (there, "2"), (back, "1"), WalkPace, FadeWay, RestTime));
    }
}
