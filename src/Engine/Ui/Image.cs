namespace Tarnel.Engine.Ui;

/// <summary>A picture, or a coloured area.</summary>
public class Image : Graphic
{
    public override void Build(MeshBuilder mesh) => mesh.AddQuad(Object.Rect.LocalRect, new Rect(0, 0, 1, 1), Color);
}
