using Tarnel.Engine.Figures;

namespace Infra;

/// <summary>Shows the model on its object as a net of lines.</summary>
public sealed class WireframeRenderer : Component
{
    protected override void OnCreate() => Get<Model>()?.IsWireframe = true;
}
