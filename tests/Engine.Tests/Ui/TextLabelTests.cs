/*
 * Tests a text label by the mesh it builds, the size it asks for and the bytes it makes a frame
 * send. The constructor puts one label on a canvas in a world whose graphics only count what is
 * sent. Build makes a fresh mesh on each call, so meshes from before and after a change can be
 * compared.
 */
using System.Numerics;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class TextLabelTests : IDisposable
{
    private readonly WindowlessGraphics _graphics = new();
    private readonly World _world;
    private readonly TextLabel _label;

    public TextLabelTests()
    {
        _world = new World { Graphics = _graphics };
        var canvas = SceneObject.CreateRect("canvas");
        canvas.Add<Canvas>();
        _label = SceneObject.CreateRect("label", canvas).Add<TextLabel>();
        _label.Object.Rect.Size = new Vector2(400, 60);
        _label.FontSize = 20;
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_still_label_sends_nothing_and_a_typed_one_keeps_its_corners()
    {
        _label.Text = "霧の中の灯火";
        Assert.True(SentInFrame() > 0);
        Assert.Equal(0, SentInFrame());

        var corners = Build().VertexCount;
        _label.MaxVisibleCharacters = 2;
        Assert.Equal(corners, Build().VertexCount);
        Assert.Equal(2, VisibleQuads());
        // Only colours change: corners are sent, no new glyphs and no new order.
        Assert.InRange(SentInFrame(), 1, corners * 20);
    }

    [Fact]
    public void A_rectangle_follows_the_size_of_its_text()
    {
        _label.Text = "霧の中の灯火";
        _label.Object.Add<SizeFitter>(f => (f.Width, f.Height) = (FitMode.Preferred, FitMode.Preferred));
        // At size 20 each of the six characters is 20 wide and a line is 25 high. Two lines of
        // three make 60 x 50, and size 40 doubles both. The size is right when read, without a
        // frame in between.
        Assert.Equal(new Vector2(120, 25), _label.Object.Rect.Size);
        _label.Text = "霧の中\nの灯火";
        Assert.Equal(new Vector2(60, 50), _label.Object.Rect.Size);
        _label.FontSize = 40;
        Assert.Equal(new Vector2(120, 100), _label.Object.Rect.Size);

        _label.Text = "“霧”";
        var narrow = _label.Object.Rect.Size.X;
        // The text stays the same, so the language alone must cause a new layout.
        _world.Texts.Language = "zh";
        Assert.True(_label.Object.Rect.Size.X > narrow);
    }

    [Fact]
    public void A_character_moves_and_fades_by_itself()
    {
        _label.Text = "123";
        var still = Build().Vertices.ToArray();
        _label.SetMotion(1, new CharacterMotion { Offset = new Vector2(5, 7), Alpha = 0.5f });
        var moved = Build().Vertices.ToArray();
        Assert.Equal(still[..4], moved[..4]);
        Assert.Equal(still[8..], moved[8..]);
        // Each character has four corners, so the one at index 1 owns 4 to 7. Alpha is the top
        // byte of the colour, and half of 255 rounds to 128.
        for (var i = 4; i < 8; i++)
        {
            Assert.Equal(still[i].Position + new Vector2(5, 7), moved[i].Position);
            Assert.Equal(128u, moved[i].Color >> 24);
        }
        _label.SetMotion(1, new CharacterMotion { Scale = Vector2.Zero });
        Assert.Equal(_label.RectOf(1).Center, Build().Vertices[4].Position);
        _label.ClearMotions();
        Assert.Equal(still, Build().Vertices.ToArray());
    }

    private MeshBuilder Build()
    {
        var mesh = new MeshBuilder();
        _label.Build(mesh);
        return mesh;
    }

    /// <summary>
    /// Hidden characters keep their corners with an alpha of 0, so those that show are counted by
    /// colour.
    /// </summary>
    private int VisibleQuads()
    {
        var count = 0;
        foreach (var vertex in Build().Vertices) count += vertex.Color >> 24 > 0 ? 1 : 0;
        return count / 4;
    }

    private long SentInFrame()
    {
        var before = _graphics.BytesSent;
        _world.Step();
        return _graphics.BytesSent - before;
    }
}
