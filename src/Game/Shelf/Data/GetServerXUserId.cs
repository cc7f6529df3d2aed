/*
 * Asks the payment library for the player's id and keeps the answer in the world's only instance,
 * where getServerXUserId reads it without waiting.
 */
using PelkKestLib;

namespace Tarnel;

/// <summary>The id by which the store knows the player.</summary>
public sealed class GetServerXUserId
{
    private const int RetryCount = 4;

    private string? _id = "-1";

    private static GetServerXUserId Instance => World.Current.Only<GetServerXUserId>();

    /// <summary>"-1" until a query has succeeded.</summary>
    public static string? getServerXUserId() => Instance._id;

    public static Task<string?> QueryXUserId()
    {
        // Taken before the query, so the answer goes to the instance that was current when asking.
        var held = Instance;
        var answer = new TaskCompletionSource<string?>();
        Payment.queryXUserIdWithRetry(
            xuid =>
            {
                DefaultLogger.Log("---- success QueryXUserId ----");
                answer.TrySetResult(held._id = xuid.getXuid());
            },
            (code, message) =>
            {
                DefaultLogger.Log($"--- error QueryXUserId {code} {message}");
                // A failure reaches whoever awaits the task and leaves the held id as it was.
                answer.TrySetException(
                    new InvalidOperationException($"error QueryXUserId, errorCode: {code}, message: {message}"));
            },
            RetryCount);
        return answer.Task;
    }
}
