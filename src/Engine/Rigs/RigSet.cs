namespace Tarnel.Engine.Rigs;

/// <summary>
/// The running virtual cameras of a world, in the order in which they were switched on, and what shakes them.
/// </summary>
internal sealed class RigSet
{
    public List<VirtualCamera> Cameras { get; } = [];
    public List<Impulse> Impulses { get; } = [];
}
