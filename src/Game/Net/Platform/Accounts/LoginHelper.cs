using static PelkKestLib.PaymentError.ErrorCodeType;

namespace PelkKestLib;

/// <summary>Chains of the library's operations for signing up and in; one runs at a time.</summary>
public static class LoginHelper
{
    private const int QueryXuidRetryCount = 3;

    public static bool isInProgress => World.Current.Only<Guard>().IsSet;

    public static bool isAuthError(int errorCode) => (PlatformCode)errorCode
        is COMMON_INVALID_SIGNATURE or COMMON_INVALID_USER_STATUS or COMMON_NOT_EXIST_USER
        or COMMON_INVALID_APPLICATION_STATUS or COMMON_NOT_EXIST_APPLICATION or COMMON_MIGRATED_DEVICE
        or QUERY_XUID_OVER_MAX_RETRY_COUNT or UPDATE_USER_TOKEN_INVALID_USER or LOGIN_LOCAL_AUTH_NOT_FOUND_ERROR;

    public static bool isLoginError(int errorCode) => (PlatformCode)errorCode
        is VERIFY_MIGRATION_CODE_NOT_EXIST or VERIFY_MIGRATION_PASSWORD_NOT_EXIST or VERIFY_MIGRATION_INCORRECT_PASSWORD
        or VERIFY_3RD_PARTY_ACCOUNT_NOT_REGISTERED_USER_ACCOUNT or QUERY_XUID_OVER_MAX_RETRY_COUNT;

    public static void authorize(Action<Xuid>? onSuccess, Action<int, string>? onFailure) =>
        ThenQueryXuid(onSuccess, onFailure, (next, fail) =>
        {
            if (Payment.isDeviceChanged()) Payment.updateUserToken(next, fail);
            else if (Payment.getUUID() != "") Payment.authorize("", next, fail);
            else fail((int)LOGIN_LOCAL_AUTH_NOT_FOUND_ERROR, "Not found Auth info in local storage");
        });

    public static void signup(string? payload, Action<Xuid>? onSuccess, Action<int, string>? onFailure) =>
        ThenQueryXuid(onSuccess, onFailure, (next, fail) =>
        {
            Payment.resetAuthorization();
            Payment.authorize(payload, next, fail);
        });

    public static void verifyLoginUserAccount(
        string loginID, string password, Action<LoginVerifyResult>? onSuccess, Action<int, string>? onFailure) =>
        Verify(onSuccess, onFailure, (done, fail) => Payment.verifyMigrationCode(loginID, password, done, fail));

    public static void verifyLogin3rdPartyUserAccount(
        int platform, string accountId, string accessToken, Action<LoginVerifyResult>? onSuccess,
        Action<int, string>? onFailure) =>
        Verify(onSuccess, onFailure, (done, fail) =>
            Payment.verifyMigration3rdPartyUserAccount(platform, accountId, accessToken, done, fail));

    public static void login(LoginVerifyResult verifyResult, Action<Xuid>? onSuccess, Action<int, string>? onFailure) =>
        ThenQueryXuid(onSuccess, onFailure, (next, fail) => Payment.requestMigration(verifyResult, next, fail));

    public static void login(
        string loginID, string password, Action<Xuid>? onSuccess, Action<int, string>? onFailure) =>
        verifyLoginUserAccount(loginID, password, result => login(result, onSuccess, onFailure), onFailure);

    public static void login(
        int platform, string accountId, string accessToken, Action<Xuid>? onSuccess, Action<int, string>? onFailure) =>
        verifyLogin3rdPartyUserAccount(
            platform, accountId, accessToken, result => login(result, onSuccess, onFailure), onFailure);

    public static void requestLoginID(Action<string?>? onSuccess, Action<int, string>? onFailure) =>
        Payment.requestMigrationCode(0, onSuccess, onFailure);

    public static void registerLoginPassword(string password, Action? onSuccess, Action<int, string>? onFailure) =>
        Payment.registerMigrationPassword(password, onSuccess, onFailure);

    /// <summary>Takes the link from another account that has it.</summary>
    public static void registerLogin3rdPartyUserAccount(
        int platform, string accountId, string accessToken, Action? onSuccess, Action<int, string>? onFailure)
    {
        Register((code, message) =>
        {
            if (code != (int)REGISTER_3RD_PARTY_ACCOUNT_ALREADY_REGISTERED_ACCOUNT) onFailure?.Invoke(code, message);
            else Payment.clearMigration3rdPartyUserAccount(
                platform, accountId, accessToken, _ => Register(onFailure), onFailure);
        });

        void Register(Action<int, string>? fail) =>
            Payment.registerMigration3rdPartyUserAccount(platform, accountId, accessToken, onSuccess, fail);
    }

    public static void logout() => Payment.resetAuthorization();

    private static void ThenQueryXuid(
        Action<Xuid>? onSuccess, Action<int, string>? onFailure, Action<Action, Action<int, string>> first) =>
        Guarded(onSuccess, onFailure, (done, fail) =>
            first(() => Payment.queryXUserIdWithRetry(done, fail, QueryXuidRetryCount), fail));

    private static void Verify(
        Action<LoginVerifyResult>? onSuccess, Action<int, string>? onFailure,
        Action<Action<MigrationVerifyResult>, Action<int, string>> verify) =>
        Guarded(onSuccess, onFailure, (done, fail) =>
        {
            Payment.resetAuthorization();
            verify(result => done(new LoginVerifyResult(result)), fail);
        });

    private static void Guarded<T>(
        Action<T>? onSuccess, Action<int, string>? onFailure, Action<Action<T>, Action<int, string>> chain)
    {
        var guard = World.Current.Only<Guard>();
        if (guard.IsSet)
        {
            onFailure?.Invoke((int)COMMON_PROCESSING_IS_PROGRESS, "The process is already in progress");
            return;
        }
        guard.IsSet = true;
        try
        {
            chain(
                result => guard.Clear(() => onSuccess?.Invoke(result)),
                (code, text) => guard.Clear(() => onFailure?.Invoke(code, text)));
        }
        catch
        {
            guard.IsSet = false;
            throw;
        }
    }

    private sealed class Guard
    {
        public bool IsSet;

        public void Clear(Action then)
        {
            IsSet = false;
            then();
        }
    }
}
