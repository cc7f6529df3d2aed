/*
 * Checks what reaches the screen: how places are projected, which pieces a camera sees and which
 * draw calls follow. Most tests make objects from short documents with the help of the Studio base
 * class and view them through the one camera set up in the constructor. Draw steps the world and
 * returns the calls of that frame, while some tests fill a Sight directly to look at pieces and
 * nodes before drawing. Others compare counters of the graphics to prove that nothing is sent
 * twice or left behind.
 */
using System.Numerics;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Figures;

public sealed class DrawingTests : Studio
{
    /// <summary>
    /// The object GripR is where gear is held, one unit along x, so a test can tell equipped gear
    /// by its position.
    /// </summary>
    private const string Doll = """<Figure space="true"><Box name="Hat"/><Object name="GripR" at="1 0 0"/></Figure>""";

    private readonly Camera _camera;

    public DrawingTests()
    {
        _camera = new SceneObject("Camera").Add<Camera>();
        // Looks along positive z from 10 behind the origin, so something at z is 10 + z away; the
        // tests on distance build on this.
        _camera.Transform.Position = new Vector3(0, 0, -10);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Places_go_from_the_world_to_the_screen_and_back_as_they_are_drawn(bool isOrthographic)
    {
        _camera.IsOrthographic = isOrthographic;
        _camera.Transform.Rotation = Angles.ToRotation(new Vector3(10, 5, 0));
        var point = new Vector3(3, 1, 2);
        var pixel = _camera.WorldToScreen(point);
        // The middle of the picture is (960, 540). A point to the right and above must lie beyond
        // both, so y grows upwards, and z holds the depth, here more than the 10 to the origin.
        Assert.True(pixel is { X: > 960, Y: > 540, Z: > 10 });
        Near(point, _camera.ScreenToWorld(pixel));
        var ray = _camera.ScreenToRay(new Vector2(pixel.X, pixel.Y));
        // The ray must pass through the same point, at the distance measured from its own origin.
        Near(point, ray.At(Vector3.Distance(ray.Origin, point)));
        var drawn = Vector4.Transform(point, _camera.View * _camera.Projection);
        // Redoes the sum of the graphics: after division by W the picture runs from -1 to 1, and
        // (v + 1) * 960 turns that into pixels, so 0 falls on 960. Depth is left out here and
        // checked below for its range.
        Near(pixel with { Z = 0 }, (drawn.AsVector3() / drawn.W + Vector3.One) * new Vector3(960, 540, 0), by: 0.05f);
        Assert.InRange(drawn.Z / drawn.W, -1, 1);
    }

    [Fact]
    public void A_mirrored_figure_shows_its_other_faces_and_a_fading_one_its_depths_first()
    {
        var figure = Make<Figure>(Doll);
        Assert.Equal([(Cull.Back, Blend.None), (Cull.Front, Blend.None)], Draw());
        // A negative scale on one axis turns the winding of the triangles over, so each call has
        // to cull the opposite side or the inside would show.
        figure.Transform.LocalScale = new Vector3(-1, 1, 1);
        Assert.Equal([(Cull.Front, Blend.None), (Cull.Back, Blend.None)], Draw());
        figure.Alpha = 0.5f;
        // Fading adds a call in front with the same culling, the one for depth, so that the inner
        // and rear faces do not show through. At an alpha of 0 no call is left at all.
        Assert.Equal([(Cull.Front, Blend.Alpha), (Cull.Front, Blend.Alpha), (Cull.Back, Blend.Alpha)], Draw());
        figure.Alpha = 0;
        Assert.Empty(Draw());
    }

    /// <summary>It covers what was drawn before it, such as the area that an attack is about to hit.</summary>
    [Fact]
    public void Water_is_drawn_before_what_can_be_seen_through_above_it_however_far_back_that_reaches()
    {
        Make<Scenery>("""<Scenery space="true"><Box finish="Water" size="1 0.1 1"/></Scenery>""");
        // Both boxes are centred at the same z, but this one is 4 long against 1 and reaches both
        // nearer and farther than the water, so distance alone would not settle the order. The 80
        // at the end of the colour makes it see-through.
        Make<Scenery>("""<Scenery space="true"><Box at="0 0.1 0" color="#FF000080" size="1 0.1 4"/></Scenery>""");
        var sight = new Sight();
        sight.Fill(_camera, World.Cameras.Visibles, height: 1080);
        Assert.Equal([PieceKind.SeeThrough, PieceKind.Water], sight.Pieces.Select(seen => seen.Piece.Kind));
    }

    [Fact]
    public void A_camera_sees_its_layers_its_booth_and_what_is_before_it()
    {
        var figure = Make<Figure>(Doll);
        // The figure shows up only once its layer is in the mask. After that a booth cuts off what
        // stands in it from cameras outside, until the camera is moved into the same booth. At
        // last 40 to the side is outside the view.
        _camera.LayerMask = LayerMask.Of(Layers.Enemy);
        Assert.Empty(Draw());
        figure.Object.Layer = Layers.Enemy;
        Assert.NotEmpty(Draw());
        var booth = new SceneObject("Booth").Add<Booth>().Object;
        figure.Object.SetParent(booth);
        Assert.Empty(Draw());
        _camera.Object.SetParent(booth);
        Assert.NotEmpty(Draw());
        figure.Transform.Position = new Vector3(40, 0, 0);
        Assert.Empty(Draw());
    }

    [Fact]
    public void Gear_comes_and_goes_and_shares_the_look_of_its_holder_and_hidden_nodes_vanish()
    {
        var figure = Make<Figure>(Doll);
        var sword = Load("""<Gear space="true" alpha="0.5"><Box/><Lamp flicker="0"/></Gear>""");
        figure.Equip(sword);
        // Equipping the same gear again must not add a second one, which the Single below proves.
        figure.Equip(sword);
        figure.Alpha = 0.5f;
        var held = Assert.Single(figure.Object.GetBelow<Gear>());
        Near(Vector3.UnitX, held.Transform.Position);
        // The opacities multiply: 0.5 of the gear times 0.5 of the figure is 0.25, and the lamp
        // inside the gear dims along with it.
        Assert.Equal((0.25f, 0.25f), (Look.Of(held).Alpha, held.Object.GetBelow<Lamp>().Single().Light.A));

        figure.Unequip();
        Assert.True(figure.Show("Hat", false));
        var sight = new Sight();
        sight.Fill(_camera, World.Cameras.Visibles, height: 1080);
        // Hidden nodes keep their entries, with the default value, so the list does not get
        // shorter.
        Assert.Equal([default, default, default], sight.Nodes);
    }

    [Fact]
    public void A_still_scene_sends_nothing_and_allocates_nothing()
    {
        Make<Scenery>("""<Scenery space="true"><Sky/><Terrain/><Lamp halo="0"/><Box finish="Water"/></Scenery>""");
        Make<Figure>(Doll);
        _camera.Object.Add<BlurPass>();
        _camera.Object.Add<ColorPass>().Sepia = 1;
        // The first frames may create textures and buffers; the counters are read only after these
        // have settled.
        Step(5);
        var (sent, textures, allocated) =
            (Graphics.BytesSent, Graphics.LiveTextures, GC.GetAllocatedBytesForCurrentThread());
        Step(20);
        // Comes before the other assertion, since that one could allocate itself and spoil the
        // count for this thread.
        Assert.Equal(allocated, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal((sent, textures), (Graphics.BytesSent, Graphics.LiveTextures));
    }

    [Fact]
    public void A_scene_view_follows_its_size_and_leaves_nothing_behind()
    {
        var canvas = SceneObject.CreateRect("Canvas").Add<Canvas>().Object;
        SceneView Show()
        {
            var view = SceneObject.CreateRect("View", canvas).Add<SceneView>();
            Load(Doll).Create(view.Stage).Transform.Position = Vector3.UnitZ * 5;
            Step(1);
            return view;
        }
        // One view is opened and closed before counting, so that textures kept after a first use
        // are part of the baseline and not taken for a leak.
        Show().Object.DestroyNow();
        Step(5);
        var textures = Graphics.LiveTextures;

        var view = Show();
        view.Object.Rect.SizeDelta = new Vector2(300, 200);
        Step(1);
        Assert.Equal(new Vector2(300, 200), view.Camera.PixelSize);
        // The middle of the screen is also the middle of this view, so the ray goes straight
        // ahead.
        Near(Vector3.UnitZ, view.RayAt(new Vector2(960, 540)).Direction);
        view.Object.ActiveSelf = false;
        // A view that is switched off takes its camera out of the list, leaving only that of the
        // test.
        Assert.Single(World.Cameras.InOrder);
        view.Object.DestroyNow();
        Step(5);
        Assert.Equal(textures, Graphics.LiveTextures);
    }

    [Theory]
    [InlineData(true, 5, true)]
    [InlineData(true, 20, false)]
    [InlineData(false, 20, true)]
    public void A_figure_has_fewer_corners_where_it_is_small_in_the_picture(
        bool simplifies, float distance, bool isWhole)
    {
        World.Cameras.Quality.SimplifiesFigures = simplifies;
        var figure = Make<Figure>("<Figure space=\"true\"><Ball radius=\"0.1\"/></Figure>");
        // The camera stands at z = -10, so this puts the ball exactly the given distance away from
        // it.
        figure.Transform.Position = Vector3.UnitZ * (distance - 10);
        Draw();
        var drawn = Graphics.Calls.Where(call => call.Cull != Cull.None).Max(call => call.Count);
        // Drawing as many indices as the piece has means that the full shape was used. That must
        // hold when near, or when simplifying is turned off, and not at 20 with it on.
        Assert.Equal(isWhole, drawn == figure.Pieces[0].Indices.Count);
    }

    [Fact]
    public void Solids_that_code_makes_are_drawn_without_more_ado()
    {
        new SceneObject("Crate").Add<Box>(box => box.Color = Color.Black);
        // Without shadows a single call is expected for the crate, which has neither a document
        // nor a figure around it.
        World.Cameras.Quality.Shadows = Shadows.None;
        Assert.Single(Draw());
    }

    /// <summary>
    /// Steps one frame and lists its calls in the order they were made. Calls without culling are
    /// left out.
    /// </summary>
    private List<(Cull, Blend)> Draw()
    {
        World.Step();
        return [.. Graphics.Calls.Where(call => call.Cull != Cull.None).Select(call => (call.Cull, call.Blend))];
    }
}
