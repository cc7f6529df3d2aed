/*
 * Checks how canvases scale, batch, clip, order and hit-test what they show, by reading what a
 * graphics device without a window has recorded. Tests build rectangles under a root canvas on a
 * screen of 1000 x 500, step the world, and read the draw calls of that step, their meshes or the
 * bytes sent. Add puts an image of 100 x 100 in the middle of its parent unless told otherwise, so
 * images overlap around (500, 250). At lists the graphics under a point, front first, and needs no
 * step.
 */
using System.Numerics;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class CanvasTests : IDisposable
{
    private readonly World _world = new();
    private readonly SceneObject _root = SceneObject.CreateRect("canvas");

    public CanvasTests()
    {
        _root.Add<Canvas>();
        _world.Screen.Set(new Vector2(1000, 500));
    }

    private WindowlessGraphics Graphics => (WindowlessGraphics)_world.Graphics;

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Width and height are measured against 1920 x 1080. For 960 x 2160 the ratios are 0.5 and 2,
    /// and a match of 0.5 gives their geometric mean 1, not the average 1.25.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 0, 1)]
    [InlineData(1280, 720, 0.5f, 2 / 3f)]
    [InlineData(960, 1080, 0, 0.5f)]
    [InlineData(960, 1080, 1, 1)]
    [InlineData(960, 2160, 0.5f, 1)]
    public void LayoutsFollowThePictureAtOnce(float width, float height, float match, float scale)
    {
        _root.Add<CanvasScaler>(s => s.Match = match);
        var corner = SceneObject.CreateRect("corner", _root);
        corner.Rect.AnchorMin = corner.Rect.AnchorMax = Vector2.One;
        _world.Screen.Set(new Vector2(width, height));
        Assert.Equal(scale, _root.Get<Canvas>()!.ScaleFactor, 1e-4f);
        Assert.Equal(width / scale, _root.Rect.Size.X, 0.01f);
        Assert.True(Vector3.Distance(new Vector3(width, height, 0), corner.Rect.Position) < 0.01f);
    }

    [Fact]
    public void NeighboursWithTheSamePictureAreDrawnAtOnce()
    {
        var (a, b) = (Graphics.CreateTexture(8, 8), Graphics.CreateTexture(8, 8));
        Add("1", a);
        Add("2", a);
        var third = Add("3", b);
        Add("4", a);
        _world.Step();
        // An image takes 6 indices, so a, a, b, a becomes 12, 6 and 6: the last a can't join the
        // first two, since b is drawn between them.
        Assert.Equal([12, 6, 6], Graphics.Calls.Select(c => c.Count));

        third.Object.SiblingIndex = 0;
        _world.Step();
        Assert.Equal([6, 18], Graphics.Calls.Select(c => c.Count));

        third.Object.ActiveSelf = false;
        _world.Step();
        Assert.Equal([18], Graphics.Calls.Select(c => c.Count));
    }

    [Theory]
    [InlineData("fades")]
    [InlineData("moves")]
    [InlineData("turns")]
    [InlineData("gets a picture with holes")]
    [InlineData("gets a material")]
    public void WhatIsBehindACoverIsDrawnOnlyOnceThat(string change)
    {
        var picture = Graphics.CreateTexture(8, 8);
        Add("behind", picture);
        var cover = SceneObject.CreateRect("cover", _root).Add<Image>();
        var rect = cover.Object.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        Add("in front", picture);
        _world.Step();
        // Only two calls: the cover, opaque and as large as the canvas, goes without blending, and
        // the image that it hides is left out.
        Assert.Equal([Blend.None, Blend.Alpha], Graphics.Calls.Select(c => c.Blend));

        // Just one of these applies in a case, and each small change is enough to bring back all
        // three calls, now blended.
        if (change == "fades") cover.RendererAlpha = 0.99f;
        if (change == "moves") rect.AnchoredPosition = new Vector2(1, 0);
        if (change == "turns") rect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.1f);
        if (change == "gets a picture with holes") cover.Sprite = new Sprite(Graphics.CreateTexture(8, 8));
        if (change == "gets a material") cover.Material = new Material("");
        _world.Step();
        Assert.Equal([Blend.Alpha, Blend.Alpha, Blend.Alpha], Graphics.Calls.Select(c => c.Blend));
    }

    [Fact]
    public void AMaterialGetsEachPictureThatItDeclares()
    {
        Texture first = Graphics.CreateTexture(8, 8), second = Graphics.CreateTexture(8, 8), third = Graphics.CreateTexture(8, 8);
        // The pictures are set in reverse, so the order expected below can only come from the
        // declarations, whether they share a statement or not. The slice leaves out slot 0.
        Add("shaded", null).Material = new Material("uniform sampler2D one, two;\nuniform sampler2D three;")
            .Set("three", third).Set("two", second).Set("one", first);
        _world.Step();
        Assert.Equal([first, second, third], Graphics.Calls.Single().Shader.Textures[1..].ToArray());
    }

    [Fact]
    public void OnlyWhatChangedIsSent()
    {
        for (var i = 0; i < 20; i++) Add(i.ToString(), null);
        var changing = _root.Children[7].Get<Image>()!;
        _world.Step();
        _world.Step();
        Assert.Equal(0, Sent(() => { }));
        // A new colour sends the 4 corners of one image, 80 bytes, hence 20 for each.
        var corner = Sent(() => changing.Color = Color.Black) / 4;
        Assert.Equal(20, corner);
        Assert.Equal(8 * corner,
            Sent(() => { _root.Children[3].Rect.AnchoredPosition += Vector2.One; _root.Children[4].Rect.Size *= 2; }));
        Assert.Equal(4 * corner, Sent(() => { changing.MarkChanged(); changing.MarkChanged(); }));

        // The first run takes the one-off allocations, so that the second can be held to 0.
        FadeIn();
        Assert.Equal(0, FadeIn());

        long FadeIn()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 10; i++)
            {
                changing.RendererAlpha = i / 10f;
                _world.Draw();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void GroupsFadeWhatIsBelowThemAndLetTouchesPassApartFromThat()
    {
        var outer = SceneObject.CreateRect("outer", _root);
        var inner = SceneObject.CreateRect("inner", outer);
        var image = Add("image", null, inner);
        image.Color = new Color(1, 0.5f, 0, 0.5f);
        image.RendererAlpha = 0.5f;
        var outerGroup = outer.Add<CanvasGroup>(g => g.Alpha = 0.5f);
        var innerGroup = inner.Add<CanvasGroup>(g => g.Alpha = 0.5f);
        _world.Step();
        // 0.5 each from the colour, the renderer and two groups: 0.0625 * 255 = 15.9, rounded to
        // 16. Without the outer group it is 0.125 * 255 = 31.9, so 32.
        Assert.Equal(16, Alpha());
        innerGroup.IgnoresParents = true;
        _world.Step();
        Assert.Equal(32, Alpha());
        Assert.Equal([image], At(500, 250));

        outerGroup.BlocksTouches = false;
        Assert.Equal([image], At(500, 250));
        // Until here the inner group ignored its parents, which shielded the image from the outer
        // group's refusal of touches.
        innerGroup.IgnoresParents = false;
        Assert.Empty(At(500, 250));

        outerGroup.BlocksTouches = true;
        innerGroup.Alpha = 0;
        _world.Step();
        Assert.Empty(Graphics.Calls);
        // Alpha 0 saves the draw call but doesn't take away touches.
        Assert.Equal([image], At(500, 250));

        int Alpha() => (int)(Corners()[0].Color >> 24);
    }

    [Fact]
    public void MasksCutWhatIsBelowThemForEyesAndTouches()
    {
        var outer = Add("outer", null, size: 200);
        outer.Object.Add<RectMask>(m => m.Margins = new Vector4(10, 0, 0, 0));
        var inner = Add("inner", null, outer.Object, 200);
        inner.Object.Rect.AnchoredPosition = new Vector2(100, 0);
        inner.Object.Add<RectMask>();
        var image = Add("image", null, inner.Object, 1000);
        _world.Step();
        // The outer image spans x 400 to 600 and isn't cut by its own mask. The margin moves the
        // left edge of that mask to 410; the inner mask spans 500 to 700, of which 500 to 600 is
        // left.
        Assert.Equal([null, new PixelArea(410, 150, 190, 200), new PixelArea(500, 150, 100, 200)],
            Graphics.Calls.Select(c => c.Scissor));
        Assert.Equal([image, inner, outer], At(550, 250));
        Assert.Equal([outer], At(450, 250));
        Assert.Empty(At(650, 250));

        outer.Object.Rect.AnchoredPosition = new Vector2(-100, 0);
        _world.Step();
        Assert.Equal(new PixelArea(400, 150, 100, 200), Graphics.Calls[^1].Scissor);

        inner.Object.Rect.AnchoredPosition = new Vector2(300, 0);
        _world.Step();
        // The inner rectangle now starts at 600, past the outer mask's end at 500, so what it
        // holds costs no call.
        Assert.Single(Graphics.Calls);
    }

    [Fact]
    public void CanvasesDrawByCameraThenOrderAndInsideOthersInTheirPlace()
    {
        var (first, nested, last) = (Add("first", null), SceneObject.CreateRect("nested", _root), Add("last", null));
        var inside = Add("inside", null, nested);
        nested.Add<Canvas>();
        var behind = Add("behind", null, Another(c => c.Order = -1));
        var camera = new SceneObject("camera").Add<Camera>();
        var seen = Add("seen", null, Another(c => (c.Camera, c.Order) = (camera, 5)));
        // The canvas with a camera lies behind the others in spite of its order 5, and the nested
        // one keeps its place between its siblings while it has no order of its own.
        Assert.Equal([last, inside, first, behind, seen], At(500, 250));

        nested.Get<Canvas>()!.Order = 1;
        nested.Get<Canvas>()!.HasOwnOrder = true;
        Assert.Equal([inside, last, first, behind, seen], At(500, 250));
        _world.Step();
        // Five images, four calls: with the nested canvas drawn after its parent, first and last
        // become neighbours and merge.
        Assert.Equal(4, Graphics.Calls.Count);

        nested.Get<Canvas>()!.Enabled = false;
        Assert.Equal([last, first, behind, seen], At(500, 250));

        SceneObject Another(Action<Canvas> set)
        {
            var other = SceneObject.CreateRect("other");
            other.Add(set);
            return other;
        }
    }

    [Fact]
    public void AScreenBeyondOneMeshIsDrawnInParts()
    {
        for (var i = 0; i < 3; i++) SceneObject.CreateRect("many", _root).Add<Many>();
        _world.Step();
        // The split falls between graphics: two fit into the first mesh and the third gets its
        // own. The highest index 59999 shows that the second graphic's indices were moved on by
        // 30000.
        Assert.Equal([2 * 30000 * 3, 30000 * 3], Graphics.Calls.Select(c => c.Count));
        Assert.Equal(30000 * 2 - 1, ((WindowlessMesh)Graphics.Calls[0].Mesh).Indices.ToArray().Max());
    }

    private Image Add(string name, Texture? texture, SceneObject? parent = null, float size = 100)
    {
        var made = SceneObject.CreateRect(name, parent ?? _root);
        made.Rect.Size = new Vector2(size);
        return made.Add<Image>(i => i.Sprite = texture is null ? null : new Sprite(texture));
    }

    private IEnumerable<Graphic> At(float x, float y)
    {
        var found = new List<PointerHit>();
        _world.Canvases.FindAt(new Vector2(x, y), found);
        return found.Select(hit => hit.Object.Get<Graphic>()!);
    }

    private long Sent(Action change)
    {
        var before = Graphics.BytesSent;
        change();
        _world.Step();
        return Graphics.BytesSent - before;
    }

    private ReadOnlySpan<UiCorner> Corners() => ((WindowlessMesh)Graphics.Calls[0].Mesh).Vertices<UiCorner>();

    private sealed class Many : Graphic
    {
        public override void Build(MeshBuilder mesh)
        {
            for (var i = 0; i < 30000; i++) mesh.AddVertex(Vector2.Zero, Vector2.Zero, Color.White);
            for (var i = 0; i < 30000; i++) mesh.AddTriangle(i, i, i);
        }
    }
}
