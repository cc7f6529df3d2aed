using Microsoft.Data.Sqlite;
using Tarnel.Engine;
using Tarnel.Engine.Preferences;

namespace Tarnel.Server;

/// <summary>Checks the database before it is opened, and keeps its last good copy.</summary>
static class DatabaseCopy
{
    private const int Busy = 5, Corrupt = 11, NotADatabase = 26;

    /// <inheritdoc cref="GoodCopy.Mend"/>
    public static Mended? Mend(string path) => GoodCopy.Mend(path, file => IsSound(file, path), "-wal", "-shm");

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

        // The good copy is as old as the game's start. What was done since stands in the journal.
        object? ReadHeld()
        {
            var folder = Directory.CreateTempSubdirectory("tarnel-");
            try
            {
                var copy = Path.Combine(folder.FullName, Database.FileName);
                // The journal first: what moves into the file meanwhile is then in both.
                if (File.Exists(path + "-wal")) File.Copy(path + "-wal", copy + "-wal");
                File.Copy(path, copy);
                return IsSound(copy, path) ? Read(copy) : null;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
            {
                return null;
            }
            finally
            {
                folder.Delete(recursive: true);
            }
        }

        object? Read(string file)
        {
            using var database = Database.Connect(file, SqliteOpenMode.ReadOnly);
            database.Open();
            return Ask(database, sql, parameter);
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
