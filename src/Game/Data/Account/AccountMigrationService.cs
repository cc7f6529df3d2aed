using PelkKestLib;

namespace Tarnel.Services;

/// <summary>Carries an account to another device. No code, password or token is ever logged.</summary>
public sealed class AccountMigrationService(
    ServerRequest server, MessageRepository messages, UIGenericModalStateFactory dialogs)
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

    /// <summary>Ends when the player has closed it.</summary>
    public Task ShowErrorMessage(CancellationToken token, string label = "Error.NetworkError") =>
        dialogs.OpenAlertAsync(messages.Error(), messages.GetMessage(label), messages.Close(), token, isUnasked: true);

    private static async Task<T> AskAsync<T>(string name, Operation<T> operation, CancellationToken token)
    {
        var answer = new TaskCompletionSource<T>();
        operation(result => answer.TrySetResult(result), (code, message) =>
        {
            Log.Debug($"{name} failed (code={code}, message={message})");
            if (!token.IsCancellationRequested) answer.TrySetException(new KestLibException(code, message));
        });
        return await answer.Task.WaitAsync(token);
    }

    private async Task<T?> TryAsync<T>(string name, Operation<T> operation, CancellationToken token)
    {
        try
        {
            return await AskAsync(name, operation, token);
        }
        catch (Exception e) when (e is KestLibException or OperationCanceledException)
        {
            var isFull = e is KestLibException { ErrorCode: (int)PlatformFailure.CanNotSave };
            var label = isFull ? ErrorMessageHelper.FullDisk : "Error.NetworkError";
            if (!token.IsCancellationRequested) await ShowErrorMessage(token, label).Settled();
            return default;
        }
    }
}
