namespace Marrowgate.Client.Tests;

// Chance hardly ever chooses troops and then waits for the start, so these runs are put onto the battle maps.
public sealed partial class RestlessTests
{
    const int ShareOfSteps = 3, LongestStay = 120;

    /// <summary>A longer one would end most battles before they are played.</summary>
    static readonly int[] BattlePauses = [1, 2, 5, 5, 15, 30, 120];

    [Theory, MemberData(nameof(Seeds))]
    public void Nothing_goes_wrong_in_a_battle_and_it_can_be_left(int seed)
    {
        Begin(seed, rich: true);
        Action[] battles = [EnterSiege, EnterRuin, EnterSmallMap];
        int length = Length[1] / ShareOfSteps;
        for (int step = 0, battle = seed; step < length; battle++)
        {
            ComeBackRested();
            battles[battle % battles.Length]();
            RoundTrip();
            Assert.True(IsInBattle);
            for (int stay = 0; stay < LongestStay && step < length && IsInBattle; stay++, step++)
                Step(BattlePauses);
            GoHome();
        }
        Report(seed, length);
    }

    static bool IsInBattle => Screens().Exists(screen => screen is BattleMap);

    /// <summary>The next day, with all troops at home and in their full strength.</summary>
    void ComeBackRested()
    {
        // A tap in the chat leads to the union, and so out of it. A siege needs one.
        if (server.Game.Unions.Of(lord) is null)
            EnterAs($"Rich{steps.Count}", rich: true);
        server.Game.Skip(TimeSpan.FromDays(1));
        server.Game.Do(_ =>
        {
            foreach (var hero in lord.Heroes.Where(hero => hero.TroopsNum > 0))
                hero.SoldierCount = Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv);
        });
        Reconnect();
    }

    void EnterSiege()
    {
        var kinds = Made.landFaces.Where(place => place.faceType != LandFaceType.Ruins).DistinctBy(place => place.faceType).ToList();
        var place = kinds[luck.Next(kinds.Count)];
        steps.Add($"besiege {place.LandFaceId}");
        SampleGame.Besiege(server, lord, place.LandFaceId);
        if (luck.Next(2) == 0)
            SampleGame.StormGate(server, lord, place.LandFaceId);
        Panels.OpenPanel<CityFightPanel>("", place.LandFaceId);
    }

    void EnterRuin()
    {
        var ruins = server.Game.Rooms.Ruins.Keys.ToList();
        var ruin = ruins[luck.Next(ruins.Count)];
        steps.Add($"explore {ruin}");
        Panels.OpenPanel<TeamFightPanel>("", SampleGame.Explore(server, lord, ruin, 1));
    }

    void EnterSmallMap()
    {
        int fortress = luck.Next(1, 6);
        steps.Add($"challenge {fortress}");
        SampleGame.Challenge(server, lord, luck.Next(2) == 0 ? SmallMapKind.Stage : SmallMapKind.Lord, 3, fortress, 1, 2, 3);
    }
}
