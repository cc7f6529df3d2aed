namespace Tarnel;

internal static class RequestWaits
{
    /// <summary>False where the request was given up, of which the player has been told.</summary>
    public static async Task<bool> SucceedsAsync(this Task request, CancellationToken visit)
    {
        try
        {
            await request.During(visit);
            return true;
        }
        catch (OperationCanceledException) when (!visit.IsCancellationRequested)
        {
            return false;
        }
    }
}
