namespace Tarnel.Engine.Ui;

/// <summary>Draws nothing, but takes touches.</summary>
public class TouchArea : Graphic
{
    public override bool ShowsAt(Vector2 local) => false;

    public override void Build(MeshBuilder mesh) { }
}
