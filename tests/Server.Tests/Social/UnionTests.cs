/*
 * Tests unions from founding to dissolving, with their ranks, invitations, helps, sciences, weekly
 * rewards and the lords the server invents. Founder opens Ada's client and union, and Member then
 * adds further lords to that union, so Founder has to come first. Requests go over the clients,
 * while checks read server.Game directly; Sync stands between the two so that a request is handled
 * before its effect is looked at. Time passes only as the tests call Skip, and a restart by
 * Dispose and Start shows what is stored or makes the server read changed tables.
 */
namespace Marrowgate.Server.Tests;

public sealed class UnionTests : ServerTests
{
    /// <summary>
    /// Braces, a tag and a Chinese character have to survive as plain text: the founding test
    /// expects this name back unchanged after a restart. Its 9 characters fit the limit of 2 to 12.
    /// </summary>
    const string Name = "{金}<b>Oak";

    /// <summary>
    /// Fails with a null reference for a lord without a union once the result is used. RankOf
    /// returns 0 for such a lord instead, which no member has, as ranks begin at 1.
    /// </summary>
    Union Of(string lord) => server.Game.Unions.Of(Player(lord))!;
    int RankOf(string lord) => server.Game.Unions.Of(Player(lord))?.RankOf(Player(lord)) ?? 0;

    /// <summary>The names of all that came since.</summary>
    static List<string> Sync(TestClient client)
    {
        // The query changes nothing and serves as a barrier: its reply comes after those to this
        // client's earlier requests, so by then they have been handled. It says nothing about
        // requests of other clients, which need a Sync of their own.
        client.Send("CSLogic_GetIsJoinUnion", 0ul);
        return client.HearUntil("SCLogic_GetIsJoinUnion");
    }

    /// <summary>
    /// The message holds the lord, the new rank and then the old one, and has to be read in that
    /// order. A rise from 1 to 5 gives (id, 5, 1).
    /// </summary>
    static (ulong Lord, int Rank, int Before) RankChange(TestClient client)
    {
        var change = client.HearLogic("SCLogic_ChangeMebLvBack");
        return (change.GetULong(), change.GetInt(), change.GetInt());
    }

    /// <summary>
    /// Returns only after the union exists and the founder's screen has been told, so a test can
    /// use Of("Ada") at once. The blank notice is replaced by UnionRules.DefaultNotice. The caller
    /// disposes the client.
    /// </summary>
    TestClient Founder(int condition = 1)
    {
        var ada = Play();
        ada.Send("CSLogic_CreateUnion", 0ul, Name, " ", condition, 7, 3);
        Assert.Contains("SCLogic_UnionIdChange", ada.HearUntil("SCLogic_JumpToMainUnionPanel"));
        return ada;
    }

    /// <summary>
    /// Admits the lord on the server without application or question. It needs Ada's union and must
    /// open the client first, since Play brings the lord into the game.
    /// </summary>
    TestClient Member(string name, int rank)
    {
        var client = Play(name);
        server.Game.Do(game =>
        {
            game.Unions.Admit(Of("Ada"), Player(name));
            // Relies on Admit putting the newcomer at the end of the list. If that changed, the
            // rank would go to somebody else.
            Of("Ada").Members[^1].Rank = rank;
        });
        // Clears the messages of the admission out of the way, so that the test hears only what
        // its own requests cause.
        Sync(client);
        return client;
    }

