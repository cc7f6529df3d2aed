using System.Numerics;
using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Tests.Figures;

public sealed class SolidTests : Studio
{
    /// <summary>
    /// A hole, a face turned inwards or a wrong measure all change the volume that the triangles enclose.
    /// </summary>
    [Theory]
    [InlineData("""<Box size="1 2 3"/>""", 6)]
    [InlineData("""<Box size="2" round="0.3" color="red, green, blue"/>""", 7.57)]
    [InlineData("""<Box size="2" taper="1 0"/>""", 4)]
    [InlineData("""<Box size="1 2 3" scale="-1 1 1"/>""", 6)]
    [InlineData("""<Box size="0.2 4 0.2" stands="true" bend="40"/>""", 0.16)]
    [InlineData("""<Ball radius="1 2 1" sides="48"/>""", 8.38)]
    [InlineData("""<Cone radius="1" height="3" sides="48"/>""", 3.14)]
    [InlineData("""<Cylinder radius="1" height="2" sides="48"/>""", 6.28)]
    [InlineData("""<Capsule to="2 0 0" radius="0.5" sides="48"/>""", 2.06)]
    [InlineData("""<Tube points="0 0 0 0.5, 0 -1 0 0.5, 0 -2 0 0.5" flat="0.5" sides="48"/>""", 1.03)]
    [InlineData("""<Lathe profile="1 2, 1 0" sides="48"/>""", 6.28)]
    [InlineData("""<Lathe profile="1 0, 1 2" arc="90" thickness="0.5"/>""", 1.178)]
    [InlineData("""<Extrusion points="0 0, 0 2, 1 2, 1 1, 2 1, 2 0" depth="2"/>""", 6)]
    [InlineData("""<Mirror><Box name="ArmR" at="2 0 0"/><Box at="4 0 0"/></Mirror>""", 4)]
    [InlineData("""<Repeat count="3" step="2 0 0"><Around count="4" radius="3"><Box/></Around></Repeat>""", 12)]
    public void Solids_are_closed_face_outwards_and_have_their_size(string solids, double volume)
    {
        var piece = Assert.Single(Make<Figure>($"""<Figure space="true">{solids}</Figure>""").Pieces);
        Assert.InRange(VolumeOf(piece) / volume, 0.98, 1.02);
    }

    [Theory]
    [InlineData("""<Ball radius="0.2 0.3 0.2"/>""")]
    [InlineData("""<Cylinder radius="0.1" height="2"/>""")]
    [InlineData("""<Capsule to="2 0 0" radius="0.1"/>""")]
    [InlineData("""<Tube points="0 0 0 0.05, 0 -1 0 0.1, 1 -2 0 0.05"/>""")]
    [InlineData("""<Lathe profile="0.3 1, 0.2 0.5, 0.4 0" curved="true" thickness="0.05"/>""")]
    public void What_is_round_is_nearly_the_same_with_far_fewer_triangles(string solid)
    {
        World.Cameras.Quality.SimplifiesFigures = true;
        var piece = Make<Figure>($"""<Figure space="true">{solid}</Figure>""").Pieces[0];
        Assert.InRange(VolumeOf(piece.Simple!) / VolumeOf(piece), 0.85, 1.02);
        Assert.InRange(piece.Simple!.Indices.Count, 12, piece.Indices.Count * 0.75);
    }

    private static double VolumeOf(Piece piece)
    {
        var enclosed = 0.0;
        foreach (var corners in piece.Indices.Select(index => piece.Corners[index]).Chunk(3))
        {
            var (a, b, c) = (corners[0].Position, corners[1].Position, corners[2].Position);
            var outwards = Vector3.Cross(c - a, b - a);
            enclosed += Vector3.Dot(a - new Vector3(0.3f, 0.4f, 0.5f), outwards) / 6;
            Assert.All(corners, corner => Assert.True(Vector3.Dot(corner.Normal, outwards) > 0));
        }
        return enclosed;
    }

    [Fact]
    public void A_mirror_makes_twins_of_nodes_and_only_the_skeleton_is_left_to_copy()
    {
        var figure = Make<Figure>("""
            <Figure space="true">
              <Mirror>
                <Object name="ArmR" at="1 2 0" rotation="0 0 90">
                  <Ball/>
                  <Object name="HandR" at="0 -1 0"><OneSide mirrored="true"><Box name="Shield"/></OneSide></Object>
                </Object>
              </Mirror>
            </Figure>
            """);
        Near(new Vector3(2, 2, 0), figure.FindNode("HandR")!.Transform.Position);
        Near(new Vector3(-2, 2, 0), figure.FindNode("HandL")!.Transform.Position);
        Assert.Null(figure.FindNode("HandR")!.FindDeep("Shield"));
        Assert.True(figure.FindNode("HandL")!.FindDeep("Shield")!.Transform.WorldMatrix.GetDeterminant() > 0);
        Assert.Empty(figure.Object.GetBelow<Solid>());
        Assert.Null(figure.Object.FindDeep("Ball"));
    }

