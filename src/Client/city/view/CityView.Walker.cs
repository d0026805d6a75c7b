namespace Marrowgate.Client;

// A courier rides the main street, between the gate and the square.
public sealed partial class CityView
{
    const float WalkPace = 40, FadeWay = 80, RestTime = 5;

    public IEnumerator<Wait> NPCMoveIE()
    {
        yield return Wait.Frame;
        var path = Di.Need("CityObj2/NPCPath");
        var walker = path.Need<Figure>("NPC_4");
        while (true)
        {
            yield return Wait.For(Stroller.Walk(walker, path.Need("NPCPathA").Position, "2", WalkPace, FadeWay));
            yield return Wait.Seconds(RestTime);
            yield return Wait.For(Stroller.Walk(walker, path.Need("NPCPathB").Position, "1", WalkPace, FadeWay));
            yield return Wait.Seconds(RestTime);
        }
    }
}