    [Fact]
    public void An_applicant_rises_to_master_and_removes_the_founder_for_good()
    {
        using var ada = Founder();
        using var bo = Play("Bo");
        var (adaId, boId) = (Player().Id, Player("Bo").Id);
        bo.Send("CSLogic_ApplyUnion", 0ul, Of("Ada").Id);
        Assert.Equal((int)UnionTip.Applications, ada.HearLogic("SCLogic_UnionRedTipInfo").GetInt());
        ada.Send("CSLogic_DisposeUnionApply", 0ul, boId, 1);
        Assert.Contains("SCLogic_UnionIdChange", bo.HearUntil("SCLogic_JoinUnionSuccess"));

        // Promotion goes straight through, while handing over the union and removing a member
        // below first ask a question that has to be agreed to.
        ada.Send("CSLogic_ChangeMebLv", 0ul, boId, 5);
        Assert.Equal((boId, 5, 1), RankChange(ada));
        Assert.Contains("SCLogic_GetUnionInfoBack", Sync(bo));
        ada.Send("CSLogic_TransferUnionMaster", 0ul, boId);
        Assert.StartsWith("Bo\n", ada.Agree());
        // The handover sends two changes, the old master's first: Ada falls from 9 to 5 and Bo
        // rises from 5 to 9. There is no moment at the end with two masters or none.
        Assert.Equal([(adaId, 5, 9), (boId, 9, 5)], [RankChange(ada), RankChange(ada)]);
        bo.Send("CSLogic_RemoveMeb", 0ul, adaId);
        Assert.StartsWith("Ada\n", bo.Agree());
        Assert.Contains("SCLogic_UnionIdChange", ada.HearUntil("SCLogic_CloseAllUnionPanel"));

        // The restart proves that the removal, the ranks, the name, the notice and the log were
        // stored and not just held in memory.
        server.Dispose();
        server = Start();
        Assert.Equal((0, 9, Name, UnionRules.DefaultNotice, 6), (RankOf("Ada"), RankOf("Bo"), Of("Bo").Name, Of("Bo").Notice, Of("Bo").Log.Count));
        Assert.Single(Of("Bo").Log, line => line.EndsWith(Unions.RankLine("Bo", 9)));
        // The first five unions are there from the start; the founded one comes last and has one
        // member left, Bo.
        Assert.Equal([30, 24, 18, 12, 8, 1], server.Game.Unions.All.Select(union => union.Members.Count));
    }

    /// <summary>
    /// A row breaks one rule and keeps the others: names of 1 and 13 characters, a name already
    /// taken, a notice of 201 characters, then a condition and a sign out of range. The last column
    /// is a part of the tip that must come, so the right rule has to be the one that refuses.
    /// </summary>
    [Theory]
    [InlineData("A", 0, 0, 1, "2到12")]
    [InlineData("Thirteen long", 0, 0, 1, "2到12")]
    [InlineData("iron oath", 0, 0, 1, "已被使用")]
    [InlineData("Oak", 201, 0, 1, "200")]
    [InlineData("Oak", 0, 2, 1, "无效")]
    [InlineData("Oak", 0, 0, 25, "无效")]
    public void A_founder_is_told_what_is_wrong(string name, int noticeLength, int condition, int sign, string why)
    {
        using var ada = Play();
        ada.Send("CSLogic_CreateUnion", 0ul, name, new string('x', noticeLength), condition, sign, 1);
        Assert.Contains(why, ada.HearTip());
        Assert.Equal(0, RankOf("Ada"));
    }

    [Fact]
    public void A_member_neither_founds_nor_joins_a_second_union()
    {
        using var ada = Founder();
        ada.Send("CSLogic_CreateUnion", 0ul, "Elm", "", 0, 1, 1);
        ada.Send("CSLogic_ApplyUnion", 0ul, 2);
        // Without this the check could run before the two requests were handled and would pass for
        // the wrong reason.
        Sync(ada);
        Assert.Single(server.Game.Unions.All, union => union.RankOf(Player()) > 0);
    }

    [Theory]
    [InlineData(6, "CSLogic_SetUnionInfo", 1, 0)]
    [InlineData(8, "CSLogic_SetUnionInfo", 3, 2, 2)]
    [InlineData(8, "CSLogic_NewUnionNotice", "Mine")]
    [InlineData(8, "CSLogic_DissolveUnion")]
    [InlineData(8, "CSLogic_TransferUnionMaster", "@Cy")]
    [InlineData(8, "CSLogic_ChangeMebLv", "@Cy", 4)]
    [InlineData(3, "CSLogic_ChangeMebLv", "@Cy", 2)]
    [InlineData(8, "CSLogic_ChangeMebLv", "@Ada", 1)]
    [InlineData(6, "CSLogic_RemoveMeb", "@Cy")]
    [InlineData(8, "CSLogic_RemoveMeb", "@Ada")]
    [InlineData(3, "CSLogic_DisposeUnionApply", "@Cy", 1)]
    [InlineData(3, "CSLogic_InviteUnion", "@Cy")]
    public void Too_low_a_rank_is_refused(int rank, string request, params object[] fields)
    {
        using TestClient ada = Founder(), bo = Member("Bo", rank), cy = Member("Cy", 1);
        bo.Send(request, [0ul, .. fields.Select(field => field is string and ['@', .. var name] ? Player(name).Id : field)]);
        Assert.Equal(Unions.NoRight, bo.HearTip());
    }

