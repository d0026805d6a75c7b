namespace Marrowgate.Client.Tests;

/// <summary>Every story ends with this comparison; here both ends are also compared on the way.</summary>
public sealed class MirrorTests() : CityRun(rich: true)
{
    [Fact]
    public void After_the_login_and_after_an_upgrade_both_ends_know_the_same()
    {
        AssertAlike();
        server.Game.Skip(TimeSpan.FromHours(2));      // the rich lord's builders are busy
        RoundTrip();

        var hall = Building(BuildTypeEnum.ShiZhengTing);
        GameMgr.Ask("CSLogic_UpBuild", hall.BulidId);
        Until(() => hall.UpReMainTime > 0);
        AssertAlike();
        Assert.InRange(hall.UpReMainTime, hall.AllTime - 30, hall.AllTime);

        int level = hall.BulidLv;
        server.Game.Skip(TimeSpan.FromSeconds(hall.AllTime));
        Until(() => hall.BulidLv > level);
    }
}
