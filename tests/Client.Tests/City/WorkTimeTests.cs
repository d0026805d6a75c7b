/*
 * Checks when the client asks the server whether a work is finished, and when it leaves it alone.
 * Scripted answers replace the server's and count the questions, while Push sets the times the
 * client starts from. An overdue work is asked about again as long as the answer names seconds
 * left; a work at rest gets neither a badge nor a question.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The server ends a work in its own time: the client's clock only tells when to ask.</summary>
public sealed class WorkTimeTests() : HudRun(rich: true)
{
    [Theory]
    [InlineData("BuildIsOk", BuildTypeEnum.NongChang)]
    [InlineData("RecruitSoldierIsOk", BuildTypeEnum.MaJiu)]
    [InlineData("CureSoldierIsOk", BuildTypeEnum.YiYuan)]
    [InlineData("StudyScienceIsOk", BuildTypeEnum.XueYuan)]
    public void A_work_that_is_overdue_is_asked_about_until_the_server_counts_no_more(string question, BuildTypeEnum place)
    {
        isOneSided = true;
        const int stables = 3, healing = 5, research = 6;
        Until(() => City.IsDrawn);
        RoundTrip();
        var (farm, science) = (Building(BuildTypeEnum.NongChang), Player.Instance.ScienceList[0].Num);
        int asked = 0;
        // The first answer says 3 seconds are left, later ones -1, which ends the asking. Except
        // for the cure, a number goes first that tells which work is meant: the stables' code, the
        // science or the building.
        habits.Answer($"CSLogic_{question}", (player, _) =>
        {
            var answer = player.Message($"SCLogic_{question}Back");
            if (place != BuildTypeEnum.YiYuan)
                answer.AddInt(place == BuildTypeEnum.MaJiu ? stables : place == BuildTypeEnum.XueYuan ? science : farm.BulidId);
            answer.AddLong(++asked == 1 ? 3 : -1);
            player.Send(answer);
        });

        // The upgrade arrives 30 seconds overdue already; the others have 1 second of 60 left and
        // run out during the wait.
        if (place == BuildTypeEnum.NongChang)
            Push("UpdateBuild", farm.BulidId, farm.BulidLv, -30L, 0, 60);
        else if (place == BuildTypeEnum.XueYuan)
            Push("CityCountDownInfo", research, science, 1L, 60);
        else
            Push("CityCountDownInfo", place == BuildTypeEnum.MaJiu ? stables : healing, 1L, 60);
        Until(() => asked == 1 && Badge() is not null);
        stage.Advance();
        Assert.Equal("00:00:03", Shown(Badge()!, "TimeTxt"));
        Until(() => asked == 2);
        RoundTrip();
        Assert.Null(Badge());
        // Three more seconds give a client that went on asking time for a third question.
        Wait(3);
        Assert.Equal(2, asked);

        // Looked up anew at each call, since the badge comes and goes. Upgrades have a SliderBtn,
        // other works a FunTimeBtn.
        Node? Badge() => City.Di.Find($"Times/{ObjectOf(place).Name}{(place == BuildTypeEnum.NongChang ? "SliderBtn" : "FunTimeBtn")}");
    }

    /// <summary>A server may say -1 for the seconds that are left where nothing is being done.</summary>
    [Theory]
    [InlineData(0), InlineData(-1)]
    public void Works_at_rest_have_no_badge_and_are_not_asked_about(long left)
    {
        isOneSided = true;
        Until(() => City.IsDrawn);
        RoundTrip();
        int asked = 0;
        foreach (string work in new[] { "RecruitSoldier", "CureSoldier", "StudyScience" })
            habits.Answer($"CSLogic_{work}IsOk", (_, _) => asked++);
        // Several works in one message: after the leading 0 come five pairs of seconds left and
        // total, then a science number with its own pair.
        Push("CityCountDownInfo", 0, left, 0, left, 0, left, 0, left, 0, left, 0, 0, left, 0);
        Push("UpdateScience", Player.Instance.ScienceList[0].Num, 1, left, 0, 0);
        Wait(3);
        RoundTrip();
        Assert.DoesNotContain(City.Di.Need("Times").Children, badge => badge.Name.EndsWith("FunTimeBtn"));
        // A -1 must not be kept as it is: the time left reads 0 in both cases.
        Assert.Equal((0, 0), (asked, Player.Instance.ScienceList[0].UpReMainTime));
    }
}
