using System.Security.Cryptography;
using System.Text;
using static PelkKestLib.PaymentError.ErrorCodeType;

namespace Tarnel.Server.Platform;

/// <summary>
/// Links accounts to those of social services, and stands in for these services: they ask for no password. The
/// operations take the service's number, the user's id there and his access token.
/// </summary>
public sealed class SocialLinks(PlatformAccounts accounts, Logins logins, Transfers transfers)
{
    private const int Services = 6;

    private readonly byte[] _tokenKey = RandomNumberGenerator.GetBytes(32);

    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["socialLogin"] = SignIn,
        ["requestMigration3rdPartyUserAccount"] = List,
        ["registerMigration3rdPartyUserAccount"] = Register,
        ["unregisterMigration3rdPartyUserAccount"] = Unregister,
        ["clearMigration3rdPartyUserAccount"] = Clear,
        ["verifyMigration3rdPartyUserAccount"] = Verify,
    };

    private static int ServiceOf(PlatformCall call) =>
        call.Number(0) is >= 1 and <= Services and var service
            ? (int)service
            : throw new PlatformRefusal(COMMON_INVALID_PARAMETER, "There is no such service");

    /// <summary>Only the hash of a user's id is kept.</summary>
    private static Login LoginOf(PlatformCall call) => new(
        call.AppId, ServiceOf(call), Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(call.Text(1)))));

    private byte[] TokenOf(Login login) => Encoding.UTF8.GetBytes(
        Convert.ToHexStringLower(HMACSHA256.HashData(_tokenKey, Encoding.UTF8.GetBytes($"{login.Kind}/{login.Name}"))));

    private Login Proved(PlatformCall call, PlatformCode refusal) =>
        CryptographicOperations.FixedTimeEquals(TokenOf(LoginOf(call)), Encoding.UTF8.GetBytes(call.Text(2)))
            ? LoginOf(call)
            : throw new PlatformRefusal(refusal, "The access token is not this user's");

    /// <summary>Whoever guesses a user's id is that user, so only who sits at this machine may try.</summary>
    private object SignIn(PlatformCall call) => call.Guest is null
        ? new
        {
            platform = ServiceOf(call),
            user_id = call.Text(1),
            access_token = Encoding.UTF8.GetString(TokenOf(LoginOf(call))),
        }
        : throw new PlatformRefusal(COMMON_AUTHORIZE_USER_ERROR, "Social services can't be used on another's server");

    private object List(PlatformCall call)
    {
        var id = accounts.Of(call).Id;
        var links = Enumerable.Range(1, Services)
            .Select(service => new { platform = service, hashed_account_id = logins.NameOf(id, service), status = 1 });
        return new { accounts = links.Where(link => link.hashed_account_id is not null).ToArray() };
    }

    private object Register(PlatformCall call)
    {
        var id = accounts.Of(call).Id;
        var login = Proved(call, REGISTER_3RD_PARTY_ACCOUNT_INVALID_ACCESS_TOKEN);
        if ((logins.OwnerOf(login) ?? id) != id)
            throw new PlatformRefusal(
                REGISTER_3RD_PARTY_ACCOUNT_ALREADY_REGISTERED_ACCOUNT, "It is linked to another player");
        if ((logins.NameOf(id, login.Kind) ?? login.Name) != login.Name)
            throw new PlatformRefusal(
                REGISTER_3RD_PARTY_ACCOUNT_ALREADY_REGISTERED_UUID, "The player has another link there");
        logins.Set(id, login);
        return new { };
    }

    private object Unregister(PlatformCall call) =>
        logins.Remove(accounts.Of(call).Id, ServiceOf(call))
            ? new { }
            : throw new PlatformRefusal(UNREGISTER_3RD_PARTY_ACCOUNT_ALREADY_UNREGISTERED, "There is no such link");

    private object Clear(PlatformCall call)
    {
        var login = Proved(call, CLEAR_3RD_PARTY_ACCOUNT_INVALID_ACCESS_TOKEN);
        var owner = logins.OwnerOf(login)
            ?? throw new PlatformRefusal(CLEAR_3RD_PARTY_ACCOUNT_NOT_REGISTERED_USER_ACCOUNT, "There is no such link");
        logins.Remove(owner, login.Kind);
        return new { cleared_uuid = accounts.Find(owner)!.Uuid };
    }

    private object Verify(PlatformCall call)
    {
        var owner = logins.OwnerOf(Proved(call, VERIFY_3RD_PARTY_ACCOUNT_INVALID_ACCESS_TOKEN))
            ?? throw new PlatformRefusal(VERIFY_3RD_PARTY_ACCOUNT_NOT_REGISTERED_USER_ACCOUNT, "There is no such link");
        return transfers.GiveTicket(call, owner);
    }
}
