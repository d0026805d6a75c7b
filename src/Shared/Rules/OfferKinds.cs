namespace Marrowgate.Shared;

/// <summary>The families of the table "Pay": the first number of an offer's key.</summary>
public static class OfferKinds
{
    public const int MonthCard = 1, FirstCharge = 2, RubyPack = 3, Fund = 4, GiftPack = 5, LimitedGift = 6, VipGift = 7, DailyGift = 8, Pass = 9;
}

/// <summary>What the recharge shop promises on its pages, and the server keeps.</summary>
public static class ShopRules
{
    public const int CardDays = 30, DailyGifts = 3;
    /// <summary>So much experience of the pass costs so many rubies.</summary>
    public const int PassExperience = 100, PassExperiencePrice = 150;

    public static int RubyBonus(PayInfo pack, bool isFirst) => isFirst ? pack.Rubies : pack.Rubies * 3 / 10;
}