    /// <summary>
    /// The right is checked when the question is put and again when it is answered. Raising Cy to 7
    /// drops Bo, who held 7, to 1, so Bo's late yes meets a member with a higher rank and must
    /// remove nobody.
    /// </summary>
    [Fact]
    public void A_yes_that_comes_after_the_right_has_gone_does_nothing()
    {
        using TestClient ada = Founder(), bo = Member("Bo", 7), cy = Member("Cy", 1);
        bo.Send("CSLogic_RemoveMeb", 0ul, Player("Cy").Id);
        var question = bo.HearLogic("SCLogic_BehaviorAffirm");
        ada.Send("CSLogic_ChangeMebLv", 0ul, Player("Cy").Id, 7);
        // The change comes over Ada's connection and the yes over Bo's, and nothing orders the
        // two. Waiting here makes sure the right has gone before the yes is sent.
        Sync(ada);
        // The text stands before the question's number and has to be read to reach it. The answer
        // sends that number back so that the server knows which question is meant.
        question.GetString();
        bo.Send("CSLogic_BehaviorAffirm", 0ul, question.GetInt(), 0);
        Assert.Equal((Unions.NoRight, 1, 7), (bo.HearTip(), RankOf("Bo"), RankOf("Cy")));
    }

    [Fact]
    public void An_invitation_waits_for_who_is_away_and_quitting_and_dissolving_close_the_screens()
    {
        using TestClient ada = Founder(), cy = Member("Cy", 1);
        // Creates an account and a lord without a client, so that Bo exists and can be invited but
        // is not there to hear the question.
        server.Game.Do(game => game.Roles.Add(game.Accounts.Add("bo", "").Id, "Bo", 1));
        ada.Send("CSLogic_InviteUnion", 0ul, Player("Bo").Id);
        Sync(ada);
        using var bo = Return(Player("Bo").AccountId, Player("Bo").Id);
        bo.Hear("SCLogic_OpenMainPanel");
        // The waiting invitation is put to Bo after this request, once the main panel has opened;
        // Agree then answers it.
        bo.Send("CSLogic_RequestRedTip", 0ul);
        bo.Agree();
        bo.Hear("SCLogic_JoinUnionSuccess");

        cy.Send("CSLogic_QuitUnion", 0ul);
        cy.Agree();
        Assert.Contains("SCLogic_UnionIdChange", cy.HearUntil("SCLogic_QuitUnionBack"));
        ada.Send("CSLogic_DissolveUnion", 0ul);
        ada.Agree();
        Assert.Contains("SCLogic_UnionIdChange", bo.HearUntil("SCPart_UnionIsDissolved"));
        // Only the five unions that the server starts with are left.
        Assert.Equal(5, server.Game.Unions.All.Count);
    }

