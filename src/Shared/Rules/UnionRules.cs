namespace Marrowgate.Shared;

/// <summary>1 to 3 are ordinary members. Each rank from 4 on has a title and one holder at most.</summary>
public static class UnionRanks
{
    public const int Lowest = 1, Officer = 4, HighOfficer = 7, Master = 9;

    static readonly string[] Names = ["{一级成员}", "{二级成员}", "{三级成员}", "{战神}", "{圣女}", "{外交长}", "{事务长}", "{指挥长}", "{盟主}"];

    public static string NameOf(int rank) => Names[rank - Lowest];
}

/// <summary>The lowest rank that holds each right.</summary>
public static class UnionRights
{
    public const int Dissolve = UnionRanks.Master, HandOver = UnionRanks.Master, ChangeSign = UnionRanks.Master, ChangeNotice = UnionRanks.Master;
    public const int Appoint = UnionRanks.Master;
    public const int SignUp = UnionRanks.HighOfficer, SetToll = UnionRanks.HighOfficer, Remove = UnionRanks.HighOfficer;
    public const int SeeAbsence = UnionRanks.HighOfficer, WriteToAll = UnionRanks.HighOfficer, ChangeCondition = UnionRanks.HighOfficer;
    public const int ChooseScience = UnionRanks.Officer, Research = UnionRanks.Officer, Restock = UnionRanks.Officer;
    public const int ChangeRanks = UnionRanks.Officer, Examine = UnionRanks.Officer, Invite = UnionRanks.Officer;
    public const int Anybody = UnionRanks.Lowest;
}

public static class UnionRules
{
    public const int ShortestName = 2, LongestName = 12, LongestNotice = 200;
    /// <summary>For sciences and warehouse together. Those of rubies don't count.</summary>
    public const int DonationsADay = 20;
    public const int RubiesADonation = 30, LeastGain = 100, MostInOnePurchase = 999;
    /// <summary>The sciences whose value is no share: seconds that a help saves, helps for one work, places for members.</summary>
    public const int HelpSecondsScience = 5011, HelpsScience = 5012, PlacesScience = 5071;
    public const int Signs = 24, MapColors = 16;
    /// <summary>The one notice that is translated.</summary>
    public const string DefaultNotice = "{萌新注意}";

    /// <summary>What one donation to the warehouse takes of a resource: 1 food, 2 wood, 3 stone, 4 iron.</summary>
    public static int DonationOf(int resource) => resource == 4 ? 500 : 1000;
}

/// <summary>What the union can be asked to help with.</summary>
public enum HelpKind { Upgrade = 1, Research, Healing }

public enum DonationKind { Resources = 1, Rubies }

/// <summary>What "CSLogic_SetUnionInfo" sets.</summary>
public static class UnionSetting
{
    public const int Condition = 1, MainScience = 2, Sign = 3;
}
