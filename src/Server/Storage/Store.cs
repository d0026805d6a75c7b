using Microsoft.Data.Sqlite;

namespace Marrowgate.Server;

/// <summary>A document as it is stored. Owner and name stand beside the JSON, so that they are known when it can't be read.</summary>
public sealed record Row(string Kind, ulong Id, ulong Owner, string Name, int Version, byte[] Json);

/// <summary>The server's memory: one SQLite file with JSON documents in rows. A commit is on the disk, whole or not at all.</summary>
public sealed class Store : IDisposable
{
    public const string FileName = "store.db", CopyName = "store.last-good.db";
    const int SqliteError = 1, SqliteBusy = 5, SqliteCorrupt = 11, SqliteNotADatabase = 26;

    readonly FileStream mine;
    readonly SqliteConnection database;

    /// <exception cref="StoreException">It can't be opened, and stays as it is.</exception>
    public Store(string folder)
    {
        Folder = Path.GetFullPath(folder);
        mine = Claim();
        database = new(new SqliteConnectionStringBuilder { DataSource = FilePath, Pooling = false, DefaultTimeout = 1 }.ToString());
        try
        {
            Open();
        }
        catch (Exception error)
        {
            Dispose();
            throw error as StoreException ?? Fault(error);
        }
    }

    public string Folder { get; }
    /// <summary>Where the copy from the last good start lies, if there is one.</summary>
    public string? Copy => File.Exists(CopyPath) ? CopyPath : null;

    string FilePath => Path.Combine(Folder, FileName);
    string CopyPath => Path.Combine(Folder, CopyName);

    public void Dispose()
    {
        database.Dispose();
        mine.Dispose();
    }

    // ---- the start ----

    /// <summary>Has SQLite's library loaded beside whatever else the start has to do.</summary>
    public static void LoadAhead() => Task.Run(() =>
    {
        using var nothing = new SqliteConnection("Data Source=:memory:");
        nothing.Open();
        using var command = nothing.CreateCommand();
        command.CommandText = "SELECT 1";
        command.ExecuteScalar();
    });

    /// <summary>Two servers in one folder would overwrite each other's players, so the second one is refused.</summary>
    FileStream Claim()
    {
        var path = Path.Combine(Folder, "in-use");
        try
        {
            Directory.CreateDirectory(Folder);
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (File.Exists(path) && IsLock(error))
        {
            throw new StoreException(StoreFault.InUse, $"Another server is using {Folder}.", cause: error);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw Fault(error);
        }
    }

    /// <summary>What Linux, macOS and Windows say of a file that is locked.</summary>
    static bool IsLock(IOException error) => (error.HResult & 0xFFFF) is 11 or 35 or 32;

    void Open()
    {
        // SQLite would take a lost or emptied file for a new one, and the next start would replace the copy with it.
        var isNew = new FileInfo(FilePath) is not { Exists: true, Length: > 0 };
        if (isNew && Copy != null)
            throw Damaged("it is missing or empty");
        MakePrivate(FilePath);
        database.Open();
        if (Ask("PRAGMA quick_check(1)") is string verdict and not "ok")
            throw Damaged(verdict);
        Ask("PRAGMA journal_mode = WAL");
        Ask("PRAGMA synchronous = FULL");
        if (Copy == null)
        {
            Ask("""
                CREATE TABLE IF NOT EXISTS documents (
                    kind TEXT NOT NULL, id INTEGER NOT NULL, owner INTEGER NOT NULL, name TEXT NOT NULL,
                    version INTEGER NOT NULL, json TEXT NOT NULL, PRIMARY KEY (kind, id))
                """);
        }
    }

    /// <summary>Makes the file if need be. SQLite gives its journals the rights of their database.</summary>
    static void MakePrivate(string path)
    {
        if (OperatingSystem.IsWindows())
            return;     // the user's data folder is theirs alone
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        new FileStream(path, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, UnixCreateMode = owner }).Dispose();
        File.SetUnixFileMode(path, owner);
    }

    public List<Row> ReadAll()
    {
        try
        {
            using var command = Command("SELECT kind, id, owner, name, version, CAST(json AS BLOB) FROM documents ORDER BY kind, id");
            using var found = command.ExecuteReader();
            var rows = new List<Row>();
            while (found.Read())
                rows.Add(new(found.GetString(0), (ulong)found.GetInt64(1), (ulong)found.GetInt64(2), found.GetString(3), found.GetInt32(4), (byte[])found[5]));
            return rows;
        }
        catch (SqliteException error)
        {
            throw Fault(error);
        }
    }

    /// <summary>Replaces the copy, as a whole. Only for a store of which everything could be read.</summary>
    public void KeepCopy()
    {
        var next = CopyPath + ".new";
        File.Delete(next);
        MakePrivate(next);
        using var command = Command("VACUUM INTO $path");
        command.Parameters.AddWithValue("$path", next);
        command.ExecuteNonQuery();
        using (var written = File.OpenWrite(next))
            written.Flush(flushToDisk: true);
        File.Move(next, CopyPath, overwrite: true);
    }

    public StoreException Damaged(string why, Exception? cause = null) =>
        new(StoreFault.Damaged, $"{FilePath} can't be read: {why.TrimEnd('.')}.", Copy, cause);

    StoreException Fault(Exception error) => (error as SqliteException)?.SqliteErrorCode switch
    {
        SqliteError or SqliteCorrupt or SqliteNotADatabase => Damaged(error.Message, error),
        SqliteBusy => new(StoreFault.InUse, $"Another program is using {FilePath}.", Copy, error),
        _ => new(StoreFault.Closed, $"{FilePath} can't be opened: {error.Message}", Copy, error),
    };

    // ---- writing ----

    public void Commit(IEnumerable<Row> rows)
    {
        using var transaction = database.BeginTransaction();
        foreach (var row in rows)
        {
            using var command = Command("""
                INSERT INTO documents VALUES ($kind, $id, $owner, $name, $version, CAST($json AS TEXT))
                ON CONFLICT DO UPDATE SET owner = excluded.owner, name = excluded.name, version = excluded.version, json = excluded.json
                """);
            command.Parameters.AddRange(new SqliteParameter[]
            {
                new("$kind", row.Kind), new("$id", (long)row.Id), new("$owner", (long)row.Owner),
                new("$name", row.Name), new("$version", row.Version), new("$json", row.Json),
            });
            command.ExecuteNonQuery();
        }
        transaction.Commit();
    }

    object? Ask(string sql)
    {
        using var command = Command(sql);
        return command.ExecuteScalar();
    }

    SqliteCommand Command(string sql)
    {
        var command = database.CreateCommand();
        command.CommandText = sql;
        return command;
    }
}
