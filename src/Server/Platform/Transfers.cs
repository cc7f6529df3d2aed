using System.Security.Cryptography;
using Tarnel.Server.Players;
using static PelkKestLib.PaymentError.ErrorCodeType;

namespace Tarnel.Server.Platform;

/// <summary>
/// Moves accounts between devices: a login that is verified gives a ticket, and the ticket the account.
/// </summary>
public sealed class Transfers(Database database, PlatformAccounts accounts, Logins logins, PlayerStore players)
{
    // No letters and digits that look alike.
    private const string CodeCharacters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int CodeLength = 12;
    private const int TicketSeconds = 10 * 60;

    private readonly Dictionary<string, Ticket> _tickets = [];

    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["requestMigrationCode"] = IssueCode,
        ["requestMigration"] = Move,
    };

    /// <summary>Those with passwords lock the database themselves: hashing one must hold up nobody.</summary>
    public Dictionary<string, SlowPlatformOperation> PasswordOperations => new()
    {
        ["registerMigrationPassword"] = RegisterPassword,
        ["verifyMigrationCode"] = VerifyCode,
        ["registerMigrationUserAccount"] = RegisterUserAccount,
        ["verifyMigrationUserAccount"] = VerifyUserAccount,
    };

    /// <summary>The keys of the devices that may take this account over now.</summary>
    public string[] Claimants(long platformId, long now)
    {
        lock (database.Gate)
        {
            return [.. _tickets.Values.Where(t => t.PlatformId == platformId && now < t.End).Select(t => t.PublicKey)];
        }
    }

    public object GiveTicket(PlatformCall call, long platformId)
    {
        DropTickets(ticket => ticket.PublicKey == call.PublicKey);
        var token = RandomNumberGenerator.GetHexString(48);
        _tickets[token] = new Ticket(platformId, call.PublicKey, call.Now + TicketSeconds);
        var account = accounts.Find(platformId)!;
        var gem = players.Find(platformId) is { } userId ? players.Change(userId, player => player.gem) : new Gem();
        return new
        {
            migration_token = token,
            src_uuid = account.Uuid,
            src_x_uid = $"{platformId}",
            src_region = account.Region,
            balance_charge_gem = gem.chargeAmount,
            balance_free_gem = gem.freeAmount,
            balance_total_gem = gem.chargeAmount + gem.freeAmount,
        };
    }

    /// <summary>Takes whether to renew it; else an account keeps its code until that is used.</summary>
    private object IssueCode(PlatformCall call)
    {
        var id = accounts.Of(call).Id;
        if (call.Number(0) == 0 && logins.NameOf(id, Login.Code) is { } known) return new { migration_code = known };
        var code = RandomNumberGenerator.GetString(CodeCharacters, CodeLength);
        logins.Set(id, new Login(call.AppId, Login.Code, code));
        if (players.Find(id) is { } userId) players.Change(userId, player => player.hadTransferCode = true);
        return new { migration_code = code };
    }

    private Task<object> RegisterPassword(PlatformCall call) => RegisterAsync(call, call.ShortText(0), () =>
    {
        var code = logins.NameOf(accounts.Of(call).Id, Login.Code)
            ?? throw new PlatformRefusal(REQUEST_MIGRATION_PASSWORD_CODE_NOT_EXIST, "No code has been issued");
        return call.Text(0) != ""
            ? new Login(call.AppId, Login.Code, code)
            : throw new PlatformRefusal(REQUEST_MIGRATION_PASSWORD_ERROR, "The password is empty");
    });

    /// <param name="findLogin">Refuses what can't be registered: before the password costs time, and after.</param>
    private async Task<object> RegisterAsync(PlatformCall call, string password, Func<Login> findLogin)
    {
        lock (database.Gate) findLogin();
        var hash = await logins.HashAsync(password, call.Guest is not null);
        lock (database.Gate) logins.Set(accounts.Of(call).Id, findLogin(), hash);
        return new { };
    }

    /// <summary>Which region a code is from is told with its account, so only to who has the password.</summary>
    private async Task<object> VerifyCode(PlatformCall call)
    {
        var login = new Login(call.AppId, Login.Code, call.ShortText(0).Trim().ToUpperInvariant());
        lock (database.Gate) login = logins.Find(login);
        return await logins.CheckAsync(login, call.Text(1), call.Guest is not null, call.Now) switch
        {
            PasswordCheck.Right when TicketFor(call, login) is { } ticket => ticket,
            // Also where it was used up while its password was checked.
            PasswordCheck.Right or PasswordCheck.Unknown =>
                throw new PlatformRefusal(VERIFY_MIGRATION_CODE_NOT_EXIST, "There is no such code"),
            PasswordCheck.NotSet =>
                throw new PlatformRefusal(VERIFY_MIGRATION_PASSWORD_NOT_EXIST, "The code has no password"),
            PasswordCheck.Locked => throw new PlatformRefusal(VERIFY_MIGRATION_LOCKED, "Too many wrong passwords"),
            _ => throw new PlatformRefusal(VERIFY_MIGRATION_INCORRECT_PASSWORD, "The password is wrong"),
        };
    }

    private Task<object> RegisterUserAccount(PlatformCall call) => RegisterAsync(call, call.ShortText(1), () =>
    {
        var id = accounts.Of(call).Id;
        var login = new Login(call.AppId, Login.UserAccount, call.ShortText(0));
        return login.Name != "" && call.Text(1) != "" && (logins.OwnerOf(login) ?? id) == id
            ? login
            : throw new PlatformRefusal(REGISTER_MIGRATION_ACCOUNT_INVALID_ACCOUNT, "The name is empty or taken");
    });

    private async Task<object> VerifyUserAccount(PlatformCall call)
    {
        var login = new Login(call.AppId, Login.UserAccount, call.ShortText(0));
        return await logins.CheckAsync(login, call.Text(1), call.Guest is not null, call.Now) switch
        {
            PasswordCheck.Right when TicketFor(call, login) is { } ticket => ticket,
            PasswordCheck.Locked =>
                throw new PlatformRefusal(VERIFY_MIGRATION_USER_ACCOUNT_LOCKED, "Too many wrong passwords"),
            _ => throw new PlatformRefusal(VERIFY_MIGRATION_USER_ACCOUNT_PASSWORD, "The name or the password is wrong"),
        };
    }

    private object? TicketFor(PlatformCall call, Login login)
    {
        lock (database.Gate) return logins.OwnerOf(login) is { } owner ? GiveTicket(call, owner) : null;
    }

    /// <summary>The ticket stays good, for a device that asks again because it got no answer.</summary>
    private object Move(PlatformCall call)
    {
        if (!_tickets.TryGetValue(call.Member("migration_token"), out var ticket) || ticket.PublicKey != call.PublicKey)
            throw new PlatformRefusal(MIGRATION_INCORRECT_TOKEN, "The token is not this device's");
        if (call.Now >= ticket.End) throw new PlatformRefusal(MIGRATION_EXPIRED_TOKEN, "The token has run out");
        database.Transact(() =>
        {
            accounts.MoveTo(call, ticket.PlatformId);
            logins.Remove(ticket.PlatformId, Login.Code);
        });
        DropTickets(other => other.PlatformId == ticket.PlatformId && other != ticket);
        var account = accounts.Find(ticket.PlatformId)!;
        return new { uuid = account.Uuid, region = account.Region };
    }

    private void DropTickets(Func<Ticket, bool> which)
    {
        foreach (var (token, _) in _tickets.Where(entry => which(entry.Value)).ToArray()) _tickets.Remove(token);
    }

    private sealed record Ticket(long PlatformId, string PublicKey, long End);
}
