/*
 * Leads a newcomer through the tutorial by doing what the guide shows, and disturbs him with
 * restarts, swept screens, held answers and random taps. FollowUntil repeats Follow until a
 * condition holds; Follow notes a new line in heard, checks where its box and pointer stand, and
 * at the next step makes the gesture through GestureAsShown. The constructor has to reset the
 * chapter on the server before the client restarts, as the tests begin at the first line. Most
 * tests end in FollowToTheEnd, which also checks the chapter that the server keeps.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A newcomer who knows nothing of the game, and only taps or drags what stands above the mask.</summary>
public sealed class TutorialTests : CityRun
{
    const int Over = Server.Tutorial.Over;

    static readonly int[] everyLine = [.. Enumerable.Range(1, 21), 22, 20, 21, 23, 20, 21, .. Enumerable.Range(24, 25)];

    /// <summary>
    /// Filled by Follow alone. A line that stays for several steps is entered once, but one that
    /// comes back after another is entered again.
    /// </summary>
    readonly List<int> heard = [];

    public TutorialTests()
    {
        server.Game.Do(_ => lord.TutorialChapter = 0);
        Restart();
    }

    static NewGuidanceManager Guide => NewGuidanceManager.instance!;
    static Vector2 FaceOf(Node target) => MiddleOf(NewGuidanceManager.FaceOf(target));

    [Fact]
    public void A_newcomer_is_led_through_all_chapters()
    {
        FollowToTheEnd();

        Assert.Equal(everyLine, heard);
        Assert.Equal(2, lord.HallLevel);
        Assert.Equal(3, lord.HeroesOf(1).Count(hero => hero.SoldierCount > 0));
        Assert.Empty(lord.Outings);
        Assert.DoesNotContain(Player.Instance.StoreSoldierList, soldiers => soldiers.SoldierState == 3);
        Tap(TaskPanel.instance!.skin.Need("CloseBtn"));
        Assert.Null(TaskPanel.instance);
        Assert.True(City.skin.Need<Scroll>("").Enabled);
    }

    [Theory]
    [InlineData(1, 5, 9, 15, 22, 30, 34, 46)]
    [InlineData(7, 10, 17, 25, 31, 35, 43)]
    [InlineData(32, 44)]
    [InlineData(38)]
    public void The_program_may_be_ended_in_every_chapter(params int[] lines)
    {
        foreach (int line in lines)
        {
            FollowTo(line);
            int chapter = Guide.NPN;
            Restart();
            // The chapter may just have been completed when the program ends, so the next one is
            // right as well. Falling back or leaping ahead by two is not.
            Assert.InRange(Guide.NPN, chapter, chapter + 1);
        }
        FollowToTheEnd();
        // The pattern doesn't match when no such enemy is found, so a rebel who is gone passes as
        // well as one who is on his way back.
        Assert.False(lord.Enemies.Find(enemy => enemy is { Kind: EnemyKind.Rebel, Number: Server.Enemies.AtTheGate }) is { IsHere: true, Returns: 0 });
    }

    [Theory]
    [InlineData(15, 11)]
    [InlineData(21, 11)]
    [InlineData(29, 28)]
    [InlineData(34, 33)]
    public void A_chapter_starts_again_when_its_screen_is_swept_away(int at, int again)
    {
        FollowTo(at);
        Panels.CloseOtherPanel();
        // The line has been passed already and comes once in the whole course, so it is reached
        // only if the guide really goes back.
        FollowTo(again);
        FollowToTheEnd();
    }

    [Fact]
    public void Questions_and_gifts_that_come_in_between_can_be_dealt_with()
    {
        FollowTo(28);
        bool agreed = false;
        // The question comes up in the middle of a lesson, and its button must take the tap in
        // spite of the mask.
        TipssPanel.Ask("?", () => agreed = true);
        Tap(TipssPanel.instance!.skin.Need("YesBtn"));
        Assert.True(agreed);

        FollowTo(37);
        OnServer(game => game.Props.Give(lord, [new(1019, 1)]));
        TapAt(Vector2.One);
        Assert.Null(GetPropPanel.instance);
        FollowToTheEnd();
    }

    [Fact]
    public void A_troop_that_is_stopped_on_its_way_home_is_led_there_again()
    {
        FollowTo(39);
        Ask("CSLogic_RequestTroopStayThere", 1);
        Assert.Equal(TroopState.Standing, lord.OutingOf(1)!.State);
        FollowToTheEnd();
        Assert.Empty(lord.Outings);
    }

    [Fact]
    public void A_cure_that_ends_in_the_open_hospital_leaves_the_others_to_be_healed()
    {
        FollowTo(42);
        OnServer(game => game.Army.Add(lord, 1, 1, Server.SoldierState.Wounded, 5));
        Ask("CSLogic_CureSoldier", 1, 1, 1, 3);
        FollowToTheEnd();
        Assert.DoesNotContain(Player.Instance.StoreSoldierList, soldiers => soldiers.IsWounded());
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_field_without_rebels_holds_nobody_back(bool isTold)
    {
        OnServer(_ => lord.Enemies.RemoveAll(enemy => enemy.Kind == EnemyKind.Rebel));
        if (!isTold)
            habits.Silence("SCLogic_RebelsInfoBack");
        FollowToTheEnd();
        // Intersect keeps the order in which the lines were first heard and drops repetitions. Of
        // the six lines asked for, just 9 and 28 must be missing.
        Assert.Equal([8, 10, 27, 45], heard.Intersect([8, 9, 10, 27, 28, 45]));
    }

    /// <summary>A hall's upgrade, the way into the wilds, the attack, and the way home.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(27)]
    [InlineData(30)]
    [InlineData(38)]
    public void A_late_answer_costs_and_repeats_no_lesson(int line)
    {
        // Waits for the line to be noted, not merely shown as FollowTo does: Follow makes no
        // gesture in the step that notes it, so the one below is the first for this line.
        FollowUntil(() => heard.LastOrDefault() == line);
        game.HoldsReplies = true;
        GestureAsShown();
        Wait(10);
        FollowToTheEnd();
        Assert.Equal(everyLine, heard);
    }

    [Fact]
    public void A_tap_skips_a_line_that_could_be_read_and_no_other()
    {
        while (Guide.Line != 2)
            stage.Advance(0.1f);
        TapAt(Vector2.One);
        Wait(0.5f);
        Assert.Equal(2, Guide.Line);
        TapAt(Vector2.One);
        Wait(0.1f);
        Assert.Equal(3, Guide.Line);
    }

    [Fact]
    public void The_mask_takes_other_taps_and_a_line_stays_until_it_is_read()
    {
        Pass(3);
        Assert.Equal(1, Guide.Line);
        Pass(30);
        Assert.Equal(4, Guide.Line);
        Tap(MainPanel.instance!.CityBtn.Node);
        Assert.Null(NewFieldBuildPanel.instance);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_restless_newcomer_gets_through_as_well(int seed)
    {
        // A fixed seed repeats the same taps in each run, so that a failure can be followed up.
        var luck = new Random(seed);
        for (int step = 0; step < 3000 && NewGuidanceManager.Running; step++)
        {
            game.HoldsReplies = luck.Next(3) == 0;
            // One step in four does as the guide says. The others press something at random: a
            // quarter of them pick a second target to drag to, and one in eight holds for 1.5
            // seconds.
            if (luck.Next(4) == 0)
                Follow();
            else if (Any() is { } from)
                Gesture(from.At, luck.Next(4) == 0 ? Any()!.At : from.At, held: luck.Next(8) == 0 ? 1.5f : 0);
        }
        FollowToTheEnd();

        // Shuffles the candidates and takes the first that can be tapped, or null if there is
        // none.
        Target? Any() => Target.FirstOf(Target.Candidates(stage.Root).OrderBy(_ => luck.Next()));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(10)]
    public void The_server_keeps_no_chapter_that_cannot_follow(int chapter)
    {
        GameMgr.Ask("CSLogic_SaveNPN", chapter);
        RoundTrip();
        Assert.Equal(0, lord.TutorialChapter);
        Assert.NotEmpty(Tips);
    }

    // ---- the newcomer ----

    void FollowTo(int line) => FollowUntil(() => Guide.Line == line);

    void FollowToTheEnd()
    {
        FollowUntil(() => !NewGuidanceManager.Running);
        Assert.Equal(Over, lord.TutorialChapter);
    }

    /// <summary>
    /// The condition is tested before each step, so nothing is done if it holds already. The
    /// closing round trip lets the server's data catch up before a test looks at it.
    /// </summary>
    void FollowUntil(Func<bool> isThere)
    {
        for (int step = 0; !isThere(); step++)
        {
            // A line with one gesture takes two steps, one to note it and one to act. The 52
            // entries of everyLine thus need about 104 steps, far below the limit.
            Assert.True(step < 300, $"Stuck in chapter {Guide.NPN} after the lines {string.Join(' ', heard)}, before {Layer(PanelLayer.Panel).Children[^1]}");
            Follow();
        }
        RoundTrip();
    }

    void Follow()
    {
        Pass(1);
        RoundTrip();
        stage.Advance();
        if (!NewGuidanceManager.Running)
            return;
        if (!Guide.maskImg.Active)
        {
            Gesture(Vector2.One, Vector2.One);      // "click anywhere"
            return;
        }
        if (heard.LastOrDefault() != Guide.Line)
        {
            heard.Add(Guide.Line);
            return;
        }
        var targets = Guide.GuidanceObjList;
        if (Guide.boxObj.Active)
        {
            Assert.DoesNotContain(targets, target => NewGuidanceManager.FaceOf(target).Overlaps(Guide.pointerUnitObj));
            var (min, _) = Guide.boxObj.RootBounds();
            // The lower edge of a caption on the target must not lie below that of the box, or the
            // box would cut through the words.
            foreach (var caption in targets[0].Components.OfType<Text>().Where(text => text.Content != ""))
                Assert.True(targets[0].To(stage.Root, caption.Box.Min).Y >= min.Y, $"The box of line {Guide.Line} strikes through \"{caption.Content}\"");
            // The distance between box and pointer on each axis, less half of both sizes; it is
            // negative where they overlap. Positions 300 apart with widths of 200 and 100 leave a
            // gap of 150, which passes.
            var gap = Vector2.Abs(Guide.boxObj.Position - Guide.pointerUnitObj.Position) - (Guide.boxObj.Size + Guide.pointerUnitObj.Size) / 2;
            Assert.True(MathF.Max(gap.X, gap.Y) < 200, $"Line {Guide.Line} is spoken far from its target: {gap}");
        }
        GestureAsShown();
    }

    /// <summary>
    /// The list runs from the end of a gesture to its start: two targets make a drag from the last
    /// to the first. With a single one both points are the same, which makes a tap.
    /// </summary>
    void GestureAsShown()
    {
        var targets = Guide.GuidanceObjList;
        if (targets.Count == 0)
            Gesture(Vector2.One, Vector2.One);
        else
            Gesture(FaceOf(targets[^1]), FaceOf(targets[0]));
    }

    /// <summary>
    /// Equal points give no moves, hence a plain tap. A hold is spent in quarters of a second, so
    /// 1.5 takes six advances before any move. A drag goes by 0.2 and 0.6 of the way and reaches
    /// its end before the release, with the stage advanced after each move.
    /// </summary>
    void Gesture(Vector2 from, Vector2 to, float held = 0)
    {
        stage.Press(from);
        for (; held > 0; held -= 0.25f)
            stage.Advance(0.25f);
        foreach (float share in from == to ? [] : new[] { 0.2f, 0.6f, 1 })
        {
            stage.Move(Vector2.Lerp(from, to, share));
            stage.Advance();
        }
        stage.Release();
        stage.Advance();
    }
}
