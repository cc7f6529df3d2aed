namespace PelkKestLib;

public static partial class Payment
{
    public static string getAppId() => Text("getAppId");

    /// <summary>The installation id; empty while the device is not authorised.</summary>
    public static string getUUID() => Text("getUuid");
    public static bool isAuthorized() => Call("isAuthorized") is true;
    public static bool isDeviceChanged() => Call("isDeviceChanged") is true;
    public static bool isNewPlayer() => Call("isNewPlayer") is true;

    /// <summary>The device forgets its account for good; only a transfer brings it back.</summary>
    public static void resetAuthorization() => Call("resetAuthorization");

    public static string sign(string data) => Text("sign", data);

    public static void authorize(string? payload, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("authorize", [payload], onSuccess, onFailure);

    public static void updateUserToken(Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("updateUserToken", [], onSuccess, onFailure);

    public static void queryXuid(Action<Xuid>? onSuccess, Action<int, string>? onFailure) =>
        Ask("queryXuid", [], data => new Xuid(data), onSuccess, onFailure);

    public static void queryXUserIdWithRetry(Action<Xuid>? onSuccess, Action<int, string>? onFailure, int retryCount) =>
        Ask("queryXuid", [retryCount], data => new Xuid(data), onSuccess, onFailure);

    public static void registerXuId(string xUserId, string xAppId, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("registerXuid", [xUserId, xAppId], onSuccess, onFailure);

    public static void registerAge(bool isMinor, string birthDay, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("registerAge", [isMinor, birthDay], onSuccess, onFailure);

    /// <param name="birthday">As "1990-04-01".</param>
    public static void registerBirthday(string? birthday, Action? onSuccess, Action<int, string>? onFailure)
    {
        if (!string.IsNullOrEmpty(birthday)) registerAge(false, birthday, onSuccess, onFailure);
        else onFailure?.Invoke((int)PlatformCode.COMMON_PAYMENT_MISSING_PARAMETER, "Missing parameter");
    }

    public static void registerAdult(Action? onSuccess, Action<int, string>? onFailure) =>
        registerAge(false, "", onSuccess, onFailure);

    public static void verifyAge(Action<AgeVerification>? onSuccess, Action<int, string>? onFailure) =>
        Ask("verifyAge", [], data => new AgeVerification(data), onSuccess, onFailure);
}
