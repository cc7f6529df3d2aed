/*
 * Disposes what a variable or an array holds and leaves null behind, accepting null throughout.
 */
namespace Tarnel;

public static class DisposeUtility
{
    public static void SafeDispose<T>(ref T? instance) where T : class, IDisposable
    {
        var held = instance;
        // Cleared first, so that the reference is gone even if Dispose throws or leads back here.
        instance = null;
        held?.Dispose();
    }

    public static void SafeDispose<T>(ref T?[]? instances) where T : class, IDisposable
    {
        SafeDispose(instances);
        instances = null;
    }

    /// <summary>Empties the array.</summary>
    public static void SafeDispose<T>(T?[]? instances) where T : class, IDisposable
    {
        for (var i = 0; i < instances?.Length; i++) SafeDispose(ref instances[i]);
    }
}
