/*
 * Shows the way of a team from the list of rooms to the result of its fight. The rooms are made on
 * the server through Make and RuinOf, while the list, the garrison and the result are panels
 * opened directly. Everything that needs the server stands in a lambda, so that it runs when a
 * scene is entered and not when the scenes are listed.
 */
using Marrowgate.Server;

namespace Marrowgate.Gallery;

/// <summary>From the list of rooms to the end of a fight.</summary>
sealed class RoomScenes : Scenes
{
    const int OldCity = 44, Temple = 45, Tomb = 46, Sealed = 47;
    static readonly string[] Typed = ["RoomName", "PlayerName", "UnionName"];

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("rooms-list", () => OpenList(OldCity), rich: true) with { MayBeCut = Typed },
        InGame("rooms-sealed", () => OpenList(Sealed)),
        InGame("rooms-create", () => Press(OpenList(Temple).Need("Right/CreateBtn")), rich: true) with { MayBeCut = Typed },
        InGame("rooms-password", () =>
        {
            var list = OpenList(Tomb);
            Play(FBTeamPanel.instance!, AskPassword(list));
        }, 1, rich: true) with { MayBeCut = Typed },
        InGame("rooms-room-new", () => Make(OldCity, 1, "123456789012345678901234"), rich: true),
        InGame("rooms-room", () =>
        {
            // The room must exist before the nine seconds are skipped, and the lord gets ready
            // only after them.
            Make(Temple, 2, "");
            Server.Game.Skip(TimeSpan.FromSeconds(9));
            Server.Game.Do(game => game.Rooms.GetReady(Lord, [1]));
        }, rich: true) with { MayBeCut = Typed },
        InGame("rooms-garrison", () => PanelMgr.instance.OpenPanel<EnemyInfoPanel>("", RuinOf(Tomb, 3).Monsters.Select(group => EnemyInfo.Of(group.Row)).ToList())),
        Result("rooms-victory", 1, [1, 0, 1], () => [.. RuinOf(OldCity, 1).Treasure]),
        Result("rooms-defeat", -1, [], () => [new(1432, 2)]),
    ];

    /// <summary>
    /// A ruin is found by place and difficulty together, so each place has one for every
    /// difficulty.
    /// </summary>
    static Ruin RuinOf(int place, int difficulty) => Server.Game.Rooms.Ruins[new(place, difficulty)];
    static void Make(int place, int difficulty, string password) => Server.Game.Do(game => game.Rooms.Make(Lord, RuinOf(place, difficulty), "Ada", password));

    static Node OpenList(int place)
    {
        PanelMgr.instance.OpenPanel<FBTeamPanel>("", place);
        return FBTeamPanel.instance!.skin;
    }

    static IEnumerator<Wait> AskPassword(Node list)
    {
        // Searches anew with each call, because the lines of the list may come only with a later
        // frame. The steps go on waiting until a line shows its lock.
        Node? Locked() => list.Need("Right/TeamList/Mask/Content").Children.FirstOrDefault(line => line.Need("JoinBtn/Lock").Active);
        while (Locked() is null)
            yield return Wait.Frame;
        Press(Locked()!.Need("JoinBtn"));
    }

    /// <summary>
    /// Zip stops at the shorter list: three states give three lines of stars, and the empty array
    /// of the defeat gives none. The prizes come as a function, since looking up a ruin needs the
    /// server.
    /// </summary>
    static GalleryScene Result(string name, int result, int[] stars, Func<List<Prop>> prizes) => InGame(name, () => PanelMgr.instance.OpenPanel<FightRetPanel>(
        "", result, stars.Zip(["{盗墓贼}", "{古城卫士}", "{废城之主}"], (state, words) => new StarLvDes { StarState = state, Des = words }).ToList(), prizes()), 2.5f);
}
