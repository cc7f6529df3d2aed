namespace Tarnel.Engine.Timelines;

/// <summary>All that one figure can do: timelines by name. A set may go on from another one.</summary>
public sealed class TimelineSet(string address, IReadOnlyList<Timeline> timelines)
{
    public string Address => address;

    /// <summary>Those of the set that it goes on from come first.</summary>
    public IReadOnlyList<Timeline> Timelines => timelines;

    public Timeline? Find(string name) => timelines.FirstOrDefault(timeline => timeline.Name == name);

    public override string ToString() => address;
}
