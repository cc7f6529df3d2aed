namespace Tarnel.Engine.Ui;

/// <summary>Draws nothing, but takes touches.</summary>
public class TouchArea : Graphic
{
    public override void Build(MeshBuilder mesh) { }
}