    [Fact]
    public void A_refused_invitation_comes_back_after_a_day_or_when_the_lord_has_applied()
    {
        using TestClient ada = Founder(), bo = Play("Bo");
        // Makes Bo's later application wait for a decision. Were Bo admitted at once, the
        // invitation after it could not be tested.
        server.Game.Do(_ => Of("Ada").NeedsApplication = true);
        Assert.Equal("{邀请已发出}", Invite());
        Refuse();
        Assert.Equal("{对方不接受联盟邀请}", Invite());
        // A refusal blocks further invitations for a day. Skipping exactly one day must be enough
        // to lift it.
        server.Game.Skip(TimeSpan.FromDays(1));
        Assert.Equal("{邀请已发出}", Invite());
        Refuse();
        // Applying shows interest, so it lifts the second refusal at once, without another day
        // passing.
        bo.Send("CSLogic_ApplyUnion", 0ul, Of("Ada").Id);
        Sync(bo);
        Assert.Equal("{邀请已发出}", Invite());

        // Whoever founds one union after another asks once, too.
        ada.Send("CSLogic_DissolveUnion", 0ul);
        ada.Agree();
        // The same name can be taken again because the first union has been dissolved.
        ada.Send("CSLogic_CreateUnion", 0ul, Name, " ", 1, 7, 3);
        ada.Hear("SCLogic_JumpToMainUnionPanel");
        Assert.Equal("{邀请已发出}", Invite());
        Refuse();
        Assert.Equal("{对方不接受联盟邀请}", Invite());

        string Invite()
        {
            ada.Send("CSLogic_InviteUnion", 0ul, Player("Bo").Id);
            return ada.HearTip();
        }

        void Refuse()
        {
            var question = bo.HearLogic("SCLogic_BehaviorAffirm");
            question.GetString();
            bo.Send("CSLogic_BehaviorCancel", 0ul, question.GetInt(), 0);
            // Bo's refusal must be recorded before Ada invites again over the other connection, or
            // the next tip would depend on which message came first.
            Sync(bo);
        }
    }

    [Fact]
    public void Invitations_that_an_earlier_version_has_saved_are_refused_one_by_one()
    {
        // Puts two invitations for one lord straight into the unions. Play is there to create Bo,
        // and the client closes before the server does.
        using (Play("Bo"))
            server.Game.Do(game => game.Unions.All.Take(2).ToList().ForEach(union => union.Invitations.Add(new(Player("Bo").Id, game.Clock.Now))));
        server.Dispose();
        server = Start();
        using var bo = Return(Player("Bo").AccountId, Player("Bo").Id);
        bo.Hear("SCLogic_OpenMainPanel");
        bo.Send("CSLogic_RequestRedTip", 0ul);
        var first = bo.HearLogic("SCLogic_BehaviorAffirm");
        first.GetString();
        // Refusing the first question must bring up the second without another request. Agreeing
        // to that one makes Bo a member, so the refusal did not sweep both away.
        bo.Send("CSLogic_BehaviorCancel", 0ul, first.GetInt(), 0);
        bo.Agree();
        Assert.Contains("SCLogic_UnionIdChange", bo.HearUntil("SCLogic_JoinUnionSuccess"));
    }

    /// <summary>Also when the clock was ahead at first and is set right before that.</summary>
    [Theory]
    [InlineData(0), InlineData(30)]
    public void An_invented_master_decides_after_a_minute_though_the_applicant_has_gone(int daysAhead)
    {
        using (var ada = Play())
        {
            ada.Send("CSLogic_ApplyUnion", 0ul, 1);
            // The application must have reached the server before the client closes, or there
            // would be nothing to decide.
            Sync(ada);
        }
        // With 30 the clock drops to 30 days before the application. The minute must count from
        // the corrected clock: still no member after 59 seconds, rank 1 after the 60th.
        server.Game.Skip(-TimeSpan.FromDays(daysAhead));
        server.Game.Skip(TimeSpan.FromSeconds(59));
        Assert.Equal(0, RankOf("Ada"));
        server.Game.Skip(TimeSpan.FromSeconds(1));
        Assert.Equal(1, RankOf("Ada"));
    }

