/*
 * Checks that paths which the game asks for are listed in the manifest of the built bundles. Each
 * line of test data is a pattern; Expand turns it into all the paths it stands for, with Values
 * spelling out the number ranges, and each path is then looked up in lower case. The bundles must
 * have been built before, since the manifest is read from their folder. Only the manifest is
 * consulted, not the bundle to which it points.
 */
using System.IO.Compression;
using Marrowgate.Engine;

namespace Marrowgate.Art.Tests;

/// <summary>What the game's code asks for by paths of its own. A number in braces runs: {1-5} or {1,5,9}.</summary>
public class PathTests
{
    /// <summary>
    /// Read once and shared by all the patterns. When the bundles are missing, the Lazy keeps the
    /// exception, and every pattern fails with it.
    /// </summary>
    static readonly Lazy<AssetManifest> Manifest = new(() =>
    {
        using var zip = ZipFile.OpenRead(Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../assets/bundles", AssetManifest.BundleName)));
        using var stream = zip.GetEntry(AssetManifest.EntryName)!.Open();
        return AssetManifest.Read(stream);
    });

    /// <summary>
    /// Pass false for ranges where a hyphen belongs to the name. In WorldSpace/{1-1,1-2,2,3} the
    /// part 1-2 is one picture; read as a range it would ask for 1 and 2 instead, and 1-2 itself
    /// would go unchecked.
    /// </summary>
    [Theory]
    // start
    [InlineData("LogoAndIcon/{1-5}")]
    [InlineData("LoginPanel/{1-4}")]
    [InlineData("Audio/Login")]
    [InlineData("Audio/BGM{1-2}")]
    [InlineData("Audio/SoundEffect/{tap,startfight,EAX1,EAX2,getwood,getiron,getstone,getgold,getrubin,getres,getprop,useprop,openbook,openpack,mailtip,playermailtip,pub}")]
    [InlineData("Audio/SoundEffect/{addspeed,addsoldier,startsoldier,skillup,recycle,stage,lockhero,getonehero,getonehero_,getfivehero,getfivehero_,builddown,building,unlockskill,heroadvance}")]
    // things
    [InlineData("Prop/m_{1001-1016}")]
    [InlineData("Prop_/32_32/m_{1010,1019,1026,1033,1040,1410,1411}")]
    [InlineData("Prop_/60_60/m_{1019,1026,1033,1040}")]
    [InlineData("Prop_/other/cure")]
    [InlineData("Prop/m_{6000-6011}")]
    [InlineData("UIBox/{1-6}")]
    [InlineData("SkillImg/{1-4}")]
    [InlineData("TechPanel/{1011,1071,1131,2031,4012,5011,6062,7081}")]
    [InlineData("Star/{star,star1}")]
    [InlineData("TaskPanel/{on1,on5,off1,off5}")]
    [InlineData("VIPPanel/Gold_{on,off}")]
    [InlineData("Shop_MoneyPanel/SJ_{1-6}")]
    [InlineData("Shop_MoneyPanel/CZJJ_{1-9}")]
    // heroes and soldiers
    [InlineData("Hero/Img/{1-60}")]
    [InlineData("Hero/Img/{2001-2008}")]
    [InlineData("Hero/HeroImg/Card_1/{1-60,81-83}")]
    [InlineData("Hero/HeroImg/Card_2/{1-60,81-83}")]
    [InlineData("Hero/ArmyHead/{0-60}")]
    [InlineData("Hero/ArmyHead_Min/{0-60}")]
    [InlineData("Hero/HeadImg_Min/{0-60}")]
    [InlineData("Hero/HeadImg/{1-60}")]
    [InlineData("Hero/HeroType/{1-3}")]
    [InlineData("Hero/Anyone/{3-5}")]
    [InlineData("Soldier/NewImg/{1_1,2_3,3_5,4_1,6_5}")]
    [InlineData("Soldier/Img/{1_1,4_5}")]
    [InlineData("Soldier/SoldierImg/{1_1,4_5}")]
    [InlineData("Soldier/LIcon/{1_T1,4_T5}")]
    [InlineData("soldier_{1,2,3,4}_T{1-5}")]
    // city
    [InlineData("CityPanel/{1-2}")]
    [InlineData("CityPanel/FunIcon/{1-6}")]
    [InlineData("CityPanel/BuildImg/Layout/{1-23}")]
    [InlineData("CityPanel/BuildImg/Layout/{103,104,106,108,109,1002,1011}")]
    [InlineData("CityPanel/BuildImg/Icon/{1-23}")]
    [InlineData("CityPanel/BuildImg/Icon/2_1")]
    [InlineData("CityPanel/BuildImg/BuildIcon/{1,11,13-23,20_,104}")]
    [InlineData("CityPanel/BuildImg/Skin/{0-5}")]
    [InlineData("CityPanel/CityWall/Skin{0-1}/{1,2,3-2,4-1,4-2,5,6-1,8-1,8-2}", false)]
    [InlineData("City/{1-23}_{1-3}")]
    // maps
    [InlineData("StateIcon/{1-6}")]
    [InlineData("NewFieldBuild/FieldBuildItem/{1,1002,foods,woods,stones,irons,barbarnBig,barbarnSmall,bx,Tower}")]
    [InlineData("FieldBuilds/UI_1/{foods,woods,stones,irons}")]
    [InlineData("FieldBuilds/UI_2/{bigCity,smallCity,ChickPoint}")]
    [InlineData("FBIcon/{1-3}")]
    [InlineData("CityFight/Data/{21,AttackBtn}")]
    [InlineData("LandGround/{ydlj1,ydlj2,ydlj3,ydlj4,ydlj5,NewWayT2d}")]
    [InlineData("WorldSpace/{1-1,1-2,2,3}", false)]
    [InlineData("{jian,kill,FightEffect,GreenEffect,RedEffect,Down,Up,Box,Role,PANJUN,win,fail,NPC_4,porter,lady,mache,yunshu,zhengshou,zanaixin}")]
    // single screens
    [InlineData("FunctionTipPanel/a_{1-18}")]
    [InlineData("ArtWord/{0-9}")]
    [InlineData("ArtWord/_{0-9}")]
    [InlineData("ArtWord/{-,add,x,_-,_add,_x}", false)]
    [InlineData("GetPropPanel/{1-5}")]
    [InlineData("PubPool/{1-3}_{1-5}")]
    [InlineData("PubPool/{1-3}")]
    [InlineData("MailPanel/{r_win,r_failed,message,atk,def}")]
    [InlineData("RankImg/{0-3}")]
    [InlineData("OAPanel/{1-3}")]
    [InlineData("Emoji/{100001-100002}")]
    [InlineData("InvestigationPanel/{1-5}")]
    [InlineData("UnionPanel/{X2,X5,X10}")]
    [InlineData("UnionPanel/UnionSignIcon/Body/{1-24}")]
    [InlineData("UnionPanel/UnionMeb/{4-9}")]
    [InlineData("UnionPanel/UnionMeb/_{4-9}")]
    [InlineData("UnionPanel/UnionMeb/GreenPoint{1-2}")]
    [InlineData("UnionPanel/UnionShopPanel/{LightDollerIcon,LightUnionDollerIcon}")]
    [InlineData("UnionPanel/SiencePanel/HighLightSience")]
    [InlineData("ExpeditionPanel/{0-1}")]
    public void EveryFixedPathLeadsSomewhere(string pattern, bool ranges = true) =>
        Assert.All(Expand(pattern, ranges), path => Assert.Contains(path.ToLowerInvariant(), Manifest.Value.Places.Keys));

    /// <summary>
    /// Replaces the first pair of braces and leaves the rest of the pattern to a call of its own,
    /// so several pairs multiply: PubPool/{1-3}_{1-5} gives 15 paths. Each brace needs its closing
    /// one, and pairs cannot lie within each other.
    /// </summary>
    static IEnumerable<string> Expand(string pattern, bool ranges)
    {
        var open = pattern.IndexOf('{');
        if (open < 0)
            return [pattern];
        var close = pattern.IndexOf('}', open);
        // Without ranges, parts stay whole only in braces that start a path segment. In
        // CityWall/Skin{0-1}/{1,2,3-2} the first pair follows a letter and still runs from 0 to 1,
        // while 3-2 after the slash is kept as a name.
        return from part in pattern[(open + 1)..close].Split(',')
               from value in ranges || open > 0 && pattern[open - 1] != '/' ? Values(part) : [part]
               from rest in Expand(pattern[(close + 1)..], ranges)
               select pattern[..open] + value + rest;
    }

    /// <summary>
    /// Both ends count: 13-23 gives 11 numbers. The lower one must come first, as 3-2 would give
    /// none and 4-1 would throw. Leading zeros are lost, and a part that is not two numbers around
    /// one hyphen, such as 20_ or tap, comes back as it is.
    /// </summary>
    static IEnumerable<string> Values(string part) =>
        part.Split('-') is [var first, var last] && int.TryParse(first, out var from) && int.TryParse(last, out var to) ? Enumerable.Range(from, to - from + 1).Select(n => $"{n}") : [part];
}
