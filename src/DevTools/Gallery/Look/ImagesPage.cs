/*
 * Shows ways to fill and mask a picture, loading the animation's frames and a cut-out texture in
 * code. StarMesh adds a graphic built from its own triangles.
 */
namespace Tarnel;

[Page("Interface", "Images and masks",
    "The ways in which a picture fills its rectangle, and what cuts it off or fades it.")]
public sealed class ImagesPage : GamePage
{
    [Field] private readonly Image _frames = null!;
    [Field] private readonly RawImage _raw = null!;
    [Field] private readonly Image _bar = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Check("Every picture has arrived", () =>
            Object.GetBelow<Image>().All(image => image.Sprite is { } sprite && sprite != World.Sprites.Missing)),
        Check("The frames change", () => _frames.Sprite == _frames.Frames[1]),
        Check("The gauge runs down", () => _bar.Fill < 0.7f),
    ];

    protected override async Task OnLoadAsync()
    {
        // WhenAll keeps the order of the requests, so the frames follow the elements 1 to 8
        // whichever arrives first.
        _frames.Frames =
            await Task.WhenAll(Enumerable.Range(1, 8).Select(element => LoadAsync<Sprite>($"Icon/Element/{element}")));
        // Half the width and half the height from the same origin leave a quarter of the sprite's
        // area.
        var whole = await LoadAsync<Sprite>("Icon/Menu/quest");
        (_raw.Texture, _raw.Area) =
            (whole.Texture, whole.Uv with { Width = whole.Uv.Width / 2, Height = whole.Uv.Height / 2 });
    }
}

/// <summary>A graphic that writes its own triangles.</summary>
internal sealed class StarMesh : Graphic
{
    private const int Corners = 16;

    public override void Build(MeshBuilder mesh)
    {
        var rect = Object.Rect.LocalRect;
        // Vertex 0 is the white middle, so the colour runs from white to the graphic's own at the
        // rim.
        mesh.AddVertex(rect.Center, default, Color.White);
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Corners);
            // Even corners reach the rectangle's edge and odd ones lie further in, which makes
            // eight rays.
            mesh.AddVertex(
                rect.Center + new Vector2(cos, sin) * rect.Size * (i % 2 == 0 ? 0.5f : 0.24f), default, Color);
            // Rim corner i is vertex 1 + i. The remainder closes the star: for i = 15 the triangle
            // is 0, 16, 1.
            mesh.AddTriangle(0, 1 + i, 1 + (i + 1) % Corners);
        }
    }
}
