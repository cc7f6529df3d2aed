using Microsoft.Data.Sqlite;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Preferences;

namespace Tarnel.Server;

/// <summary>Checks the database before it is opened, and keeps its last good copy.</summary>
static class DatabaseCopy
{
    private const string Journal = "-wal";
    private const int Busy = 5, Corrupt = 11, NotADatabase = 26;

    /// <inheritdoc cref="GoodCopy.Mend"/>
    public static Mended? Mend(string path) => GoodCopy.Mend(path, file => IsSound(file, path), Journal, "-shm");

    /// <summary>
    /// Takes a new copy, but never of a database that fails its check, or has no accounts and would save nobody. Where
    /// none can be taken, the older one stays.
    /// </summary>
    public static void Renew(string path, SqliteConnection database)
    {
        if (!Passes(database) || Ask(database, "SELECT count(*) FROM account") is 0L) return;
        try
        {
            GoodCopy.Renew(path, file =>
            {
                using var copy = Database.Connect(file);
                copy.Open();
                // Without a journal, which another program could hold: an unfinished copy is worth nothing anyway.
                Ask(copy, "PRAGMA locking_mode = EXCLUSIVE");
                Ask(copy, "PRAGMA journal_mode = MEMORY");
                database.BackupDatabase(copy);
                Ask(copy, "PRAGMA journal_mode = MEMORY");
            });
        }
        catch (Exception e) when (e is SqliteException or IOException)
        {
            Log.Warning($"{path} has no new copy: {e.Message}");
        }
    }

    /// <summary>
    /// The first value that a question finds, without changing the file. While a running game holds it, a copy of the
    /// moment answers; where it is damaged, its last good one.
    /// </summary>
    /// <exception cref="IOException">A running game holds it, and there is no copy yet.</exception>
    public static object? Read(string path, string sql, string parameter)
    {
        try
        {
            return Read(path);
        }
        catch (SqliteException e)
        {
            if (e.SqliteErrorCode == Busy && ReadHeld() is { } held) return held;
            if (File.Exists(GoodCopy.Of(path))) return Read(GoodCopy.Of(path));
            return e.SqliteErrorCode is Corrupt or NotADatabase ? null : throw new IOException(e.Message, e);
        }

        object? ReadHeld()
        {
            try
            {
                return Snapshot(path, ReadShared) is var (file, journal) ? ReadSnapshot(file, journal) : null;
            }
            catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{path} can't be copied while a game plays on it: {e.Message}");
                return null;
            }
        }

        object? ReadSnapshot(byte[] file, byte[] journal)
        {
            var folder = Directory.CreateTempSubdirectory("tarnel-");
            try
            {
                var copy = Path.Combine(folder.FullName, Database.FileName);
                File.WriteAllBytes(copy, file);
                File.WriteAllBytes(copy + Journal, journal);
                return IsSound(copy, path) ? Read(copy) : null;
            }
            finally
            {
                HeldFile.Try(() => folder.Delete(recursive: true));
            }
        }

        object? Read(string file)
        {
            using var database = Database.Connect(file, SqliteOpenMode.ReadOnly);
            database.Open();
            return Ask(database, sql, parameter);
        }
    }

    /// <summary>
    /// Both files as of one moment, though the game goes on writing. It adds to the journal, from where SQLite moves pages
    /// into the file at times. As long as the journal doesn't begin anew, with another head, all that has moved is also
    /// in it: so the file is read first.
    /// </summary>
    /// <param name="read">So many bytes of a file at most; none of one that is missing.</param>
    internal static (byte[] File, byte[] Journal)? Snapshot(string path, Func<string, int, byte[]> read)
    {
        const int Tries = 100, Head = 32;
        for (var i = 0; i < Tries; i++)
        {
            var head = read(path + Journal, Head);
            var (file, journal) = (read(path, int.MaxValue), read(path + Journal, int.MaxValue));
            if (head.AsSpan().SequenceEqual(read(path + Journal, Head))) return (file, journal);
        }
        return null;
    }

    /// <summary>Of a file that the game goes on writing, and may delete.</summary>
    internal static byte[] ReadShared(string file, int most)
    {
        try
        {
            using var stream = HeldFile.Try(() => new FileStream(
                file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0));
            var bytes = new byte[Math.Min(stream.Length, most)];
            return bytes[..stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false)];
        }
        catch (FileNotFoundException)
        {
            return [];
        }
    }

    private static bool IsSound(string file, string path)
    {
        try
        {
            using var database = Database.Connect(file);
            database.Open();
            // Else SQLite would put a file beside it, which another program could hold.
            Ask(database, "PRAGMA locking_mode = EXCLUSIVE");
            // To SQLite an emptied file is a new database.
            var isNew = Ask(database, "SELECT count(*) FROM sqlite_schema") is 0L;
            return isNew ? !File.Exists(GoodCopy.Of(path)) : Passes(database);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return false;
        }
    }

    private static bool Passes(SqliteConnection database) => Ask(database, "PRAGMA quick_check(1)") is "ok"
        && Ask(database, "SELECT count(*) FROM player WHERE NOT json_valid(CAST(document AS TEXT))") is 0L;

    private static object? Ask(SqliteConnection database, string sql, string? parameter = null)
    {
        using var command = database.CreateCommand();
        command.CommandText = sql;
        if (parameter is not null) command.Parameters.AddWithValue("$1", parameter);
        return command.ExecuteScalar();
    }
}
