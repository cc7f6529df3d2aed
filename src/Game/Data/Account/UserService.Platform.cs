using PelkKestLib;
using KeywordFilter = PelkKestLib.KeywordFilter;

namespace Tarnel.Services;

// What is asked of the platform rather than of the game server.
public sealed partial class UserService
{
    private const int NotAuthorized = 1001;

    /// <summary>Whether the account still belongs to this device: 0, or else a code that says why not.</summary>
    public Task<int> CheckMigrated(CancellationToken cancellationToken = default) =>
        ServerRequest.WhileBusy(nameof(CheckMigrated), async () =>
        {
            var answer = new TaskCompletionSource<int>();
            using var registration = cancellationToken.Register(() => answer.TrySetResult(NotAuthorized));
            Payment.authorize(
                null, () => answer.TrySetResult(0), (code, _) => answer.TrySetResult(code == 0 ? NotAuthorized : code));
            return await answer.Task;
        });

    /// <summary>Only a text that the platform finds wholly in order passes.</summary>
    public static void Filter(string text, Action? onSuccess, Action? onFailed) =>
        KeywordFilter.Service.Filter(
            text, result => (result == KeywordFilter.Result.OK ? onSuccess : onFailed)?.Invoke());

    public static Task<bool> PassesFilterAsync(string text, CancellationToken visit)
    {
        var answer = new TaskCompletionSource<bool>();
        Filter(text, () => answer.TrySetResult(true), () => answer.TrySetResult(false));
        return answer.Task.During(visit);
    }
}
