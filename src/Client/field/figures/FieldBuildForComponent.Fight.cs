/*
 * Takes an object of the field through its fights. ReadyFightAction fills the badge and counts the
 * fight, PlayFightAnimation and PlayFightWordAction then show its rounds, and EndFightAction
 * uncounts it. Fights may overlap at one place, so each ReadyFightAction needs its own
 * EndFightAction. While _isFightIng is set, CountDown stops the clock of a reward box.
 */
namespace Marrowgate.Client;

// Its side of a fight. Only fortresses and monster leaders have soldiers, and a badge that shows them.
public sealed partial class FieldBuildForComponent : IFightAction
{
    bool _isFightIng;
    /// <summary>Fights here that have begun and not ended.</summary>
    int FightCount;
    readonly FightWords artWords = new();

    /// <summary>
    /// It stands still, so no fight has to wait for it.
    /// </summary>
    public bool ReadyOver => true;
    bool HasSoldiers => buildItem is BarbarinFieldBuildItem or RewardBoxFieldItem;
    Node Badge => Node.Need("FightUI/ArmyUI");

    public void ShowFightUI(bool showFlag)
    {
        if (!Node.Active || !HasSoldiers)
            return;
        Badge.Active = showFlag;
        Node.Find("BossBtn")?.Active = !showFlag;
    }

    public void ReadyFightAction(FightActionInfo actionInfo)
    {
        FightCount++;
        ShowFightUI(true);
        _isFightIng = true;
        int most = actionInfo.MaxSoilderCount;
        switch (buildItem)
        {
            case BarbarinFieldBuildItem fortress:
                fortress.MaxSoilderCount = most;
                ShowLeader("{野蛮人要塞} {等级}" + fortress.BarbarinLv, actionInfo.MaseterHeroNum);
                break;
            case RewardBoxFieldItem box:
                box.MaxSoilderCount = most;
                // The level belongs to the fallback alone, since + binds tighter than ??: an
                // unknown leader of level 3 gets "{魔物首领} {等级}3", a known one just his name.
                ShowLeader(Data.Instance.HeroDesDic.GetValueOrDefault(box.BossId)?.name ?? "{魔物首领} {等级}" + box.RewardLv, actionInfo.MaseterHeroNum);
                break;
            default:
                return;
        }
        // Without any round they stand at full strength.
        var first = actionInfo.roundInfos.FirstOrDefault(new FightRoundInfo { NowSoilderCount = most });
        ShowSoldiers(first.NowSoilderCount, first.NowMinorInJuries, most);
    }

    public void PlayFightAnimation(int Dir)
    {
        if (Node.Find("JianParent") is { } archers)
            FieldArmyMgr.Instance.GetJianObj(archers, Dir, 1);
    }

    public void PlayFightWordAction(int dir, FightRoundInfo info)
    {
        if (!Node.Active || !HasSoldiers)
            return;
        if (Box is { } box)
            (box.SoilderCount, box.JnirCount) = (info.NowSoilderCount, info.NowMinorInJuries);
        // The cast holds: HasSoldiers lets two types through, and a null Box leaves the fortress.
        ShowSoldiers(info.NowSoilderCount, info.NowMinorInJuries, Box?.MaxSoilderCount ?? ((BarbarinFieldBuildItem)buildItem).MaxSoilderCount);
        if (NewFieldBuildPanel.instance?.ArtwordTrans is { } layer)
            artWords.Show(Node.Need("FightWord"), layer, dir, info);
    }

    /// <summary>What has become of it is the server's to say.</summary>
    public void EndFightAction(int FightResult)
    {
        // Of two fights, the first to end leaves the count at 1 and changes nothing else; the
        // second brings it to 0 and restores the map.
        if (--FightCount != 0)
            return;
        _isFightIng = false;
        if (buildItem is BarbarinFieldBuildItem)
            Badge.Active = false;
        // For a box the badge stays up until the next tick of CountDown, which sets badge and
        // button by whether the leader is away.
        if (Box is not { } box)
            return;
        (Node.Need("BossBtn").Active, Badge.Active) = (false, true);
        if (NewFieldBuildPanel.instance?.PosIsFighReadytting(box.AbsPos) == true)
            box.JnirCount = 0;
    }

    void ShowLeader(string name, int heroNum)
    {
        Badge.Need<Text>("TroopInfo/UserNameText").Content = name;
        Badge.Need<Image>("TroopInfo/MasterHeadImg").Sprite = Function.SmallHead(heroNum);
    }

    void ShowSoldiers(int healthy, int wounded, int most) => FieldArmyMgr.ShowSoldiers(Badge, healthy, wounded, most);

    protected override void Destroyed() => artWords.Clear();
}
