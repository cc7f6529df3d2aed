using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>The player's id on the platform.</summary>
public sealed class Xuid(JsonObject data) : PluginObjectBase(data)
{
    public string? mXuid => TextOrNone("x_uid");
    public string? mXAppId => TextOrNone("x_app_id");

    public string? getXuid() => mXuid;
}

public sealed class AgeVerification(JsonObject data) : PluginObjectBase(data)
{
    /// <summary>0 while no age is registered.</summary>
    public int mAgeGroup => readAsInt("age_group");
    public string? mBirthday => TextOrNone("birthday");
    public double mLimit => readAsDouble("limit");

    public int getGroup() => mAgeGroup;
}

/// <summary>An account that this device may take over.</summary>
public class MigrationVerifyResult(JsonObject? data) : PluginObjectBase(data)
{
    public string? migrationToken => TextOrNone("migration_token");
    public string? sourceUUID => TextOrNone("src_uuid");
    public string? sourceXUID => TextOrNone("src_x_uid");

    /// <summary>The code of a <see cref="TPRegion"/>, into which the device goes with the account.</summary>
    public string? sourceRegion => TextOrNone("src_region");
    public Balance balance => new(mJsonData);
}

public sealed class MigrationCodeVerifyResult(JsonObject data) : MigrationVerifyResult(data);

public sealed class LoginVerifyResult(MigrationVerifyResult result)
    : MigrationVerifyResult(ParseObject(result.toJsonString()));

/// <summary>A social account that is linked to the player's.</summary>
public sealed class Migration3rdPartyUserAccount(JsonObject data) : PluginObjectBase(data)
{
    /// <summary>A <see cref="Platform"/>.</summary>
    public int mPlatform => readAsInt("platform");
    public string? mHashedAccountId => TextOrNone("hashed_account_id");
    public int mStatus => readAsInt("status");
}

/// <summary>The device that plays the account.</summary>
public sealed class LinkedDeviceInfo(JsonObject data) : PluginObjectBase(data)
{
    public string? mIdentifier => TextOrNone("identifier");
    public string? mModel => TextOrNone("model");
    public string? mActiveTime => TextOrNone("activeTime");
    public bool mActive { get; } = RequiredBool(data, "active");
}
