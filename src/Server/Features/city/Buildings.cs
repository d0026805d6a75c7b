/*
 * Runs the buildings of a player's city: upgrading, putting up, moving and finishing them. A work
 * is a building whose UpgradeEnd is set. Upgrade and TryBuild check everything, then take the
 * payment, and only then call Start, which sets the end; a new building begins at level 0, so its
 * construction is an upgrade to level 1. Settle alone turns an ended work into a level, and
 * FinishForRubies and Shorten only bring the end forward and leave the rest to it. After a change
 * the client is sent the building's state, from which it draws its countdown.
 */
using System.Text.Json.Serialization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed class Building
{
    /// <summary>
    /// Unique within one player's city only, counted up from FirstId.
    /// </summary>
    public int Id { get; init; }
    public int Type { get; init; }
    /// <summary>
    /// 0 while the building is first being put up.
    /// </summary>
    public int Level { get; set; }
    public Vector2Int Place { get; set; }
    /// <summary>When the upgrade under way ends, and how many seconds it takes in all.</summary>
    public DateTime? UpgradeEnd { get; set; }
    /// <summary>
    /// 0 when no upgrade is under way. Settle hands it to the clock together with the end, so the
    /// two must be set together.
    /// </summary>
    public int UpgradeSeconds { get; set; }
    public HelpCall? Help { get; set; }
    /// <summary>
    /// Its lord hasn't asked for its times since it rose, as his window does when it hears of that. Till then he sees the upgrade that has ended,
    /// and whatever he finishes for rubies is that one.
    /// </summary>
    [JsonIgnore] public bool HasJustRisen { get; set; }
}

public sealed partial class Player
{
    public List<Building> Buildings { get; set; } = [];
    /// <summary>That of the best building of a type; 0 while none is finished.</summary>
    public int LevelOf(BuildTypeEnum type) => Buildings.Where(building => building.Type == (int)type).Select(building => building.Level).DefaultIfEmpty().Max();

    /// <summary>
    /// A city without a hall counts as level 1.
    /// </summary>
    public int HallLevel => Buildings.Find(building => building.Type == Server.Buildings.Hall)?.Level ?? 1;
}

public sealed partial class Game { public Buildings Buildings => The<Buildings>(); }

