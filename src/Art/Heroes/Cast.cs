/*
 * Holds the look of each hero in one table, Looks, which Of reads by number. Faceless builds a
 * look from a rarity alone and also fills entries 0 and 81. RebelMaster copies entry 56 with an
 * empty hand, so it follows each change made there and leaves the entry as it is. It has to stay a
 * property, or move below the table: static fields are set in the order they are written, and a
 * field in its place would find Looks still null. Stars passed to Faceless start at 1, because
 * they index Rarity one lower.
 */
using static Marrowgate.Art.Heroes.Dyes;
using static Marrowgate.Art.Heroes.Eyes;
using static Marrowgate.Art.Heroes.Fringe;
using static Marrowgate.Art.Heroes.Garb;
using static Marrowgate.Art.Heroes.Kin;
using static Marrowgate.Art.Heroes.Mood;
using static Marrowgate.Art.Heroes.Physique;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>How everybody looks, by the number in the hero table. Each look tells the hero's story: read it before changing one.</summary>
public static class Cast
{
    /// <summary>
    /// A number without an entry, such as 61 or 84, throws KeyNotFoundException, so a caller with
    /// an unknown hero should ask for 0 or Faceless. In the table a repeated number raises no
    /// error: the later line silently replaces the earlier. Arguments go by position, and skin and
    /// hair, like cloth and trim, are neighbouring colours, so a swap still compiles. Marks follows
    /// the beard and must be named when there is none. Sky, Weather, Across and Also are set in
    /// braces; a look without a Sky gets the backdrop's mix from its rarity, as 2001 does.
    /// </summary>
    public static Hero Of(int number) => Looks[number];

    /// <summary>A hood around a blank mask, in the colour of a rarity: stands for any hero, or for one who isn't known.</summary>
    public static Hero Faceless(int stars) => new(stars, Human, Youth, Shut, Calm, 0.3f, 4, Mix(Rarity[stars - 1], Snow, 0.5f) * 0.85f, Black, Combed, Hairdo.Short,
        Hat.Hood, Cloak, Mix(Rarity[stars - 1], Night, 0.85f), Rarity[stars - 1], Thing.None, Marks: Marks.Faceless);

    /// <summary>The guide of the first days.</summary>
    public static readonly Hero Clerk = new(3, Human, Girl, Round, Kind, 0.45f, 3, Fair, Black, Swept, Hairdo.Buns, Hat.Flowers, Robe, Jade, Rose, Thing.Brush) { Also = Thing.Book };

    /// <summary>The hero who commands the rebel master's army on the field.</summary>
    public static Hero RebelMaster => Looks[56] with { Holds = Thing.None };

