using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Players who click on at an even pace without a look, while the answers are still on their way.</summary>
public sealed class SteadyHandTests : DistantRun
{
    const int FoodPack = 1019, WoodPack = 1026, Buns = 1412, Science = 5031;

    public SteadyHandTests() : base(rich: true) { }

    void ClickOn(Node button, int clicks, float apart) => ClickSteadily(MiddleOf(button), clicks, apart);

    [Theory]
    [InlineData(0.5f, 8)]
    [InlineData(0.9f, 6)]
    public void Rewards_are_claimed_one_after_another(float apart, int clicks)
    {
        Wait(2);
        ClickOn(ActiveIn(TaskRows)[0], clicks, apart);
        Assert.DoesNotContain(ActiveIn(TaskRows), row => row.Need("Tips").Active);
    }

    [Theory]
    [InlineData(0.65f, 5)]
    [InlineData(0.9f, 5)]
    [InlineData(0.9f, 8)]
    public void Who_uses_up_a_stack_buys_nothing_and_uses_nothing_else_unseen(float apart, int clicks)
    {
        server.Game.Do(game =>
        {
            (lord.Props, lord.Stamina) = ([new(FoodPack, 3), new(WoodPack, 3), new(Buns, 3)], 0);
            game.Props.Enter(lord);
        });
        int rubies = lord.Rubine;
        Panels.OpenPanel<PackPanel>();
        RoundTrip();
        ClickOn(PackPanel.instance!.skin.Need("PropUseInfo/UseBtn"), clicks, apart);
        Assert.Equal((0, 3), (lord.CountOf(FoodPack), lord.CountOf(WoodPack)));

        PackPanel.instance.ClosePanel();
        Panels.OpenPanel<VitPropUsingPanel>();
        RoundTrip();
        ClickOn(PropRow.Find(VitPropUsingPanel.instance!.skin.Need("List/Viewport/Content"), Buns)!.Node.Need("UseBtn"), 8, apart);
        Assert.Equal((0, rubies), (lord.CountOf(Buns), lord.Rubine));
    }

    [Theory]
    [InlineData("DonateSourceBtn", 1)]
    [InlineData("DonateRedStoneBtn", 2)]
    public void The_last_donation_to_a_science_starts_no_research(string button, float apart)
    {
        server.Game.Do(game =>
        {
            var union = game.Unions.Of(lord)!;
            (union.Research, union.Points) = (null, 100_000);
            foreach (int resource in Server.UnionDonations.Resources)
                union.Store(resource, 1_000_000);
            union.Sciences[Science] = new();
            union.Sciences[Science] = new() { Points = game.UnionSciences.Next(union, Science)!.NeedPoints - 3 * UnionRules.LeastGain };
        });
        OpenUnion();
        PressInHall("UnionScienceBtn");
        Press(UnionSiencePanel.instance!.skin.Need($"BackImg/SienceList/Mask/SienceListContent/RowLineContent/Row{Science / 10 % 100}/Sience_{Science}/BtnMask"));
        ClickOn(UnionDonatePanel.instance!.skin.Need($"BackImg/Right/Donate/{button}"), 8, apart);
        Assert.Contains(Science, server.Game.UnionSciences.Ready(Mine));
    }

    /// <summary>Who tidies up goes on in one place: only a double click never reaches the next one.</summary>
    [Theory]
    [InlineData(0.3f, 1)]
    [InlineData(0.7f, 3)]
    public void Reports_are_deleted_one_after_another(float apart, int deleted)
    {
        int had = lord.Battles.Count;
        Panels.OpenPanel<MailPanel>();
        RoundTrip();
        Press(ActiveIn(MailPanel.instance!.skin.Need("MailListTrans/BattleMailList/Mask/Content"))[2]);
        ClickOn(MailPanel.instance.skin.Need("BottomBar/DeleteBtn"), 3, apart);
        Assert.Equal(had - deleted, lord.Battles.Count);
    }
}
