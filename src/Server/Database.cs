using Microsoft.Data.Sqlite;
using Tarnel.Engine.Preferences;

namespace Tarnel.Server;

/// <summary>The server's one file. Its lock is held for a whole operation: what a player does happens at once or not
/// at all, and operations of players on each other can't interleave.</summary>
public sealed class Database : IDisposable
{
    public const string FileName = "server.db";

    private const int Busy = 5, ReadOnly = 8, InputOutput = 10, Full = 13, CannotOpen = 14;

    private readonly string _path;
    private readonly SqliteConnection _connection;

    public Database(string path)
    {
        (_path, _connection) = (path, Connect(path));
        try
        {
            RestoredFrom = Open(triesLeft: 2);
            DatabaseCopy.Renew(path, _connection);
        }
        catch (SqliteException e)
        {
            _connection.Dispose();
            var cause = e.SqliteErrorCode == Busy ? "another running game uses it" : e.Message;
            throw new IOException($"{path} can't be opened: {cause}", e);
        }
    }

    /// <summary>Where the file was damaged or gone: what has taken its place.</summary>
    public Mended? RestoredFrom { get; }

    internal static SqliteConnection Connect(string path, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate) => new(
        new SqliteConnectionStringBuilder { DataSource = path, Mode = mode, Pooling = false, DefaultTimeout = 1 }
            .ToString());

    /// <summary>SQLite waits for files that another program holds, but for little more than a second.</summary>
    private Mended? Open(int triesLeft)
    {
        try
        {
            var mended = DatabaseCopy.Mend(_path);
            Open();
            return mended;
        }
        catch (SqliteException e)
            when (triesLeft > 0 && e.SqliteErrorCode is ReadOnly or InputOutput or CannotOpen)
        {
            _connection.Close();
            return Open(triesLeft - 1);
        }
    }

    private void Open()
    {
        _connection.Open();
        // Players are kept in memory, so nobody else may write.
        Run("PRAGMA locking_mode = EXCLUSIVE");
        // On its way to that mode, a new file needs a journal, which another program could hold if it were a file.
        if (Row("PRAGMA journal_mode") is not ["wal"]) Run("PRAGMA journal_mode = MEMORY");
        Run("PRAGMA journal_mode = WAL");
        // An answered operation survives a loss of power.
        Run("PRAGMA synchronous = FULL");
        Run(
            """
            CREATE TABLE IF NOT EXISTS account (
              platform_id INTEGER PRIMARY KEY, app_id TEXT NOT NULL, public_key TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS device (
              app_id TEXT NOT NULL, public_key TEXT NOT NULL, platform_id INTEGER NOT NULL, model TEXT NOT NULL,
              active_at INTEGER NOT NULL, PRIMARY KEY (app_id, public_key));
            CREATE TABLE IF NOT EXISTS login (
              app_id TEXT NOT NULL, kind INTEGER NOT NULL, name TEXT NOT NULL, platform_id INTEGER NOT NULL,
              password BLOB, failures INTEGER NOT NULL DEFAULT 0, failed_at INTEGER NOT NULL DEFAULT 0,
              PRIMARY KEY (app_id, kind, name), UNIQUE (platform_id, kind));
            CREATE TABLE IF NOT EXISTS player (
              user_id INTEGER PRIMARY KEY AUTOINCREMENT, platform_id INTEGER NOT NULL UNIQUE, document BLOB NOT NULL);
            CREATE TABLE IF NOT EXISTS stand_in (user_id INTEGER PRIMARY KEY, document BLOB NOT NULL);
            CREATE TABLE IF NOT EXISTS answer (
              user_id INTEGER NOT NULL, message_id INTEGER NOT NULL, request BLOB NOT NULL, body BLOB NOT NULL,
              PRIMARY KEY (user_id, message_id)) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS sign_in (
              user_id INTEGER PRIMARY KEY, message_id INTEGER NOT NULL, signed_at INTEGER NOT NULL);
            INSERT INTO sqlite_sequence (name, seq)
              SELECT 'player', 100000000 WHERE NOT EXISTS (SELECT 1 FROM sqlite_sequence WHERE name = 'player');
            """);
    }

    public Lock Gate { get; } = new();

    public int Execute(string sql, params object[] values) => Save(() => Run(sql, values));

    /// <summary>The first row's columns, or null where there is no row.</summary>
    public object[]? Row(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        using var reader = command.ExecuteReader();
        if (!reader.Read()) return null;
        var row = new object[reader.FieldCount];
        reader.GetValues(row);
        return row;
    }

    /// <summary>All of it or, after an exception, nothing.</summary>
    public void Transact(Action work) => Save(() =>
    {
        using var transaction = _connection.BeginTransaction();
        work();
        transaction.Commit();
        return 0;
    });

    private static int Save(Func<int> work)
    {
        try
        {
            return work();
        }
        catch (SqliteException e) when (e.SqliteErrorCode is ReadOnly or InputOutput or Full)
        {
            // The player can do something about it, and then try again.
            throw new Refused(ErrorCode.CanNotSave, e.Message);
        }
    }

    private int Run(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        lock (Gate)
        {
            try
            {
                // Else a player who comes back to a damaged file would lose all of his last visit.
                if (_connection.State == System.Data.ConnectionState.Open) DatabaseCopy.Renew(_path, _connection);
            }
            catch (SqliteException)
            {
                // It can't even be checked: the older copy stays, and the next start tells what is wrong.
            }
            _connection.Dispose();
        }
    }

    SqliteCommand Command(string sql, object[] values)
    {
        var command = _connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i]);
        return command;
    }
}
