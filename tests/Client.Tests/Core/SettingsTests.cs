/*
 * Checks that changes to the settings reach the disk without harm to what is stored there. Opening
 * the same folder again stands for the next start of the game.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class SettingsTests : ClientRun
{
    string Stored => Path.Combine(folder, "settings.json");

    [Fact]
    public void What_another_open_game_has_stored_stays()
    {
        Settings.Set("volume", 1);
        Settings.Save();
        // Writes the file as a second running game would, behind the back of this one.
        File.WriteAllText(Stored, """{"volume":"1","Account":"guest7"}""");
        Settings.Set("volume", 2);
        Settings.Open(folder);
        Assert.Equal(("guest7", 2), (Settings.Get("Account", ""), Settings.Get("volume", 0)));
    }

    [Fact]
    public void What_was_deleted_does_not_come_back()
    {
        Settings.Set("Account", "guest7");
        Settings.Save();
        Settings.Delete("Account");
        Settings.Open(folder);
        Assert.False(Settings.Has("Account"));
    }

    [Fact]
    public void What_a_full_disk_refused_is_stored_with_the_next_change()
    {
        Provokes("can't be written");
        // A folder in the place of the temporary file makes the write fail, much as a full disk
        // would.
        Directory.CreateDirectory(Stored + ".new");
        Settings.Set("Account", "guest7");
        Settings.Save();
        Directory.Delete(Stored + ".new");
        Settings.Set("volume", 2);
        Settings.Open(folder);
        Assert.Equal("guest7", Settings.Get("Account", ""));
    }
}
