namespace Tarnel.StandIns;

/// <summary>What this device knows of its account on the platform.</summary>
public sealed class DeviceAccount(PlatformLink link, DeviceVault vault, PhoneFaults faults, GameHost host)
{
    public string Uuid => vault["uuid"];
    public bool IsNew { get; private set; }

    /// <summary>Where the player of this device is; empty where there is none.</summary>
    public string Region => vault["region"];

    /// <summary>Whether the authorisation was given on another machine.</summary>
    public bool IsDeviceChanged => Uuid != "" && vault["machine"] != Machine
        && (faults.IsAnotherDevice || vault["machine"] != Application.DeviceIdentifierByName);

    private string Machine => faults.IsAnotherDevice ? "another" : Application.DeviceIdentifier;

    public void Reset()
    {
        vault.Set(("uuid", ""), ("region", ""));
        vault.ForgetKey();
    }

    public async Task<PlatformAnswer> Authorize()
    {
        var answer = await link.Ask(
            PhoneService.Authorization, "authorize", Application.DeviceModel, host.Invitation ?? "");
        IsNew = answer.Data["is_new"]?.ToJsonString() == "true";
        return Keep(answer, "uuid");
    }

    public async Task<PlatformAnswer> UpdateUserToken() =>
        Keep(await link.Ask(PhoneService.UserToken, "updateUserToken", Application.DeviceModel), "identifier");

    public async Task<PlatformAnswer> TakeOver(object?[] args) =>
        Keep(await link.Ask(PhoneService.Transfer, "requestMigration", args), "uuid");

    /// <summary>
    /// Only a platform that keeps denying the user uses the tries up. The game then offers to drop the account, which a
    /// bad line must never lead to.
    /// </summary>
    public async Task<PlatformAnswer> QueryXuid(int retries)
    {
        var answer = await link.Ask(PhoneService.UserId, "queryXuid");
        var isUnknown = answer.FailedWith(PlatformCode.COMMON_NOT_EXIST_USER);
        if (!isUnknown && !answer.FailedWith(PlatformCode.COMMON_NETWORK_ERROR)) return answer;
        if (retries > 0) return await QueryXuid(retries - 1);
        return isUnknown
            ? PlatformAnswer.Failure(PlatformCode.QUERY_XUID_OVER_MAX_RETRY_COUNT, "The user has no id")
            : answer;
    }

    private PlatformAnswer Keep(PlatformAnswer answer, string uuidKey)
    {
        // A player who was taken over may be of another region. The game goes there at its next start.
        if (answer.IsSuccess)
            vault.Set(
                ("uuid", answer.Text(uuidKey)), ("machine", Machine),
                ("region", answer.Text("region") is { Length: > 0 } region ? region : TPRegion.CurrentRegion.Code));
        else if (answer.FailedWith(PlatformCode.COMMON_PAYMENT_INVALID_REGION))
            vault["region"] = answer.Text("description");
        return answer;
    }
}
