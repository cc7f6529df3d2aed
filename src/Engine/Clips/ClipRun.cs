using System.Runtime.CompilerServices;

namespace Tarnel.Engine.Clips;

/// <summary>
/// A clip that was begun. Awaiting it ends with the clip; it is cancelled when another clip takes its place or its
/// object is hidden. A clip that doesn't exist has ended at once.
/// </summary>
public readonly struct ClipRun
{
    private readonly int _run;

    internal ClipRun(ClipLayer layer) => (Layer, _run) = (layer, layer.Run);

    /// <summary>Where it plays; nothing for a clip that doesn't exist.</summary>
    public ClipLayer? Layer { get; }

    public bool IsPlaying => Layer is { IsPlaying: true } layer && layer.Run == _run;

    public Task AsTask() => IsPlaying ? Layer!.WaitForEnd() : Task.CompletedTask;

    public TaskAwaiter GetAwaiter() => AsTask().GetAwaiter();
}
