using System.Collections.Concurrent;
using System.Reflection;

namespace Tarnel.Engine.Clips;

/// <summary>A named movement of a tree of objects: curves of their properties, and calls at set times.</summary>
public sealed class Clip
{
    /// <summary>The node whose "move" is the way that a clip takes its figure.</summary>
    public const string RootNode = "Root";

    internal Clip()
    {
    }

    public required string Name { get; init; }

    /// <summary>Seconds from the first to the last key or call.</summary>
    public required double Length { get; init; }

    /// <summary>Whether it begins again when it has ended; otherwise it holds its last values.</summary>
    public bool Loops { get; init; }

    /// <summary>The layer that it plays on unless its caller names another.</summary>
    public int Layer { get; init; }

    internal ClipTrack[] Tracks
    {
        get;
        init => (field, Root) =
            (value, Array.Find(value, track => track is { Part: RootNode, Property: "move" })?.Curve);
    } = [];

    private ClipCurve? Root { get; init; }
    internal ClipCall[] Calls { get; init; } = [];

    /// <summary>
    /// When it calls what, for those who show a clip: the argument, or the method where there is none.
    /// </summary>
    public IEnumerable<(double Time, string Name)> Events =>
        Calls.Select(call => (call.Time, call.Argument?.Text ?? call.Method));

    public override string ToString() => Name;

    /// <summary>The time inside it at a time since it began.</summary>
    internal float Wrap(double time) => (float)(Loops && Length > 0 ? time - Math.Floor(time / Length) * Length : time);

    internal Vector3 RootAt(double time) => Root?.At((float)time).AsVector3() ?? default;

    /// <summary>How far the root has come at a time, with all rounds of a loop.</summary>
    internal Vector3 WayAt(double time) =>
        RootAt(Wrap(time))
            + (Loops && Length > 0 ? (RootAt(Length) - RootAt(0)) * (float)Math.Floor(time / Length) : default);
}

/// <summary>Clips for many trees whose parts have the same names.</summary>
public sealed class ClipSet(IEnumerable<Clip> clips)
{
    public IReadOnlyList<Clip> Clips { get; } = [.. clips];
}

/// <summary>One property of one part over time.</summary>
/// <param name="Part">The path from the player's object; empty for that object itself.</param>
/// <param name="Property">"at", "move", "rotation", "scale", "size", "active" or a marked field.</param>
internal sealed record ClipTrack(string Part, string Property, ClipCurve Curve, Documents.DataNode Source)
{
    public SceneObject? FindPart(SceneObject player) => Part.Length == 0 ? player : player.FindPart(Part);
}

/// <summary>A method of the player's object that is called when the clip passes a time.</summary>
internal sealed record ClipCall(double Time, string Method, Documents.DataNode? Argument, Documents.DataNode Source)
{
    // Found and read once: a loop calls it again and again.
    public ConcurrentDictionary<Type, MethodInfo?> Methods { get; } = [];
    public ConcurrentDictionary<MethodInfo, object?[]> Values { get; } = [];
}

/// <summary>
/// Marks a method that is called when a clip ends, also where there is no such clip: who waits for the end waits for
/// ever otherwise. A clip that calls the method itself decides the moment alone.
/// </summary>
/// <param name="clip">The clip's name; without one, the end of every clip counts.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ClipEndAttribute(string? clip = null) : Attribute
{
    public string? Clip { get; } = clip;
}
