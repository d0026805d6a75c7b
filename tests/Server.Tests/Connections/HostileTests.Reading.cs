using Microsoft.Data.Sqlite;

namespace Marrowgate.Server.Tests;

// Requests that only read aren't followed by a comparison with the store.
public sealed partial class HostileTests
{
    const int EveryThird = 3;

    /// <summary>Now and then hours have passed, and she asks about the victim, who is away and has much to be settled.</summary>
    [Theory]
    [InlineData(Scene.City), InlineData(Scene.Siege)]
    public void What_only_reads_leaves_nothing_unsaved(Scene scene)
    {
        Assert.Empty(ReadingRequests.Names.Except(Game.Requests.Names));
        Game.Do(_ => Arrive(scene));
        foreach (var name in ReadingRequests.Names)
        {
            for (var tries = 0; tries < Rows / 4; tries++)
            {
                int[] start = [];
                if (tries % EveryThird == 1)
                {
                    Game.Clock.Skip(TimeSpan.FromMinutes(luck.Next(600)));
                    start = [(int)victim.Id, 0];
                }
                Game.Receive(mallory.Session!, Request(name, [.. start, .. Row()]));
                foreach (var lord in new[] { mallory, victim })
                    if (Json(lord) is var now && Stored(lord.Id) is var before && now != before)
                        Find($"leaves {lord.Name} unsaved", Difference(before, now));
            }
        }
        AssertNothingFound();
    }

    string Stored(ulong lord)
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(folder, Store.FileName)};Pooling=False");
        database.Open();
        using var command = new SqliteCommand($"SELECT json FROM documents WHERE kind = '{Player.Kind}' AND id = {lord}", database);
        return (string)command.ExecuteScalar()!;
    }
}
