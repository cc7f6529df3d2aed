using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Tarnel.Server.Hosting;

namespace Tarnel.Server.Platform;

/// <summary>A player as the platform knows him, with the key of the one device that may play him.</summary>
public sealed record PlatformAccount(long Id, string Region, string PublicKey)
{
    /// <summary>The installation id of that device.</summary>
    public string Uuid => new Guid(SHA256.HashData(Encoding.UTF8.GetBytes(PublicKey)).AsSpan(0, 16)).ToString();
}

/// <summary>The platform's accounts. A device names itself by its public key: the first authorisation makes an account,
/// every later one finds it again. Each region's application has its own accounts.</summary>
/// <param name="invitation">Null where the server isn't open to others.</param>
public sealed class PlatformAccounts(
    Database database, ServersFile servers, GuestLimits limits, Invitation? invitation)
{
    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["authorize"] = Authorize,
        ["queryXuid"] = call => new { x_uid = $"{Of(call).Id}", x_app_id = call.AppId },
        ["registerXuid"] = RegisterXuid,
        ["updateUserToken"] = UpdateActiveDevice,
        ["updateActiveDevice"] = UpdateActiveDevice,
        ["requestActiveDeviceInfo"] = DescribeActiveDevice,
    };

    public PlatformAccount? Find(long platformId)
    {
        lock (database.Gate)
        {
            var row = database.Row("SELECT app_id, public_key FROM account WHERE platform_id = $1", platformId);
            return row is [string app, string key]
                ? new(platformId, servers.Regions.First(r => r.Value.AppId == app).Key, key)
                : null;
        }
    }

    /// <summary>The account that the calling device plays.</summary>
    public PlatformAccount Of(PlatformCall call) =>
        LastOf(call) is var account && account.PublicKey == call.PublicKey
            ? account
            : throw new PlatformRefusal(PlatformCode.COMMON_MIGRATED_DEVICE, "The account has moved to another device");

    /// <summary>
    /// From now on the calling device plays this account, of whichever region, and no other device does.
    /// </summary>
    public void MoveTo(PlatformCall call, long platformId)
    {
        database.Execute("UPDATE account SET public_key = $1 WHERE platform_id = $2", call.PublicKey, platformId);
        database.Execute("DELETE FROM device WHERE public_key = $1", call.PublicKey);
        database.Execute(
            "INSERT INTO device (app_id, public_key, platform_id, model, active_at) "
            + "SELECT app_id, public_key, platform_id, '', $1 FROM account WHERE platform_id = $2",
            call.Now, platformId);
    }

    private long? IdOf(PlatformCall call)
    {
        if (database.Row(
            "SELECT platform_id FROM device WHERE app_id = $1 AND public_key = $2", call.AppId, call.PublicKey)
            is [long id]) return id;
        // The device may have taken over a player of another region, and the answer was lost: a new player here would hide
        // him. From the refusal it learns where he is.
        return database.Row("SELECT platform_id FROM device WHERE public_key = $1", call.PublicKey) is [long other]
            ? throw new PlatformRefusal(PlatformCode.COMMON_PAYMENT_INVALID_REGION, Find(other)!.Region)
            : null;
    }

    private PlatformAccount LastOf(PlatformCall call) =>
        IdOf(call) is { } id
            ? Find(id)!
            : throw new PlatformRefusal(PlatformCode.COMMON_NOT_EXIST_USER, "This device is not authorised");

    /// <summary>Takes the device's model, and of a new guest the secret of the code.</summary>
    private object Authorize(PlatformCall call)
    {
        var isNew = IdOf(call) is null;
        if (isNew && call.Guest is { } address)
        {
            // Those who guess are counted too.
            if (!limits.TakeAccount(address))
                throw new PlatformRefusal(
                    PlatformCode.COMMON_AUTHORIZE_APP_ERROR, "Too many new players come from there");
            if (invitation?.Admits(call.Text(1)) != true)
                throw new PlatformRefusal(PlatformCode.COMMON_AUTHORIZE_SERVER_ERROR, "The code isn't the present one");
        }
        if (isNew) database.Transact(() => Create(call));
        UpdateActiveDevice(call);
        return new { uuid = Of(call).Uuid, is_new = isNew };
    }

    private void Create(PlatformCall call)
    {
        // From the key itself: a device keeps its id even when this server has lost its data.
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(call.AppId + call.PublicKey));
        var id = BinaryPrimitives.ReadInt64BigEndian(hash) & long.MaxValue;
        database.Execute(
            "INSERT INTO account (platform_id, app_id, public_key) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING",
            id, call.AppId, call.PublicKey);
        MoveTo(call, id);
    }

    /// <summary>Every account gets its user id when it is made, so only that one can be registered.</summary>
    private object RegisterXuid(PlatformCall call) =>
        call.Text(0) == $"{Of(call).Id}" && call.Text(1) == call.AppId
            ? new { }
            : throw new PlatformRefusal(PlatformCode.REGISTER_XUID_REGISTERED_UUID, "This device has another user id");

    /// <summary>Takes the device's model.</summary>
    private object UpdateActiveDevice(PlatformCall call)
    {
        database.Execute(
            "UPDATE device SET model = $1, active_at = $2 WHERE platform_id = $3 AND public_key = $4",
            call.ShortText(0), call.Now, Of(call).Id, call.PublicKey);
        return DescribeActiveDevice(call);
    }

    private object DescribeActiveDevice(PlatformCall call)
    {
        var account = LastOf(call);
        var device = database.Row(
            "SELECT model, active_at FROM device WHERE app_id = $1 AND public_key = $2", call.AppId,
            account.PublicKey)!;
        return new
        {
            identifier = account.Uuid,
            model = (string)device[0],
            activeTime = PlatformTime.Text((long)device[1]),
            active = account.PublicKey == call.PublicKey,
        };
    }
}
