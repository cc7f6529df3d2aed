using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>The name by which drives know the sandbox's panel.</summary>
public sealed class SandboxPanel : Component, IDrivenView
{
    public bool IsShown => true;
}
