using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>A lord who is about to open the world map.</summary>
public abstract class WorldRun(bool rich = false) : CityRun(rich)
{
    protected static WorldSpacePanel Map => WorldSpacePanel.Instance!;
    protected static Node ItemOf(int place) => Map.itemDefines.Find(item => item.landFace.LandFaceId == place)!.tf;

    protected void OpenMap()
    {
        Panels.OpenPanel<WorldSpacePanel>();
        Rest();
    }

    /// <summary>Until all is answered and no pane moves.</summary>
    protected void Rest()
    {
        RoundTrip();
        Until(() => !Map.PanesAreMoving);
    }

    protected void TapOnMap(Node item)
    {
        Map.LookAt(item.Position);
        Tap(item);
    }

    protected void Visit(int place)
    {
        TapOnMap(ItemOf(place));
        Rest();
    }

    protected override void Press(Node node)
    {
        Tap(node);
        Rest();
    }

    /// <summary>The lord becomes a member of one of the invented unions, with this rank.</summary>
    protected Union Join(int union, int rank = UnionRanks.Lowest)
    {
        Union joined = null!;
        OnServer(game =>
        {
            game.Unions.Admit(joined = game.Unions.Find(union)!, lord);
            joined.Member(lord.Id)!.Rank = rank;
        });
        return joined;
    }
}