/// <summary>Buildings: raising them, finishing them, putting up new ones.</summary>
public sealed class Buildings(Game game) : Feature(game)
{
    public const int Hall = 1;
    public const int Gate = 2, Watchtower = 3;
    /// <summary>
    /// Types above this are neither built on request nor added by Grow.
    /// </summary>
    const int HighestType = 23;
    /// <summary>Ids start here: the client names an object that is being placed by its type number.</summary>
    const int FirstId = 1001;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetAllBuildUpTime", (player, _) => SendUpgradeTimes(player));
        on.On("CSLogic_BuildUpTime", SendUpgradeTime);
        on.On("CSLogic_UpBuild", Upgrade);
        on.On("CSLogic_SpeedUpBuild", FinishForRubies);
        on.On("CSLogic_BuildIsOk", Confirm);
        on.On("CSLogic_CreateNewBuild", Build);
        on.On("CSLogic_LayoutBuild", Move);
    }

    /// <summary>
    /// The first buildings stand at level 1 at once, without payment or building time.
    /// </summary>
    public override void Create(Player player)
    {
        foreach (var (type, x, y) in FirstCity.Buildings)
            Add(player, type, 1, new(x, y));
    }

    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_BuildDateBack");
        list.AddList(player.Buildings, building =>
        {
            list.AddInts(building.Id, building.Type, building.Level, Helps.Flag(building.Help), building.Place.X, building.Place.Y);
            list.AddLong(SecondsLeft(building));
        });
        player.Send(list);
    }

    /// <summary>"level_4" is the level of the highest building of type 4, "own_4" how many of them are finished.</summary>
    public override int? Reached(Player player, string goal)
    {
        // Types are compared as text, so a goal with an unknown type finds no levels and gives 0,
        // not an error. Buildings at level 0 don't count as owned: levels 0, 2 and 3 give "own" 2.
        IEnumerable<int> Levels(string type) => player.Buildings.Where(building => $"{building.Type}" == type).Select(building => building.Level);
        return goal.Split('_') switch
        {
            ["level", var type] => Levels(type).DefaultIfEmpty().Max(),
            ["own", var type] => Levels(type).Count(level => level > 0),
            _ => null,
        };
    }

    // ---- upgrades ----

    void Upgrade(Player player, ProtocolBytes request)
    {
        if (Find(player, request) is not { } building)
            return;
        // The queue is checked last because that check tells the player of a refusal. NeedOf is
        // null at the highest level. The state is sent even though nothing has changed, so that
        // the client shows what holds here.
        if (building.UpgradeEnd != null || NeedOf(building) is not { } need || !MeetsNeeds(player, need) || !HasFreeQueue(player))
        {
            SendState(player, building);
            return;
        }
        // Nothing has been changed yet, so a payment that fails leaves the building as it was.
        if (!Game.Treasury.Pay(player, CostOf(need), Asking.Upgrade, building.Id))
            return;
        Start(player, building, need);
        SendState(player, building);
    }

    /// <summary>
    /// Expects that the needs are met and paid for. The end is computed from the stored seconds, so
    /// the bar's length and its end agree.
    /// </summary>
    void Start(Player player, Building building, BuildNeed need)
    {
        building.UpgradeSeconds = SecondsOf(player, need);
        building.UpgradeEnd = Game.Clock.Now.AddSeconds(building.UpgradeSeconds);
        building.Help = Game.Helps.NewCall(player);
    }

    float TimeFactor(Player player) => Game.Bonuses.TimeFactor(player, BuildingEffect.BuildingSpeed);

    /// <summary>
    /// At least one second, however strong the bonuses are.
    /// </summary>
    int SecondsOf(Player player, BuildNeed need) => Math.Max(1, Upgrades.Seconds(need, TimeFactor(player)));

    /// <summary>
    /// There are two cases: an upgrade under way costs only its remaining time, while one not yet
    /// begun costs its resources and its time together. The second doesn't ask for a free queue, as
    /// it never occupies one.
    /// </summary>
    void FinishForRubies(Player player, ProtocolBytes request)
    {
        if (Find(player, request) is not { } building || NeedOf(building) is not { } need)
            return;
        var running = building.UpgradeEnd != null;
        // After a rise the player still sees the old upgrade until his window asks for the times.
        // Without this check he would pay for the next level while meaning the one that is done.
        if (!running && (Refuses(player, building.HasJustRisen ? AlreadyDone : null) || !MeetsNeeds(player, need)))
            return;
        // The lambda looks at the building when it is called, not now, so it notices an upgrade
        // that has ended in the meantime.
        var paid = running
            ? Game.Treasury.FinishForRubies(player, default, SecondsLeft(building), hasEnded: () => building.UpgradeEnd == null)
            : Game.Treasury.FinishForRubies(player, CostOf(need), Upgrades.PaidSeconds(need, TimeFactor(player)));
        if (!paid)
            return;
        // An end is set even if no upgrade was running, because Settle passes over buildings
        // without one.
        building.UpgradeEnd = Game.Clock.Now;
        Settle(player);
    }

    public bool IsUpgrading(Player player, int id) => player.Buildings.Exists(building => building.Id == id && building.UpgradeEnd != null);

    /// <summary>
    /// Only for a building that IsUpgrading confirms: an unknown id or a missing end throws here.
    /// </summary>
    public void Shorten(Player player, int id, long seconds)
    {
        var building = player.Buildings.Find(building => building.Id == id)!;
        // No more than the time left is taken off: 300 seconds on an upgrade with 120 left shorten
        // it by 120.
        building.UpgradeEnd = building.UpgradeEnd!.Value.AddSeconds(-Math.Min(seconds, SecondsLeft(building)));
        // Settle sends the state itself when the level rises, so it is sent here only while the
        // upgrade goes on.
        if (building.UpgradeEnd > Game.Clock.Now)
            SendState(player, building);
        else
            Settle(player);
    }

    public override void Settle(Player player)
    {
        foreach (var building in player.Buildings)
        {
            if (building.UpgradeEnd is not { } end)
                continue;
            // The clock's answer is stored before it is compared, so this test and the countdown
            // sent to the client use the same end.
            building.UpgradeEnd = Game.Clock.EndOf(end, building.UpgradeSeconds);
            if (building.UpgradeEnd > Game.Clock.Now)
                continue;
            // The work is cleared before SendState reads these fields. With the end gone, a second
            // pass skips the building, so one upgrade gives one level.
            building.UpgradeEnd = null;
            building.UpgradeSeconds = 0;
            building.Help = null;
            building.Level++;
            building.HasJustRisen = true;
            player.Changed = true;
            SendState(player, building);
            Game.Tasks.Did(player, "upgrade");
        }
    }

    /// <summary>
    /// The client's own countdown has ended. What is done was settled before this request, however often it comes; a
    /// client that is early gets the time left, since only a new state starts its bar again.
    /// </summary>
    void Confirm(Player player, ProtocolBytes request)
    {
        if (Find(player, request) is not { } building)
            return;
        var reply = player.Message("SCLogic_BuildIsOkBack");
        reply.AddInt(building.Id);
        reply.AddLong(SecondsLeft(building));
        player.Send(reply);
        SendState(player, building);
    }

    /// <summary>
    /// The key names the level to be reached: a hall at level 4 looks up "1_5". A null means that
    /// there is no such level to build.
    /// </summary>
    BuildNeed? NeedOf(int type, int level) => Game.Tables.buildneedDic.GetValueOrDefault($"{type}_{level}");
    BuildNeed? NeedOf(Building building) => building.Level < Limits.HighestBuildingLevel ? NeedOf(building.Type, building.Level + 1) : null;

    static Cost CostOf(BuildNeed need) => new(need.NeedFood, need.NeedWood, need.NeedStone);

    /// <summary>
    /// X is a type and Y the least level of it. One building of that type is enough, one still at
    /// level 0 fails any Y above 0, and an empty list is always met.
    /// </summary>
    static bool MeetsNeeds(Player player, BuildNeed need) =>
        need.NeedBuildList.All(needed => player.Buildings.Any(building => building.Type == needed.X && building.Level >= needed.Y));

    // ---- new buildings ----

    void Build(Player player, ProtocolBytes request)
    {
        var (type, place) = (request.GetInt(), Cell(request));
        var placed = TryBuild(player, type, place);
        // Answered in either case, after the messages that a success or a refusal has sent.
        player.Send("SCLogic_CreateNewBuildBack", placed ? 1 : 0);
    }

    /// <summary>
    /// Null means that it may be built; otherwise the first reason that applies is given. Buildings
    /// still under construction count towards the maximum, so it can't be passed by ordering
    /// several at once.
    /// </summary>
    string? WhyNotBuild(Player player, int type, Vector2Int place) =>
        type is < 1 or > HighestType || player.Buildings.Count(building => building.Type == type) >= Allowed(player, type) ? "{已达到最大数量}"
        : NeedOf(type, 1) is not { } need || !MeetsNeeds(player, need) ? "{还不能建造}"
        : !Game.Ground.Fits(player, type, place) ? "{这里放不下}"
        : null;

    bool TryBuild(Player player, int type, Vector2Int place)
    {
        // The queue is asked only when nothing else is wrong, so the player gets one refusal at
        // most.
        if (Refuses(player, WhyNotBuild(player, type, place)) || !HasFreeQueue(player))
            return false;
        // It can't be null here, since a type without needs for level 1 has just been refused.
        var need = NeedOf(type, 1)!;
        if (!Game.Treasury.Pay(player, CostOf(need), Asking.Build, type))
            return false;

        var building = Add(player, type, 0, place);
        Start(player, building, need);
        var message = player.Message("SCLogic_GetNewBuild");
        message.AddInts(building.Id, building.Type, building.Level);
        message.AddLong(SecondsLeft(building));
        message.AddInts(Helps.Flag(building.Help), place.X, place.Y, building.UpgradeSeconds);
        player.Send(message);
        Game.Tasks.Did(player, $"build_{type}");
        return true;
    }

    int Allowed(Player player, int type)
    {
        var unlocked = Game.Tables.BuildUnLockInfo;
        // A hall above the last row uses that row: with 25 rows, level 30 reads row 25. A type
        // that the row doesn't list is allowed 0 times.
        return Limits.Allowed(unlocked.GetValueOrDefault(Math.Min(player.HallLevel, unlocked.Count)) ?? "").GetValueOrDefault(type);
    }

    /// <summary>Two works at a time.</summary>
    static bool HasFreeQueue(Player player) =>
        !Refuses(player, player.Buildings.Count(building => building.UpgradeEnd != null) < Limits.BuildQueues ? null : "{建造队列已满}");

    /// <summary>Moves a building (0), or a piece of decoration (1).</summary>
    void Move(Player player, ProtocolBytes request)
    {
        var kind = request.GetFlag() ? 1 : 0;
        // Arguments are evaluated from left to right, which is the order in the request: the id
        // and one cell for a building, the id and two cells for a decoration. Swapping them would
        // misread it.
        var moved = kind == 0
            ? MoveBuilding(player, Find(player, request), Cell(request))
            : Game.Decorations.Move(player, request.GetInt(), Cell(request), Cell(request));
        player.Send("SCLogic_LayoutBuildBack", kind, moved ? 1 : -1);
    }

    static Vector2Int Cell(ProtocolBytes request) => new(request.GetInt(), request.GetInt());

    bool MoveBuilding(Player player, Building? building, Vector2Int place)
    {
        // The building itself is passed along, so that the check knows which one is leaving its
        // plot.
        if (building == null || !Game.Ground.Fits(player, building.Type, place, moving: building))
            return false;
        building.Place = place;
        player.Send("SCLogic_UpdateBuildPos", building.Id, place.X, place.Y);
        return true;
    }

    /// <summary>Makes a city as it stands when its hall has reached a level.</summary>
    public void Grow(Player player, int hallLevel)
    {
        // The levels come first because Allowed below depends on the level of the hall.
        foreach (var building in player.Buildings)
            building.Level = hallLevel;
        var ground = Game.Ground.PlanOf(player);
        // The first building is taken as the centre, so the city must already have one.
        var places = NearestTo(player.Buildings[0].Place);
        foreach (var type in Game.Tables.bulidDic.Keys.Where(type => type <= HighestType).Order())
        {
            // With 3 allowed and 1 there, 2 are missing. The result may be negative, and then Take
            // yields nothing.
            int missing = Allowed(player, type) - player.Buildings.Count(building => building.Type == type);
            // The places are tested one by one as the loop asks for them, so each test already
            // sees the ground taken by the building before. Collecting them into a list first
            // would let buildings overlap.
            foreach (var place in places.Where(place => ground.Fits(type, place)).Take(missing))
            {
                Add(player, type, hallLevel, place);
                ground.Take(type, place);
            }
        }
    }

    /// <summary>Every other cell, so that ways stay free.</summary>
    static List<Vector2Int> NearestTo(Vector2Int hall) =>
    [
        .. from x in Enumerable.Range(1, Plot.Ground)
           from y in Enumerable.Range(0, Plot.Ground)
           where (x - hall.X) % 2 == 0 && (y - hall.Y) % 2 == 0
           orderby Math.Abs(x - hall.X) + Math.Abs(y - hall.Y)
           select new Vector2Int(x, y)
    ];

    static Building Add(Player player, int type, int level, Vector2Int place)
    {
        // One above the highest id rather than the count, so ids 1001 to 1005 are followed by 1006
        // and none in use is given twice.
        var id = player.Buildings.Count == 0 ? FirstId : player.Buildings.Max(other => other.Id) + 1;
        var building = new Building { Id = id, Type = type, Level = level, Place = place };
        player.Buildings.Add(building);
        return building;
    }

    // ---- what the client is told ----

    static Building? Find(Player player, ProtocolBytes request)
    {
        // Read once, before the search, since the lambda runs for each building.
        var id = request.GetInt();
        var found = player.Buildings.Find(building => building.Id == id);
        return Refuses(player, found is null ? Requests.Senseless : null) ? null : found;
    }

    long SecondsLeft(Building building) => Game.Clock.SecondsTo(building.UpgradeEnd);

    public void SendState(Player player, Building building)
    {
        var message = player.Message("SCLogic_UpdateBuild");
        message.AddInts(building.Id, building.Level);
        message.AddLong(SecondsLeft(building));
        message.AddInts(Helps.Flag(building.Help), building.UpgradeSeconds);
        player.Send(message);
    }

    void SendUpgradeTime(Player player, ProtocolBytes request)
    {
        if (Find(player, request) is not { } building)
            return;
        // From now on the player knows of the new level, so finishing for rubies means the next
        // one.
        building.HasJustRisen = false;
        var reply = player.Message("SCLogic_BuildUpTimeBack");
        reply.AddInt(building.Id);
        reply.AddLong(SecondsLeft(building));
        reply.AddInt(building.UpgradeSeconds);
        reply.AddFloat(TimeFactor(player));
        player.Send(reply);
    }

    /// <summary>The city isn't drawn before this arrives, so it is always answered.</summary>
    void SendUpgradeTimes(Player player)
    {
        var reply = player.Message("SCLogic_GetAllBuildUpTimeBack");
        reply.AddList(player.Buildings, building =>
        {
            reply.AddInt(building.Id);
            reply.AddLong(SecondsLeft(building));
            reply.AddInt(building.UpgradeSeconds);
        });
        player.Send(reply);
    }
}