    [Fact]
    public void Snow_lies_on_what_looks_up_of_the_models_below_but_not_on_lights()
    {
        var scenery = Make<Scenery>("""
            <Scenery space="true" SnowCover.color="blue">
              <Box color="red"/>
              <Box rotation="0 0 180" color="red"/>
              <Box color="white" glow="1"/>
              <Scenery name="tended" SnowCover.depth="0"><Box color="red"/></Scenery>
              <Scenery name="left"><Box color="red"/></Scenery>
            </Scenery>
            """);
        const uint red = 0xFF0000FF, blue = 0xFFFF0000, white = 0xFFFFFFFF;
        Assert.All(CornersOf(scenery), corner =>
            Assert.Equal(corner.Color == white ? white : corner.Normal.Y > 0.9f ? blue : red, corner.Color));
        Assert.Contains(CornersOf(scenery), corner => corner.Color == blue);
        Assert.DoesNotContain(CornersOf(Below("tended")), corner => corner.Color == blue);
        Assert.Contains(CornersOf(Below("left")), corner => corner.Color == blue);

        Scenery Below(string name) => scenery.Object.FindDeep(name)!.Get<Scenery>()!;
        static IEnumerable<SolidCorner> CornersOf(Model model) => model.Pieces.SelectMany(piece => piece.Corners);
    }

    [Fact]
    public void Scenery_is_few_pieces_and_what_lives_in_it_is_repeated_on_the_ground()
    {
        var scenery = Make<Scenery>("""
            <Scenery space="true">
              <Terrain name="ground" size="14" hills="3" stretch="4"/>
              <Scatter count="200" area="14" clearing="4" on="../ground"><Box size="0.1"/></Scatter>
              <Spots points="5 0 5 0, -5 0 5 90" on="../ground"><Object><Box/><Lamp at="0 2 1"/></Object></Spots>
            </Scenery>
            """);
        var ground = new Terrain { Hills = 3, Stretch = 4 };
        Assert.Equal(2, scenery.Pieces.Length);
        Assert.Collection(
            scenery.Object.GetBelow<Lamp>(),
            lamp => Near(new Vector3(5, ground.HeightAt(5, 5) + 2, 6), lamp.Transform.Position),
            lamp => Near(new Vector3(-4, ground.HeightAt(-5, 5) + 2, 5), lamp.Transform.Position));
        Assert.DoesNotContain(scenery.Pieces[1].Corners, corner => corner.Position.Flat().Length() < 1.8f);
    }

    [Fact]
    public void Scenery_begins_with_what_is_near_and_what_has_patterns_is_a_piece_by_itself()
    {
        var scenery = Make<Scenery>(
            """<Scenery space="true"><Box at="0 0 5"/><Box/><Box at="0 0 3"/><Box pattern="Planks"/></Scenery>""");
        Assert.Equal([false, true], scenery.Pieces.Select(piece => piece.HasDetail));
        var bare = scenery.Pieces[0];
        var ends = bare.Indices.Chunk(3).Select(corners => corners.Max(i => bare.Corners[i].Position.Z)).ToArray();
        Assert.Equal(ends.Order(), ends);
    }

    [Fact]
    public void What_is_too_much_for_one_order_is_split()
    {
        var nodes = string.Concat(Enumerable.Range(0, 60).Select(i => $"""<Box name="Scale{i}"/>"""));
        var dragon = Make<Figure>($"""<Figure space="true">{nodes}</Figure>""");
        Assert.Equal([48, 12], dragon.Pieces.Select(p => p.Nodes.Count));
        var many = Make<Scenery>("""<Scenery space="true"><Repeat count="3000"><Box/></Repeat></Scenery>""");
        Assert.Equal(2, many.Pieces.Length);
        Assert.All(many.Pieces, piece => Assert.Equal(piece.Corners.Count - 1, piece.Indices.Max()));
    }

    [Fact]
    public void A_document_repaints_the_one_that_it_is_made_from()
    {
        Content["body.xml"] =
            """<Figure space="true" Paints.colors="coat red, skin blue"><Box color="coat, skin"/></Figure>""";
        var corners = Make<Figure>("""<Figure from="body" Paints.colors="coat white"/>""").Pieces[0].Corners;
        Assert.All(corners, corner => Assert.Equal(corner.Position.Y < 0 ? 0xFFFFFFFF : 0xFFFF0000, corner.Color));
    }

    [Theory]
    [InlineData("""<Box color="cot"/>""", "\"cot\" is no colour and no paint")]
    [InlineData("""<Box color="coat-much"/>""", "how many percent")]
    [InlineData("""<Tube points="0 0 0 1"/>""", "at least two points")]
    [InlineData("""<Ball sides="5000"/>""", "3 to 96")]
    [InlineData("""<clip name="Wave"><part name="Arm" rotation="0: 1"/></clip>""", "no part \"Arm\"")]
    public void Faults_are_told_with_their_line(string inside, string fault)
    {
        Load($"<Figure space=\"true\" Paints.colors=\"coat red\">\n{inside}</Figure>");
        Assert.StartsWith("2: ", Assert.Single(Faults));
        Assert.Contains(fault, Faults[0]);
    }
}