    [Theory]
    [InlineData(0), InlineData(30)]
    public void An_invented_lord_follows_a_founder_and_others_apply(int daysAhead)
    {
        using TestClient ada = Founder(), bo = Play("Bo");
        ada.Send("CSLogic_GetAbleInviteObj", 0ul);
        var candidates = ada.HearLogic("SCLogic_GetAbleInviteObjBack").GetList(1, UnionMebData.ReadCandidate);
        // Real lords come before invented ones. Bo is the only real one without a union here, so
        // the second candidate is invented.
        Assert.Equal(Player("Bo").Id, candidates[0].userId);
        var invited = candidates[1].userId;
        ada.Send("CSLogic_InviteUnion", 0ul, invited);
        Sync(ada);
        server.Game.Skip(-TimeSpan.FromDays(daysAhead));
        server.Game.Skip(TimeSpan.FromMinutes(2));
        // Two minutes are enough for the invited lord to join and for one other to apply. A
        // further 15 bring the second application, again also when the clock has been set back in
        // between.
        Assert.NotNull(Of("Ada").Member(invited));
        Assert.Single(Of("Ada").Applications);
        server.Game.Skip(-TimeSpan.FromDays(daysAhead));
        server.Game.Skip(TimeSpan.FromMinutes(15));
        Assert.Equal(2, Of("Ada").Applications.Count);
    }

    /// <summary>
    /// Both unions admit Ada at once. In union 2 the claim to be master changes nothing and she
    /// stays at 1, while in union 5 she rises to 9 and the old master must lose that rank, as the
    /// last check counts a single one.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(5, 9)]
    public void Only_a_master_who_stays_away_loses_the_union(int union, int rank)
    {
        using var ada = Play();
        ada.Send("CSLogic_ApplyUnion", 0ul, union);
        ada.Send("CSLogic_ApplyAsUnionMaster", 0ul);
        Sync(ada);
        Assert.Equal(rank, RankOf("Ada"));
        Assert.Single(Of("Ada").Members, member => member.Rank == UnionRanks.Master);
    }

    [Fact]
    public void The_week_rewards_those_who_did_something_once_and_begins_anew()
    {
        using TestClient ada = Founder(), bo = Member("Bo", 1), cy = Member("Cy", 1);
        server.Game.Do(game =>
        {
            game.Unions.Contribute(Player().Id, 2);
            game.Unions.Contribute(Player("Bo").Id, 5);
        });
        server.Game.Skip(TimeSpan.FromDays(7));
        // Nobody contributes in the second week. A total that was not cleared would bring another
        // mail, which Places would show as extra text.
        server.Game.Skip(TimeSpan.FromDays(7));
        // Joins the place, read from the last character of the theme, to the size of the gift: "1:
        // 3" is first place with a gift of 3. Cy contributed nothing and gets no mail, hence the
        // empty string.
        string Places(string lord) => string.Concat(Player(lord).Mails.Where(mail => mail.Text == "{mail.unionWeek}").Select(mail => $"{mail.Theme[^1]}: {mail.Gift[0].PropCount}"));
        Assert.Equal(("2: 2", "1: 3", ""), (Places("Ada"), Places("Bo"), Places("Cy")));
    }

    [Fact]
    public void A_member_helps_another_once()
    {
        tables.BuildInfoDic.Add(new() { Type = 9, Lv = 1, effect = "41_5+42_20" });
        // The server has to start again to work with the changed table.
        server.Dispose();
        server = Start();
        using TestClient ada = Founder(), bo = Member("Bo", 1);
        server.Game.Do(_ => Player().Buildings.Add(new() { Id = 2000, Type = 9, Level = 1 }));
        var hall = Player().Buildings[0];
        ada.Send("CSLogic_UpBuild", 0ul, hall.Id);
        ada.Send("CSLogic_ApplyUnionHelp", 0ul, (int)HelpKind.Upgrade, hall.Id);
        bo.Hear("SCLogic_NewUnionHelpNeed");
        // Bo helps twice and Ada tries to help herself, but a single help may count. It takes the
        // 20 of the table entry off a 60 second upgrade, which leaves 40, and earns points for Bo
        // alone.
        foreach (var helper in new[] { bo, bo, ada })
        {
            helper.Send("CSLogic_UnionHelp", 0ul);
            Sync(helper);
        }
        Assert.Equal(40, server.Game.Clock.SecondsTo(hall.UpgradeEnd));
        Assert.Equal((Friendship.ForHelp, 0), (Player("Bo").FriendshipPoints, Player().FriendshipPoints));
    }

