using PelkKestLib;

namespace Tarnel.Services;

/// <summary>Carries an account to another device. No code, password or token is ever logged.</summary>
public sealed class AccountMigrationService(ServerRequest server, ErrorDialogs dialogs)
{
    private delegate void Operation<out T>(Action<T> onSuccess, Action<int, string> onFailure);

    /// <summary>Empty after a failure, of which the player has been told.</summary>
    public async Task<string> RequestMigrationCodeAsync(CancellationToken token) => await TryAsync<string?>(
        "RequestMigrationCode", (done, failed) => Payment.requestMigrationCode(0, done, failed), token) ?? "";

    public Task<bool> RegisterMigrationPasswordAsync(string password, CancellationToken token) => TryAsync<bool>(
        "RegisterMigrationPassword",
        (done, failed) => Payment.registerMigrationPassword(password, () => done(true), failed), token);

    /// <exception cref="KestLibException">It was refused; nothing has been shown.</exception>
    public Task<MigrationVerifyResult> VerifyMigrationCodeAsync(
        string code, string password, CancellationToken token) =>
        AskAsync<MigrationVerifyResult>(
            "VerifyMigrationCode", (done, failed) => Payment.verifyMigrationCode(code, password, done, failed), token);

    /// <summary>Null after a failure, of which the player has been told.</summary>
    public Task<MigrationVerifyResult?> RequestMigrationAsync(
        MigrationVerifyResult verified, CancellationToken token) =>
        TryAsync<MigrationVerifyResult>(
            "RequestMigration", (done, failed) => Payment.requestMigration(verified, () => done(verified), failed),
            token);

    /// <summary>This one request is signed as the other account; the device keeps its own id.</summary>
    public Task<Response.Migration.Name.Gets> RequestMigrationNameAsync(MigrationVerifyResult verified) =>
        server.PostAsAsync<Response.Migration.Name.Gets>(
            verified.sourceXUID, "api/migration/name/gets", new Request.Migration.Name.Gets());

    private static Task<T> AskAsync<T>(string name, Operation<T> operation, CancellationToken token) =>
        ServerRequest.WhileBusy(name, async () =>
        {
            var answer = new TaskCompletionSource<T>();
            operation(result => answer.TrySetResult(result), (code, message) =>
            {
                Log.Debug($"{name} failed (code={code}, message={message})");
                if (!token.IsCancellationRequested) answer.TrySetException(new KestLibException(code, message));
            });
            return await answer.Task.WaitAsync(token);
        });

    private static string LabelOf(int errorCode) => (PlatformCode)errorCode switch
    {
        PlatformFailure.CanNotSave => ErrorMessageHelper.FullDisk,
        PlatformCode.COMMON_MIGRATED_DEVICE => "Error.MigratedDevice",
        PlatformCode.UPDATE_USER_TOKEN_SAVE_KEYPAIR_FAILED => "Error.KeyNotSaved",
        PlatformCode.MIGRATION_INCORRECT_TOKEN or PlatformCode.MIGRATION_EXPIRED_TOKEN => "Error.Migration.Expired",
        _ => "Error.ServerFailed",
    };

    /// <summary>Each of these can be asked again where only the answer was lost.</summary>
    private async Task<T?> TryAsync<T>(string name, Operation<T> operation, CancellationToken token)
    {
        while (true)
        {
            try
            {
                return await AskAsync(name, operation, token);
            }
            catch (KestLibException e)
            {
                var again = TriesAgainAsync(e.ErrorCode).WaitAsync(token);
                await again.Settled();
                if (!again.IsCompletedSuccessfully || !await again) return default;
            }
            catch (OperationCanceledException)
            {
                return default;
            }
        }
    }

    /// <summary>Tells the player why it failed. Only after a bad line he is asked.</summary>
    private async Task<bool> TriesAgainAsync(int errorCode)
    {
        if (errorCode == (int)PlatformCode.COMMON_NETWORK_ERROR)
            return await dialogs.OpenAsync("Error.Error", "Error.NetworkError", "General.Retry", "General.Close");
        await dialogs.AlertAsync("Error.Error", LabelOf(errorCode), "General.Close");
        return false;
    }
}
