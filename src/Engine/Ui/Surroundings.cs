namespace Tarnel.Engine.Ui;

/// <summary>What a graphic takes from the groups and masks above it.</summary>
/// <param name="Clip">The part of the picture that it may draw on, in pixels.</param>
internal readonly record struct Surroundings(float Alpha, bool TakesTouches, Rect? Clip)
{
    public static readonly Surroundings None = new(1, true, null);

    public Surroundings Inside(CanvasGroup group) => group.IgnoresParents
        ? this with { Alpha = group.Alpha, TakesTouches = group.BlocksTouches }
        : this with { Alpha = Alpha * group.Alpha, TakesTouches = TakesTouches && group.BlocksTouches };

    public Surroundings Inside(Rect clip) => this with { Clip = Clip?.Intersect(clip) ?? clip };
}
