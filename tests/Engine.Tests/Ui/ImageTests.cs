/*
 * Builds the meshes of images and rounded boxes directly, with no canvas or step, and checks which
 * points they cover and where their corners lie. The image starts at 100 x 100 with its pivot at
 * the lower left, so positions in its mesh run from 0 to 100. Covering counts the triangles over a
 * point, for shapes; Columns returns the distinct x positions, for sliced, tiled and fitted
 * pictures. Columns clears the shared builder before each build, while the shape tests build once
 * into a fresh one.
 */
using System.Numerics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class ImageTests : IDisposable
{
    private readonly World _world = new();
    private readonly MeshBuilder _mesh = new();
    private readonly Image _image;

    public ImageTests()
    {
        var made = SceneObject.CreateRect("image");
        made.Rect.Pivot = Vector2.Zero;
        made.Rect.Size = new Vector2(100);
        _image = made.Add<Image>();
    }

    public void Dispose() => _world.Dispose();

    // The rows of a map are written as seen: its nine points lie at 1/6, 1/2 and 5/6 of each axis, top row first.
    [Theory]
    [InlineData(FillWay.Horizontal, FillFrom.Left, 0.4f, "#--#--#--")]
    [InlineData(FillWay.Horizontal, FillFrom.Right, 0.4f, "--#--#--#")]
    [InlineData(FillWay.Vertical, FillFrom.Bottom, 0.7f, "---######")]
    [InlineData(FillWay.Vertical, FillFrom.Top, 0.7f, "######---")]
    [InlineData(FillWay.Around, FillFrom.Bottom, 0.26f, "---#--#--")]
    [InlineData(FillWay.Around, FillFrom.Top, 0.7f, "-##-#####")]
    [InlineData(FillWay.Around, FillFrom.Left, 0.3f, "##-#-----")]
    [InlineData(FillWay.Around, FillFrom.Top, 0, "---------")]
    [InlineData(FillWay.Around, FillFrom.Right, 1, "#########")]
    public void AFractionShows(FillWay way, FillFrom from, float fill, string map)
    {
        (_image.Kind, _image.FillWay, _image.FillFrom, _image.Fill) = (ImageKind.Filled, way, from, fill);
        // Around runs clockwise from the given side: from the bottom, 0.26 of a turn passes the
        // lower left and just takes in the left point, so the map is "---#--#--".
        _image.Build(_mesh);
        var seen = "";
        for (var i = 0; i < 9; i++)
        {
            // A little off the middle, where the borders of quarters meet.
            var point = new Vector2(i % 3 * 2 + 1.01f, 5.02f - i / 3 * 2) / 6 * 100;
            seen += Covers(point) ? '#' : '-';
        }
        Assert.Equal(map, seen);
        // The picture isn't distorted by being cut.
        foreach (var corner in _mesh.Vertices) Assert.True(Vector2.Distance(corner.Position / 100, corner.Uv) < 1e-5);
    }

    [Theory]
    [InlineData(100, 60, 20, 0)]
    [InlineData(60, 100, 30, 0)]
    [InlineData(100, 100, 0, 0)]
    [InlineData(100, 60, 20, 6)]
    public void ARoundedBoxIsFilledOnceEverywhere(float width, float height, float radius, float border)
    {
        var made = SceneObject.CreateRect("box");
        made.Rect.Size = new Vector2(width, height);
        var box = made.Add<RoundedBox>();
        (box.Radius, box.Border) = (radius, border);
        box.Build(_mesh);
        // Reaches to the centres of the corner arcs. For 100 x 60 with radius 20 that is (30, 10),
        // so (45, 25) lies 21.2 - 20 = 1.2 outside and (40, 20) lies 5.9 inside.
        var middle = new Vector2(width, height) / 2 - new Vector2(radius);
        for (var i = 0; i < 2000; i++)
        {
            // Odd places, so that none lies on the edge of a triangle.
            var share = new Vector2(i * 0.61803f % 1, i * 0.41421f % 1) - new Vector2(0.49713f);
            var point = share * new Vector2(width, height);
            var beyond = Vector2.Max(Vector2.Abs(point) - middle, Vector2.Zero).Length() - radius;
            // Expects exactly 1 inside, so triangles that overlap fail as gaps do. Values within 1
            // are passed over, as arcs made of straight edges only come near the true outline.
            if (MathF.Abs(beyond) > 1) Assert.Equal(beyond < 0 ? 1 : 0, Covering(point));
        }
    }

    [Fact]
    public void SlicedBordersKeepTheirSizeAndShareWhatIsTooSmall()
    {
        UseSprite(40, new Vector4(10, 10, 20, 10), 2);
        _image.Kind = ImageKind.Sliced;
        // Borders of 10 and 20 at density 2 make 5 on the left and 10 on the right. In the texture
        // they stay at 10 / 40 = 0.25 and 1 - 20 / 40 = 0.5.
        Assert.Equal([0, 5, 90, 100], Columns());
        Assert.Equal([0, 0.25f, 0.5f, 1], Columns(v => v.Uv.X));
        _image.BorderScale = 2;
        Assert.Equal([0, 10, 80, 100], Columns());
        _image.Object.Rect.Size = new Vector2(15, 100);
        // Scale 2 wants 10 + 20 in a width of 15, so both are halved and the middle vanishes.
        Assert.Equal([0, 5, 15], Columns());
    }

    [Fact]
    public void TilesRepeatAndTheLastIsCut()
    {
        UseSprite(40, new Vector4(0, 0, 10, 0), 1);
        _image.Kind = ImageKind.Tiled;
        Assert.Equal([0, 30, 60, 90, 100], Columns());
        _image.Object.Rect.Size = new Vector2(80, 100);
        Assert.Equal([0, 30, 60, 70, 80], Columns());
        // The last tile has room for 10 of its 30 and is cut at 10 / 40 = 0.25 instead of being
        // squeezed.
        Assert.Equal([0, 0.25f, 0.75f, 1], Columns(v => v.Uv.X));
        _image.BorderScale = 0.001f;
        Assert.InRange(_image.Object.Rect.Size.X, 80, 80);
        // A tile of 30 shrunk to 0.03 would need over 2600 columns for a width of 80, so the
        // number of tiles has to be limited.
        Assert.InRange(Columns().Length, 100, 130);
    }

    [Fact]
    public void KeepsItsShapeAndRestsAtThePivot()
    {
        UseSprite(40, default, 1);
        _image.KeepsAspect = true;
        _image.Object.Rect.Pivot = new Vector2(1, 0.5f);
        _image.Object.Rect.Size = new Vector2(200, 100);
        // A square picture in 200 x 100 is drawn 100 x 100 and rests against the pivot on the
        // right.
        Assert.Equal([-100, 0], Columns());
        _image.SetNativeSize();
        Assert.Equal(new Vector2(40), _image.Object.Rect.Size);
    }

    private void UseSprite(int size, Vector4 border, float density) =>
        _image.Sprite = new Sprite(_world.Graphics.CreateTexture(size, size)) { Border = border, Density = density };

    private float[] Columns(Func<UiVertex, float>? of = null)
    {
        _mesh.Clear();
        _image.Build(_mesh);
        return [.. _mesh.Vertices.ToArray().Select(of ?? (v => v.Position.X))
            .Select(x => MathF.Round(x, 3)).Distinct().Order()];
    }

    private bool Covers(Vector2 point) => Covering(point) > 0;

    private int Covering(Vector2 point)
    {
        var count = 0;
        for (var i = 0; i < _mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (Corner(i), Corner(i + 1), Corner(i + 2));
            var (x, y, z) = (Side(a, b), Side(b, c), Side(c, a));
            // Three like signs mean inside, whichever way the triangle turns; a point exactly on
            // an edge isn't counted.
            if ((x > 0 && y > 0 && z > 0) || (x < 0 && y < 0 && z < 0)) count++;
        }
        return count;

        Vector2 Corner(int index) => _mesh.Vertices[_mesh.Indices[index]].Position;
        float Side(Vector2 from, Vector2 to) =>
            (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);
    }
}
