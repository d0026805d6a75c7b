namespace Marrowgate.Client;

/// <summary>How a lord looks in profiles and rankings.</summary>
static class LordView
{
    public const int Medals = 3;

    public static string Face(int picture) => $"Hero/HeadImg_Min/{picture}";
    /// <summary>0 is the plain one.</summary>
    public static string Frame(int frame) => $"Prop/m_{(frame == 0 ? PropIds.PlainFrame : frame)}";

    /// <summary>head: a skin's Head, with its face and its frame.</summary>
    public static void ShowHead(Node head, int picture, int frame)
    {
        head.Children[0].Need<Image>("").Sprite = Face(picture);
        head.Children[1].Need<Image>("").Sprite = Frame(frame);
    }

    public static void ShowOwnHead(Node head) => ShowHead(head, Player.Instance.HeadImgNum, Player.Instance.HeadBoxNum);

    /// <summary>A tap on the head opens the lord's profile, unless it is the player's own.</summary>
    public static void LeadToProfile(Node head, ulong lord)
    {
        if (lord != Player.Instance.UserId)
            head.Need<Button>("").Clicked += () => GameMgr.Instance.GetOtherPlayerInfo(lord);
    }

    /// <summary>The servers have several ways to say that a lord has no union.</summary>
    public static bool IsUnion(string name) => name is not ("" or "无" or "{无}");
    public static string Union(string name, string none = "{无}") => IsUnion(name) ? Text.Literal(name) : none;
    /// <summary>For a place beside the lord's name.</summary>
    public static string UnionInBrackets(string name) => IsUnion(name) ? $"[{Text.Literal(name)}]" : "";

    /// <summary>On parchment a number has the outline of its medal, or else is brown.</summary>
    public static void ShowPlaceOnSheet(Node row, int place, string none)
    {
        ShowPlace(row, place, none);
        var number = row.Need<Text>("RankText");
        number.Outline = place switch { 1 => number.Outline, 2 => new Colour(74, 94, 112), 3 => new Colour(129, 62, 38), _ => null };
        number.Colour = place is >= 1 and <= Medals ? Colour.White : new(133, 104, 54);
    }

    /// <summary>A row with "RankText" and "RankImg": the first places wear their number on a medal. 0 is no place.</summary>
    public static void ShowPlace(Node row, int place, string none = "-")
    {
        row.Need<Text>("RankText").Content = place == 0 ? none : $"{place}";
        var medal = row.Need("RankImg");
        medal.Active = place is >= 1 and <= Medals;
        medal.Need<Image>("").Sprite = medal.Active ? $"RankImg/{place}" : null;
    }
}
