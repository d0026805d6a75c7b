/*
 * Guards the stored format from three sides. An old save in SQL is loaded by a real server, the
 * members reachable from the saved types are compared with a list kept beside the sources, and a
 * small class is taken through upgrade steps. The list is the only thing written back to the
 * source folder, and only when members were added and none were lost.
 */
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json.Serialization.Metadata;

namespace Marrowgate.Server.Tests;

/// <summary>A save loads in every later version.</summary>
public class SaveFormatTests : ServerTests
{
    /// <summary>
    /// The compiler fills in the path of this source file, so the data files are read and changed
    /// in the source tree and not in the build's output.
    /// </summary>
    static string Saved(string name, [CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, name);

    /// <summary>That file never changes: when it no longer loads, an upgrade step is missing.</summary>
    [Fact]
    public void A_save_of_the_first_version_is_entered()
    {
        // The server has to let go of its files before they are deleted, and the script then
        // builds the database from nothing.
        server.Dispose();
        Array.ForEach(Directory.GetFiles(folder), File.Delete);
        Sql(File.ReadAllText(Saved("version-1.sql")));
        server = Start();
        Assert.True(server.Game.UnreadableLords.Count == 0, string.Join('\n', faults.Lines));

        var (account, ticket) = LogIn("gatekeeper", "open-sesame");
        using var game = ToGame();
        game.Send("CSRoleLogin", (short)1, account, 100_004ul, "", ticket, "");
        game.Hear("SCLogic_OpenMainPanel");
        Assert.Equal((9999, 300, 1), (Player().Rubine, Player().Soldiers[0].SoldierCount, Player().Buildings.Count(building => building.Type == 1)));
    }

    /// <summary>Covers what is newer than the save above, or empty in it. The test keeps the list itself.</summary>
    [Fact]
    public void No_member_of_the_save_is_lost()
    {
        var path = Saved("members.txt");
        var listed = File.ReadAllLines(path);
        string[] members =
        [
            .. Members(Account.Kind, typeof(Account)), .. Members(Server.Player.Kind, typeof(Player)), .. Members(World.Kind, typeof(World)),
            .. server.Game.Creators.Select(feature => $"lord.Parts has {feature.GetType().Name}"),
        ];
        // Checked before anything is written: a renamed member is both lost and added, and must
        // not slip into the list as merely new.
        if (listed.Except(members).ToList() is [_, ..] lost)
        {
            Assert.Fail($"Saves hold what the code no longer has:\n{string.Join('\n', lost)}\nBring it back, or add a step to "
                + $"SaveFormat.Upgrades (needless for what has never left your branch) and delete these lines from {path}.");
        }
        if (members.Except(listed).ToList() is [_, ..] added)
        {
            File.WriteAllLines(path, members.Order(StringComparer.Ordinal));
            Assert.Fail($"New in the save:\n{string.Join('\n', added)}\nThey have just been added to {path}: commit it, and this test passes.");
        }
    }

    /// <summary>Enums are stored as numbers, so what each number means belongs to the format.</summary>
    static IEnumerable<string> Members(string path, Type type, params Type[] around)
    {
        // Walks the types as the serializer sees them and gives one line per leaf, with a dot
        // before a member and [] after a collection.
        type = Nullable.GetUnderlyingType(type) ?? type;
        var info = SaveFormat.Json.GetTypeInfo(type);
        if (type.IsEnum)
            return Enum.GetNames(type).Select(name => $"{path} {Enum.Parse(type, name):D} is {name}");
        // A type that already surrounds itself ends the walk, which would otherwise not return.
        // Enums have to be handled above, since the serializer reports no inner structure for them
        // either.
        if (info.Kind == JsonTypeInfoKind.None || around.Contains(type))
            return [path];
        return info.Kind == JsonTypeInfoKind.Object
            ? info.Properties.SelectMany(member => Members($"{path}.{member.Name}", member.PropertyType, [.. around, type]))
            : Members(path + "[]", info.ElementType!, around);
    }

    sealed class Purse
    {
        public int Rubies { get; set; }
        /// <summary>
        /// Has no setter, so the theory below also shows that a list of this kind is filled on
        /// reading. Worth, which is computed, must not appear in the written text.
        /// </summary>
        public List<int> Keys { get; } = [];
        public int Worth => Rubies * 10;
    }

    [Theory]
    [InlineData(1, """{"Rubine":7,"Keys":[3]}""")]
    [InlineData(2, """{"Gems":7,"Keys":[3]}""")]
    [InlineData(3, """{"Rubies":7,"Keys":[3]}""")]
    public void A_document_takes_the_steps_from_its_version_on_and_keeps_what_holds_a_value(int version, string json)
    {
        // Two steps make the current version 3: a document of version 1 takes both, one of version
        // 2 only the second, and one of version 3 none.
        static Upgrade Rename(string from, string to) => (_, document) =>
        {
            document.Remove(from, out var value);
            document[to] = value;
        };
        var purse = SaveFormat.Read<Purse>(new("purse", 1, 1, "", version, Encoding.UTF8.GetBytes(json)), [Rename("Rubine", "Gems"), Rename("Gems", "Rubies")]);
        Assert.Equal("""{"Rubies":7,"Keys":[3]}""", Encoding.UTF8.GetString(SaveFormat.Write(purse, "purse", 1, 1, "").Json));
    }
}
