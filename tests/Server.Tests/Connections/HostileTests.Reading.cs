using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Marrowgate.Server.Tests;

// Requests that only read aren't followed by a comparison with the store.
public sealed partial class HostileTests
{
    const int EveryThird = 3;

    /// <summary>
    /// Now and then hours have passed, and she asks about the victim, an ally who is away and has much to be settled. At other times all
    /// is marked that can be, so that looking puts it out.
    /// </summary>
    [Theory]
    [InlineData(Scene.City), InlineData(Scene.Siege)]
    public void What_only_reads_leaves_nothing_unsaved(Scene scene)
    {
        Assert.Empty(ReadingRequests.Names.Except(Game.Requests.Names));
        Game.Do(game =>
        {
            Arrive(scene);
            game.Unions.Dissolve(game.Unions.Of(victim)!);
            game.Unions.Admit(game.Unions.Of(mallory)!, victim);
        });
        foreach (var name in ReadingRequests.Names)
        {
            for (var tries = 0; tries < Rows / 4; tries++)
            {
                int[] start = [];
                if (tries % EveryThird == 1)
                {
                    Game.Clock.Skip(TimeSpan.FromMinutes(luck.Next(600)));
                    Game.Do(LeaveMuchToSettle);
                    start = [(int)victim.Id, 0];
                }
                if (tries % EveryThird == 2)
                    Game.Do(_ => MarkAll());
                Game.Receive(mallory.Session!, Request(name, [.. start, .. Row()]));
                foreach (var lord in new[] { mallory, victim })
                    if (Json(lord) is var now && Stored(lord.Id) is var before && now != before)
                        Find($"leaves {lord.Name} unsaved", Difference(before, now));
            }
        }
        AssertNothingFound();
    }

    /// <summary>For the victim alone, even if the world has just reached and settled him.</summary>
    void LeaveMuchToSettle(Game game)
    {
        game.SettleWorld();
        victim.ProducedAt -= TimeSpan.FromHours(1);
    }

    /// <summary>Her own marks, and those of whatever she has several of.</summary>
    void MarkAll()
    {
        static IEnumerable<PropertyInfo> MembersOf(object owner) => owner.GetType().GetProperties().Where(member => member.SetMethod?.IsPublic == true);
        var all = MembersOf(mallory).Select(member => member.GetValue(mallory)).OfType<IEnumerable<object>>().SelectMany(list => list).Append(mallory).ToList();
        foreach (var owner in all)
            foreach (var mark in MembersOf(owner).Where(member => member.PropertyType == typeof(bool)))
                mark.SetValue(owner, true);
    }

    string Stored(ulong lord)
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(folder, Store.FileName)};Pooling=False");
        database.Open();
        using var command = new SqliteCommand($"SELECT json FROM documents WHERE kind = '{Player.Kind}' AND id = {lord}", database);
        return (string)command.ExecuteScalar()!;
    }
}
