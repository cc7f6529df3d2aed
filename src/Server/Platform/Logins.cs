using System.Security.Cryptography;

namespace Tarnel.Server.Platform;

/// <summary>A name by which another device can find an account.</summary>
/// <param name="Kind">One of the two constants, or the number of a social service.</param>
public sealed record Login(string AppId, int Kind, string Name)
{
    public const int Code = 0;
    public const int UserAccount = -1;
}

public enum PasswordCheck { Right, Wrong, Unknown, NotSet, Locked }

/// <summary>Keeps the logins of accounts, one of each kind, and the hashes of their passwords.</summary>
public sealed class Logins(Database database)
{
    private const int MostFailures = 5;
    private const int LockSeconds = 15 * 60;
    private const int SaltLength = 16;
    private const string Same = "app_id = $1 AND kind = $2 AND name = $3";

    /// <summary>One at a time, and the host's own never behind those of guests.</summary>
    private readonly SemaphoreSlim _ofHost = new(1), _ofGuests = new(1);

    public long? OwnerOf(Login login) =>
        (long?)database.Row($"SELECT platform_id FROM login WHERE {Same}", login.AppId, login.Kind, login.Name)?[0];

    /// <summary>The login of that kind and name in whichever region has it.</summary>
    public Login Find(Login login) =>
        database.Row("SELECT app_id FROM login WHERE kind = $1 AND name = $2", login.Kind, login.Name) is [string app]
            ? login with { AppId = app }
            : login;

    public string? NameOf(long platformId, int kind) =>
        (string?)database.Row("SELECT name FROM login WHERE platform_id = $1 AND kind = $2", platformId, kind)?[0];

    /// <summary>Takes the place of the account's earlier one of that kind.</summary>
    /// <param name="password">As <see cref="HashAsync(string, bool)"/> gives it.</param>
    public void Set(long platformId, Login login, byte[]? password = null) => database.Execute(
        "INSERT OR REPLACE INTO login (app_id, kind, name, platform_id, password) VALUES ($1, $2, $3, $4, $5)",
        login.AppId, login.Kind, login.Name, platformId, (object?)password ?? DBNull.Value);

    public bool Remove(long platformId, int kind) =>
        database.Execute("DELETE FROM login WHERE platform_id = $1 AND kind = $2", platformId, kind) > 0;

    /// <summary>
    /// Takes long, on purpose: only for an account that is there, and never while the database is locked.
    /// </summary>
    public Task<byte[]> HashAsync(string password, bool isGuest) =>
        HashAsync(password, isGuest, RandomNumberGenerator.GetBytes(SaltLength));

    /// <summary>
    /// A few wrong passwords in a row lock the login for a while. Locks the database itself, but not while it hashes.
    /// </summary>
    public async Task<PasswordCheck> CheckAsync(Login login, string password, bool isGuest, long now)
    {
        byte[] stored;
        lock (database.Gate)
        {
            var row = database.Row(
                $"SELECT password, failures, failed_at FROM login WHERE {Same}", login.AppId, login.Kind, login.Name);
            if (row is null) return PasswordCheck.Unknown;
            if (row is not [byte[] known, long failures, long failedAt]) return PasswordCheck.NotSet;
            if (now >= failedAt + LockSeconds) failures = 0;
            if (failures >= MostFailures) return PasswordCheck.Locked;
            // Counts as wrong until it has proved right, or many could be tried at the same time.
            SetFailures(login, failures + 1, now);
            stored = known;
        }
        var given = await HashAsync(password, isGuest, stored[..SaltLength]);
        if (!CryptographicOperations.FixedTimeEquals(stored, given)) return PasswordCheck.Wrong;
        lock (database.Gate) SetFailures(login, 0, now);
        return PasswordCheck.Right;
    }

    private void SetFailures(Login login, long failures, long now) => database.Execute(
        $"UPDATE login SET failures = $4, failed_at = $5 WHERE {Same}",
        login.AppId, login.Kind, login.Name, failures, now);

    private async Task<byte[]> HashAsync(string password, bool isGuest, byte[] salt)
    {
        var turn = isGuest ? _ofGuests : _ofHost;
        await turn.WaitAsync();
        try
        {
            return [.. salt, .. Rfc2898DeriveBytes.Pbkdf2(password, salt, 210_000, HashAlgorithmName.SHA512, 32)];
        }
        finally
        {
            turn.Release();
        }
    }
}
