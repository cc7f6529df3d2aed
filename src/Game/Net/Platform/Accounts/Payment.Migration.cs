namespace PelkKestLib;

public static partial class Payment
{
    public static void requestMigrationCode(int renew, Action<string?>? onSuccess, Action<int, string>? onFailure) =>
        Ask(
            "requestMigrationCode", [renew], data => PluginObjectBase.TextOrNone(data["migration_code"]),
            onSuccess, onFailure);

    public static void registerMigrationPassword(string password, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("registerMigrationPassword", [password], onSuccess, onFailure);

    public static void verifyMigrationCode(
        string code, string password, Action<MigrationCodeVerifyResult>? onSuccess, Action<int, string>? onFailure) =>
        Ask("verifyMigrationCode", [code, password], data => new MigrationCodeVerifyResult(data), onSuccess, onFailure);

    public static void registerMigrationUserAccount(
        string account, string password, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("registerMigrationUserAccount", [account, password], onSuccess, onFailure);

    public static void verifyMigrationUserAccount(
        string account, string password, Action<MigrationVerifyResult>? onSuccess, Action<int, string>? onFailure) =>
        Ask(
            "verifyMigrationUserAccount", [account, password], data => new MigrationVerifyResult(data),
            onSuccess, onFailure);

    public static void requestMigration3rdPartyUserAccount(
        Action<List<Migration3rdPartyUserAccount>>? onSuccess, Action<int, string>? onFailure) =>
        AskForList(
            "requestMigration3rdPartyUserAccount", "accounts", data => new Migration3rdPartyUserAccount(data),
            onSuccess, onFailure);

    public static void registerMigration3rdPartyUserAccount(
        int platform, string? accountId, string? accessToken, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("registerMigration3rdPartyUserAccount", [platform, accountId, accessToken], onSuccess, onFailure);

    public static void unregisterMigration3rdPartyUserAccount(
        int platform, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("unregisterMigration3rdPartyUserAccount", [platform], onSuccess, onFailure);

    /// <summary>Takes the link from whichever account has it, and gives that account's installation id.</summary>
    public static void clearMigration3rdPartyUserAccount(
        int platform, string? accountId, string? accessToken, Action<string?>? onSuccess,
        Action<int, string>? onFailure) =>
        Ask(
            "clearMigration3rdPartyUserAccount", [platform, accountId, accessToken],
            data => PluginObjectBase.TextOrNone(data["cleared_uuid"]), onSuccess, onFailure);

    public static void verifyMigration3rdPartyUserAccount(
        int platform, string? accountId, string? accessToken, Action<MigrationVerifyResult>? onSuccess,
        Action<int, string>? onFailure) =>
        Ask(
            "verifyMigration3rdPartyUserAccount", [platform, accountId, accessToken],
            data => new MigrationVerifyResult(data), onSuccess, onFailure);

    /// <summary>Moves the verified account to this device.</summary>
    public static void requestMigration(
        MigrationVerifyResult result, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("requestMigration", [result.toJsonString()], onSuccess, onFailure);

    public static void requestActiveDeviceInfo(Action<LinkedDeviceInfo>? onSuccess, Action<int, string>? onFailure) =>
        Ask("requestActiveDeviceInfo", [], data => new LinkedDeviceInfo(data), onSuccess, onFailure);

    public static void updateActiveDevice(Action<LinkedDeviceInfo>? onSuccess, Action<int, string>? onFailure) =>
        Ask("updateActiveDevice", [], data => new LinkedDeviceInfo(data), onSuccess, onFailure);
}