    // Stars, kin, body, eyes, mood, turn, tilt, skin, hair, fringe, hairdo, hat, garb, cloth, trim, what is in the hand.
    static readonly Dictionary<int, Hero> Looks = new()
    {
        [0] = Faceless(1),
        [1] = new(2, Fox, Girl, Round, Laughing, 0.7f, -8, Tan, Auburn, Bangs, Hairdo.Braids, Hat.None, Furs, Water, Saffron, Thing.Whip, Marks: Marks.Freckles),
        [2] = new(3, Human, Elder, Drooping, Sleepy, -0.4f, 10, Tan, Grey, Combed, Hairdo.Short, Hat.Pot, Armour, Earth, Vermilion, Thing.Spear, Beard.Long),
        [3] = new(4, Sylvan, Lady, Drooping, Dreamy, 0.8f, -6, Birch, Moss, Parted, Hairdo.Long, Hat.Wreath, Gown, JadeDark, Saffron, Thing.Leaf) { Weather = Weather.Leaves },
        [4] = new(5, Human, Man, Almond, Kind, -0.7f, -4, Warm, Black, Combed, Hairdo.Long, Hat.Beaded, Court, Night, Crimson, Thing.Sheaf, Beard.Goatee) { Sky = Indigo, Weather = Weather.Snow },
        [5] = new(3, Bull, Brute, Small, Stern, 0.5f, 4, Umber, Black, Combed, Hairdo.Short, Hat.None, Apron, Vermilion, Night, Thing.Hammer, Beard.Stubble),
        [6] = new(3, Wolf, Amazon, Keen, Stern, -0.9f, 5, Warm, Grey, Wild, Hairdo.Long, Hat.None, Leather, Night, Snow, Thing.Sabre) { Across = true },
        [7] = new(4, Sylvan, Lean, Drooping, Cheeky, 0.6f, -10, Sage, Pine, Parted, Hairdo.Long, Hat.Straw, Robe, Water, Parchment, Thing.Bowl, Beard.Stubble) { Weather = Weather.Leaves },
        [8] = new(3, Sylvan, Girl, Round, Sly, -0.6f, 8, Birch, Flax, Bangs, Hairdo.Short, Hat.Hood, Cloak, Crimson, Parchment, Thing.Lantern),
        [9] = new(2, Human, Boy, Round, Bold, 0.3f, -11, Warm, Black, Combed, Hairdo.Short, Hat.Pot, Armour, Vermilion, Saffron, Thing.Sword, Marks: Marks.Freckles),
        [10] = new(4, Tiger, Amazon, Keen, Proud, -0.8f, -5, Bronze, Brown, Swept, Hairdo.Tail, Hat.Feathers, Leather, Jade, Crimson, Thing.Hawk),
        [11] = new(3, Human, Elder, Narrow, Proud, 0.9f, -3, Warm, White, Combed, Hairdo.Topknot, Hat.Coronet, Robe, Plum, Parchment, Thing.Staff, Beard.Flowing),
        [12] = new(5, Sylvan, Youth, Keen, Sly, 0.75f, 5, Birch, Frost, Parted, Hairdo.Long, Hat.Scholar, Robe, Snow, Indigo, Thing.FeatherFan) { Sky = Water },
        [13] = new(4, Human, Matron, Narrow, Sly, -0.7f, -7, Fair, Black, Parted, Hairdo.Coiled, Hat.Flowers, Gown, VermilionDark, Saffron, Thing.Cup) { Weather = Weather.Petals },
        [14] = new(3, Sylvan, Elder, Shut, Calm, 0.25f, 4, Warm, White, Shaven, Hairdo.Short, Hat.None, Monk, Earth, Wood, Thing.Staff, Beard.Long),
        [15] = new(3, Hare, Girl, Almond, Watchful, 1, 8, Warm, Parchment, Swept, Hairdo.Bob, Hat.None, Leather, JadeDark, Crimson, Thing.Dagger, Marks: Marks.Scarf),
        [16] = new(2, Tiger, Lady, Almond, Cheeky, -0.5f, 9, Tan, Black, Bangs, Hairdo.Tail, Hat.None, Robe, Vermilion, Parchment, Thing.Coin),
        [17] = new(3, Sylvan, Youth, Round, Startled, -0.6f, -6, Warm, Moss, Swept, Hairdo.Short, Hat.Wrap, Cloak, Hide, Parchment, Thing.Map, Marks: Marks.Freckles),
        [18] = new(5, Human, Man, Keen, Stern, 0.8f, 3, Warm, Black, Combed, Hairdo.Short, Hat.Helmet, Armour, VermilionDark, Crimson, Thing.Bow, Beard.Goatee) { Sky = VermilionDark * 0.7f, Also = Thing.FireArrow },
        [19] = new(3, Ram, Matron, Shut, Kind, 0.4f, 9, Tan, Brown, Parted, Hairdo.Braids, Hat.None, Furs, Vermilion, JadeLight, Thing.Bowl),
        [20] = new(4, Human, Warhorse, Keen, Bold, -0.7f, 5, Bronze, Grey, Wild, Hairdo.Mane, Hat.None, Armour, Night, VermilionDark, Thing.Torch, Beard.Bushy, Marks.Patch),
        [21] = new(3, Sylvan, Girl, Drooping, Dreamy, -0.8f, -7, Birch, IndigoLight, Bangs, Hairdo.Bob, Hat.None, Robe, Snow, JadeLight, Thing.Umbrella),
        [22] = new(5, Human, Man, Narrow, Watchful, -1, -4, Tan, Black, Swept, Hairdo.Tail, Hat.Band, Cloak, Night, Crimson, Thing.Flag, Beard.Stubble, Marks.Scar) { Sky = VermilionDark },
        [23] = new(4, Ram, Warhorse, Small, Merry, 0.6f, 11, Tan, White, Combed, Hairdo.Short, Hat.None, Apron, Indigo, Saffron, Thing.Mallet, Beard.Long),
        [24] = new(5, Sylvan, Boy, Almond, Calm, 0.55f, 7, Birch, Pine, Shaven, Hairdo.Short, Hat.None, Monk, Saffron, Crimson, Thing.Bell) { Sky = JadeDark, Weather = Weather.Leaves },
        [25] = new(2, Wolf, Man, Narrow, Stern, -0.6f, -3, Bronze, Black, Wild, Hairdo.Mane, Hat.None, Leather, Earth, Wood, Thing.Sabre, Beard.Stubble, Marks.Scar),
        [26] = new(5, Sylvan, Lady, Keen, Calm, -0.65f, 6, Birch, Lilac, Combed, Hairdo.Short, Hat.Hood, Cloak, Snow, Gilt, Thing.MoonStaff) { Sky = Plum, Weather = Weather.Snow },
        [27] = new(4, Human, Youth, Narrow, Stern, 0.6f, -3, Fair, Black, Swept, Hairdo.Short, Hat.Helmet, Armour, Indigo, Snow, Thing.Sword, Marks: Marks.Patch) { Across = true, Weather = Weather.Snow },
        [28] = new(2, Hare, Amazon, Round, Bold, -0.9f, 7, Bronze, Brown, Swept, Hairdo.Tail, Hat.Band, Cloak, Indigo, Saffron, Thing.Letter),
        [29] = new(3, Human, Warhorse, Drooping, Grave, 0.7f, 8, Tan, Grey, Combed, Hairdo.Topknot, Hat.Band, Cloak, Earth, Snow, Thing.Bundle, Beard.Moustache),
        [30] = new(5, Sylvan, Youth, Almond, Proud, -0.7f, -3, Fair, Pine, Parted, Hairdo.Topknot, Hat.Antlers, Court, JadeDark, Snow, Thing.Brush) { Sky = Indigo, Weather = Weather.Leaves, Also = Thing.Book },
        [31] = new(5, Human, Lady, Almond, Kind, 0.6f, 8, Warm, Brown, Swept, Hairdo.Loops, Hat.Flowers, Gown, Rose, JadeLight, Thing.Blossom) { Sky = JadeDark, Weather = Weather.Petals },
        [32] = new(4, Human, Amazon, Almond, Bold, 0.7f, -6, Fair, Black, Parted, Hairdo.Tail, Hat.Winged, Armour, Crimson, Crimson, Thing.Bow) { Weather = Weather.Petals },
        [33] = new(4, Sylvan, Man, Narrow, Calm, -0.9f, 9, Tan, Frost, Wild, Hairdo.Topknot, Hat.Band, Apron, Water, Azure, Thing.Chisel, Beard.Goatee),
        [34] = new(3, Fox, Lady, Keen, Sly, 0.8f, 7, Ashen, Black, Swept, Hairdo.Tail, Hat.None, Leather, Night, Plum, Thing.Dagger, Marks: Marks.Mask) { Across = true },
        [35] = new(4, Sylvan, Elder, Almond, Dreamy, 0.9f, -9, Bronze, White, Combed, Hairdo.Short, Hat.Wrap, Cloak, Indigo, Snow, Thing.Sphere, Beard.Flowing),
        [36] = new(3, Human, Stout, Shut, Laughing, -0.4f, -7, Warm, Black, Combed, Hairdo.Topknot, Hat.None, Armour, JadeDark, Snow, Thing.Ladle, Beard.Moustache),
        [37] = new(2, Bear, Girl, Drooping, Kind, -0.3f, 12, Warm, Brown, Swept, Hairdo.Bob, Hat.None, Furs, Grass, Rose, Thing.Horseshoe),
        [38] = new(2, Human, Elder, Small, Kind, 0.6f, 6, Bronze, White, Combed, Hairdo.Short, Hat.Fur, Robe, Night, Earth, Thing.Lantern, Beard.Moustache),
        [39] = new(3, Sylvan, Lady, Narrow, Proud, 0.5f, -4, Sage, Pine, Combed, Hairdo.Coiled, Hat.None, Robe, Plum, Snow, Thing.Book, Marks: Marks.Spectacles),
        [40] = new(2, Sylvan, Lean, Shut, Laughing, -0.7f, -11, Birch, Auburn, Parted, Hairdo.Bob, Hat.Scholar, Robe, EarthLight, Wood, Thing.Flute, Beard.Goatee) { Across = true },
        [41] = new(5, Human, Lady, Drooping, Calm, -0.7f, 10, Fair, Black, Parted, Hairdo.Long, Hat.Flowers, Gown, Lilac, Snow, Thing.Lute) { Sky = IndigoDark, Weather = Weather.Petals },
        [42] = new(2, Ram, Youth, Almond, Proud, 0.5f, -7, Tan, Ginger, Wild, Hairdo.Short, Hat.None, Apron, Parchment, Jade, Thing.Keys),
        [43] = new(3, Bear, Stout, Small, Laughing, 0.5f, -5, Bronze, Brown, Wild, Hairdo.Mane, Hat.None, Furs, Wood, Saffron, Thing.Jar, Beard.Bushy, Marks.Scar),
        [44] = new(4, Sylvan, Lady, Shut, Calm, -0.9f, -9, Umber, White, Swept, Hairdo.Braids, Hat.Antlers, Cloak, Water, Parchment, Thing.Staff) { Weather = Weather.Snow },
        [45] = new(3, Human, Stout, Round, Merry, 0.7f, 5, Fair, Brown, Combed, Hairdo.Short, Hat.Helmet, Armour, Saffron, Jade, Thing.Bun, Beard.Goatee),
        [46] = new(3, Fox, Lady, Almond, Bold, -0.8f, -6, Fair, Ginger, Parted, Hairdo.Tail, Hat.None, Robe, Indigo, Snow, Thing.Brush),
        [47] = new(3, Human, Warhorse, Small, Sly, -0.6f, -4, Warm, White, Shaven, Hairdo.Short, Hat.None, Leather, VermilionDark, Earth, Thing.Pipe, Beard.Bushy),
        [48] = new(5, Human, Warhorse, Keen, Fierce, 0.6f, 3, Tan, White, Combed, Hairdo.Mane, Hat.Winged, Armour, JadeDark, Crimson, Thing.Glaive, Beard.Flowing) { Sky = Night },
        [49] = new(3, Sylvan, Lean, Narrow, Watchful, 0.8f, 10, Birch, Lilac, Combed, Hairdo.Topknot, Hat.None, Robe, JadeDark, Straw, Thing.Drum, Beard.Moustache),
        [50] = new(5, Human, Lady, Keen, Proud, 0.65f, -6, Fair, Black, Parted, Hairdo.Coiled, Hat.Phoenix, Court, Crimson, Indigo, Thing.Fan) { Sky = Indigo },
        [51] = new(2, Sylvan, Boy, Round, Merry, -0.4f, 9, Sage, Moss, Shaven, Hairdo.Short, Hat.None, Robe, Grey, Parchment, Thing.Broom, Marks: Marks.Freckles),
        [52] = new(2, Wolf, Girl, Keen, Proud, 0.7f, -5, Fair, White, Bangs, Hairdo.Bob, Hat.Band, Robe, Wood, Vermilion, Thing.Sword) { Across = true },
        [53] = new(4, Sylvan, Brute, Drooping, Kind, -0.5f, 6, Bronze, Moss, Wild, Hairdo.Mane, Hat.Antlers, Cloak, Parchment, GrassLight, Thing.Seedling, Beard.Bushy) { Weather = Weather.Leaves },
        [54] = new(3, Human, Man, Drooping, Watchful, -0.9f, -3, Umber, Black, Combed, Hairdo.Topknot, Hat.Coronet, Armour, Indigo, IndigoLight, Thing.Flag, Beard.Long),
        [55] = new(3, Bull, Amazon, Round, Cheeky, 0.6f, -9, Tan, Flax, Wild, Hairdo.Braids, Hat.None, Leather, Snow, Water, Thing.Lasso),
        [56] = new(5, Tiger, Brute, Keen, Bold, -0.7f, -4, Tan, Ginger, Wild, Hairdo.Mane, Hat.None, Furs, Night, Crimson, Thing.Axe, Beard.Bushy) { Sky = Water, Weather = Weather.Snow },
        [57] = new(4, Human, Granny, Small, Bold, 0.5f, -5, Warm, White, Parted, Hairdo.Coiled, Hat.None, Armour, Plum, Saffron, Thing.Spear),
        [58] = new(4, Sylvan, Stout, Shut, Kind, 0.5f, 10, Birch, Pine, Combed, Hairdo.Short, Hat.Official, Robe, Vermilion, Snow, Thing.Cat, Beard.Goatee) { Weather = Weather.Petals },
        [59] = new(5, Human, Boy, Round, Kind, -0.5f, 6, Fair, Black, Swept, Hairdo.Topknot, Hat.Coronet, Court, Saffron, Crimson, Thing.Seal) { Sky = VermilionDark, Weather = Weather.Leaves },
        [60] = new(3, Fox, Boy, Round, Merry, -0.7f, -8, Warm, Flax, Wild, Hairdo.Short, Hat.Band, Apron, Jade, Wood, Thing.ToyBird, Marks: Marks.Spectacles),

        // The faceless guest, the envoy, the wandering master, and a face that the game names itself.
        [81] = Faceless(5),
        [82] = new(5, Human, Lean, Narrow, Sly, 0.7f, 8, Fair, Black, Combed, Hairdo.Short, Hat.Official, Court, Plum, Night, Thing.Scroll, Beard.Long) { Sky = Plum },
        [83] = new(3, Human, Warhorse, Keen, Bold, -0.6f, -6, Bronze, Grey, Combed, Hairdo.Short, Hat.Straw, Leather, Earth, Vermilion, Thing.Spear, Beard.Moustache),
        [95] = new(4, Human, Amazon, Almond, Calm, 0.5f, 4, Tan, Brown, Swept, Hairdo.Long, Hat.Fur, Furs, Indigo, Saffron, Thing.Gourd),

        // The lords of the challenge map. The first sits in the capital, the second in the great cities, the last in the towns: each picture
        // stands for many lords, men and women, so all three wear the mask of war.
        [2001] = new(5, Human, Youth, Shut, Stern, -0.45f, -2, Black, Black, Combed, Hairdo.Long, Hat.Winged, Armour, Night, Crimson, Thing.Glaive, Marks: Marks.WarMask),
        [2002] = new(4, Human, Youth, Shut, Stern, 0.5f, 3, Black, Black, Combed, Hairdo.Tail, Hat.Helmet, Armour, Indigo, Saffron, Thing.Flag, Marks: Marks.WarMask),
        [2003] = new(4, Sylvan, Amazon, Keen, Stern, 0.8f, 4, Sage, Auburn, Swept, Hairdo.Long, Hat.Antlers, Leather, JadeDark, Saffron, Thing.Bow),
        [2004] = new(4, Bear, Brute, Small, Fierce, -0.5f, 3, Umber, Black, Wild, Hairdo.Mane, Hat.None, Armour, Wood, Saffron, Thing.Hammer, Beard.Bushy),
        [2005] = new(4, Human, Elder, Narrow, Sly, 0.7f, 6, Ashen, White, Combed, Hairdo.Short, Hat.Hood, Cloak, Plum, Gilt, Thing.MoonStaff, Beard.Long),
        [2006] = new(5, Fox, Lady, Keen, Sly, -0.7f, 8, Fair, White, Parted, Hairdo.Long, Hat.None, Gown, Crimson, Night, Thing.Fan),
        [2007] = new(5, Bull, Brute, Keen, Fierce, 0.6f, -4, Ashen, Auburn, Wild, Hairdo.Mane, Hat.None, Armour, Night, Plum, Thing.Axe, Beard.Bushy),
        [2008] = new(3, Human, Youth, Shut, Stern, -0.5f, -4, Black, Black, Combed, Hairdo.Short, Hat.Hood, Cloak, Wood, Vermilion, Thing.Sabre, Marks: Marks.WarMask),
    };
}