    /// <summary>
    /// Adds level 1 of a science to the tables, with just the id and the value differing between
    /// calls. It has to run before the server starts, as the restart in the test shows.
    /// </summary>
    void AddScience(int id, string value)
    {
        var level = new UnionScienceInfo("", $"{id}", "1", "0", "100", "0", "0", "0", "0", "100", "60", "", "", value, "1_10");
        tables.unionScienceDic[new(id, 1)] = level;
    }

    [Fact]
    public void One_member_fills_what_another_researches_and_it_adds_to_helps_and_places()
    {
        tables.BuildInfoDic.Add(new() { Type = 9, Lv = 1, effect = "41_1+42_10" });
        int[] sciences = [UnionRules.HelpSecondsScience, UnionRules.HelpsScience, UnionRules.PlacesScience];
        Array.ForEach(sciences, science => AddScience(science, "2"));
        server.Dispose();
        server = Start();
        using TestClient ada = Founder(), bo = Member("Bo", 3), cy = Member("Cy", 1);
        foreach (var science in sciences)
        {
            // Offers a whole day's donations for one science, but only what it still lacks is
            // taken. Otherwise the first science would use up the day, and Bo could not have 17
            // left after three.
            bo.Send("CSLogic_DonateUnionScience", 0ul, science, (int)DonationKind.Resources, UnionRules.DonationsADay);
            // Rank 3 may donate but not begin the research, so Ada has to do it. She first waits
            // for the list that tells her the science has been filled.
            bo.Send("CSLogic_UpUnionScience", 0ul, science);
            Assert.Equal(Unions.NoRight, bo.HearTip());
            ada.Hear("SCPart_UnionSienceLvListBack");
            ada.Send("CSLogic_UpUnionScience", 0ul, science);
            ada.Hear("SCLogic_UpUnionScienceBack");
            // Lets the research end, so that the next science can begin and this one's value
            // counts.
            server.Game.Skip(TimeSpan.FromSeconds(60));
        }
        Assert.Equal((17, 3, 62), (server.Game.UnionDonations.Left(Player("Bo")), Player("Cy").UnionGifts.Count, server.Game.Unions.PlacesIn(Of("Ada"))));

        server.Game.Do(_ => Player().Buildings.Add(new() { Id = 2000, Type = 9, Level = 1 }));
        var hall = Player().Buildings[0];
        ada.Send("CSLogic_UpBuild", 0ul, hall.Id);
        ada.Send("CSLogic_ApplyUnionHelp", 0ul, (int)HelpKind.Upgrade, hall.Id);
        Sync(ada);
        foreach (var helper in new[] { bo, cy })
        {
            helper.Send("CSLogic_UnionHelp", 0ul);
            Sync(helper);
        }
        // The table gives 10 seconds a help and the science adds 2. Two helpers take 2 * 12 = 24
        // off the 60, which leaves 36.
        Assert.Equal(60 - 2 * 12, server.Game.Clock.SecondsTo(hall.UpgradeEnd));

        server.Game.Skip(TimeSpan.FromDays(1));
        Assert.Empty(Player("Cy").UnionGifts);
    }

    [Fact]
    public void Invented_lords_have_names_of_their_own_and_a_city_but_are_not_stored()
    {
        using var ada = Play();
        var lords = server.Game.InventedLords.All;
        Assert.Equal(lords.Count, lords.DistinctBy(lord => lord.Name).Count());
        // Despite its name, this request is what praises the lord: the city read below shows one
        // praise and that Ada may not give another.
        ada.Send("CSLogic_AddActive", 0ul, lords[^1].Id);
        ada.Send("CSLogic_GetOtherAllBuildInfo", 0ul, lords[^1].Id);
        var city = ada.HearLogic("SCLogic_GetOtherAllBuildInfo");
        // The fields must be read in the order they were written. The tuple's parts are evaluated
        // from left to right, so the discarded ones are needed to get past them.
        var (_, name, _, mayPraise, praises, _, buildings) = (city.GetULong(), city.GetString(), city.GetInt(), city.GetInt(), city.GetInt(), city.GetInt(), city.GetInt());
        Assert.Equal((lords[^1].Name, 0, 1, true), (name, mayPraise, praises, buildings > 1));
        Assert.False(server.Game.Players.ContainsKey(lords[^1].Id));
    }
}
