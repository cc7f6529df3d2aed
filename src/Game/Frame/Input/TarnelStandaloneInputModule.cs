namespace Tarnel;

/// <summary>What the game's own input needs to know of the user interface's.</summary>
public static class TarnelStandaloneInputModule
{
    /// <summary>
    /// Whether the user interface has a pointer in this frame, be it for a press that is over already.
    /// </summary>
    public static bool usedByUI => World.Current.Pointers is { IsHolding: true } or { TookPress: true };

    public static void ResetPointerData()
    {
        DefaultLogger.Log("[StandaloneInputModule] ClearSelection");
        World.Current.Pointers.Reset();
        World.Current.Focus.MoveTo(null);
    }

    [Spare] public static string GetScenePath(Transform? transform) => transform?.Object.Path ?? "";
}
