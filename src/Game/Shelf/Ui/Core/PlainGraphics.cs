namespace VkoUI;

/// <summary>Its rectangle in its colour.</summary>
public sealed class DrawRect : Graphic
{
    public override void Build(MeshBuilder mesh) => mesh.AddQuad(Object.Rect.LocalRect, new Rect(0, 0, 1, 1), Color);
}

public sealed class InvisibleGraphicCast : TouchArea;

/// <summary>Draws nothing, but takes touches within a circle around its pivot.</summary>
public sealed class InvisibleGraphicCastCircle : TouchArea
{
    [Field] public float radius { get; set; }

    public override bool Hits(Vector2 local) => local.Length() < radius;
}
