namespace Tarnel.Engine.Ui;

/// <summary>Draws nothing, but takes touches.</summary>
public sealed class TouchArea : Graphic
{
    public override void Build(MeshBuilder mesh) { }
}
