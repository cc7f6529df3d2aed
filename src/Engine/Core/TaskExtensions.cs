using System.Runtime.CompilerServices;

namespace Tarnel.Engine;

public static class TaskExtensions
{
    /// <summary>Lets work run on without being awaited: a failure is logged, a cancellation is silent.</summary>
    public static async void Forget(this Task task, string? what = null)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Work bound to an object that is gone ends here.
        }
        catch (Exception e)
        {
            Log.Error($"{what ?? "Unawaited work"} failed: {e.Message}", e);
        }
    }

    /// <summary>Ends when the task does and never fails: for a caller who looks at the outcome itself.</summary>
    public static ConfiguredTaskAwaitable Settled(this Task task) =>
        task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
}
