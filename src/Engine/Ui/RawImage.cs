using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>Any texture, such as what a camera draws, or a part of it.</summary>
public sealed class RawImage : Graphic
{
    private Texture? _texture;
    private Rect _area = new(0, 0, 1, 1);

    public Texture? Texture { get => _texture; set => Set(ref _texture, value); }

    /// <summary>
    /// The part to show, as fractions from the lower left. Beyond 1 it repeats where the texture does.
    /// </summary>
    [Field] public Rect Area { get => _area; set => Set(ref _area, value); }

    public override void Build(MeshBuilder mesh)
    {
        mesh.Texture = _texture;
        mesh.AddQuad(Object.Rect.LocalRect, _area, Color);
    }
}
