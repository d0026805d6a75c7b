/*
 * Packs the page of a stage, a line of the expedition's ranking and the page of a lord's city into
 * messages and unpacks them again, value by value in the same order. StageDetail and LordDetail
 * both hold EnemyInfo groups. Only LordDetail uses EnemyInfo's own Read and Write; StageDetail
 * brings a layout of its own for them.
 */
namespace Marrowgate.Shared;

/// <summary>What the panel of a stage shows. The title of an enemy troop is its <see cref="EnemyInfo.TroopsNum"/>.</summary>
public sealed record StageDetail(string[] Conditions, List<Prop> FirstReward, List<Prop> SweepReward, List<EnemyInfo> Enemies)
{
    /// <summary>
    /// Six ints. A garrison's hero is just as long, so the size can't reveal that the wrong layout
    /// was used.
    /// </summary>
    const int HeroBytes = 24;

    /// <summary>A hero's numbers come in another order here than in a garrison.</summary>
    public static StageDetail Read(ProtocolBytes p) => new([p.GetString(), p.GetString(), p.GetString()], p.GetProps(), p.GetProps(),
        p.GetList(EnemyInfo.SmallestBytes, () => new EnemyInfo
        {
            AIType = p.GetInt(), AIDiff = p.GetInt(), AIID = p.GetInt(), TroopsNum = p.GetInt(),
            Heros = p.GetList(HeroBytes, () => new Hero
            {
                HeroNum = p.GetInt(), FightPOSNum = p.GetInt(), HeroLv = p.GetInt(), SoldierT = p.GetInt(), SoldierCount = p.GetInt(), SoldierLv = p.GetInt(),
            }),
        }));

    public void Write(ProtocolBytes p)
    {
        // No count goes ahead of the conditions and Read takes three strings, so the array has to
        // hold exactly three. With two, Read would take the start of FirstReward for the third.
        Array.ForEach(Conditions, p.AddString);
        p.AddProps(FirstReward);
        p.AddProps(SweepReward);
        p.AddList(Enemies, troop =>
        {
            p.AddInts(troop.AIType, troop.AIDiff, troop.AIID, troop.TroopsNum);
            p.AddList(troop.Heros, hero => p.AddInts(hero.HeroNum, hero.FightPOSNum, hero.HeroLv, hero.SoldierT, hero.SoldierCount, hero.SoldierLv));
        });
    }
}

/// <summary>A line of the expedition's ranking.</summary>
public sealed record StageRank(int Head, int Frame, int Stages, string Union, string Name, bool IsOwn, int Rank, ulong UserId, int Stars)
{
    /// <summary>
    /// Six ints with IsOwn among them, two empty strings of 4 bytes each and a ulong: 24 + 8 + 8 =
    /// 40.
    /// </summary>
    public const int SmallestBytes = 40;

    public static StageRank Read(ProtocolBytes p) =>
        new(p.GetInt(), p.GetInt(), p.GetInt(), p.GetString(), p.GetString(), p.GetInt() == 1, p.GetInt(), p.GetULong(), p.GetInt());

    public void Write(ProtocolBytes p)
    {
        p.AddInts(Head, Frame, Stages);
        p.AddString(Union);
        p.AddString(Name);
        p.AddInts(IsOwn ? 1 : 0, Rank);
        p.AddULong(UserId);
        p.AddInt(Stars);
    }
}

/// <summary>
/// Sent as its number, so the order here counts: Open is 0, Beaten 1, Locked 2.
/// </summary>
public enum LordState { Open, Beaten, Locked }

/// <summary>The page of a lord's city.</summary>
/// <param name="Guard">0 while the city is well guarded.</param>
public sealed record LordDetail(LordState State, string Union, int Guard, int City, int Boss, List<Prop> Reward, List<EnemyInfo> Garrison)
{
    public static LordDetail Read(ProtocolBytes p) =>
        new((LordState)p.GetInt(), p.GetString(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetProps(), p.GetList(EnemyInfo.SmallestBytes, EnemyInfo.Read));

    public void Write(ProtocolBytes p)
    {
        p.AddInt((int)State);
        p.AddString(Union);
        p.AddInts(Guard, City, Boss);
        p.AddProps(Reward);
        p.AddList(Garrison, group => group.Write(p));
    }
}
