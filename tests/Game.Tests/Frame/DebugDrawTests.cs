/*
 * Checks the meshes and the shapes used for debug drawing, by counting vertices and triangles and
 * by reading what the painter holds after a world step.
 */
using System.Numerics;

namespace Tarnel.Tests.Frame;

public sealed class DebugDrawTests
{
    [Fact]
    public void Each_face_is_a_grid_of_its_own_and_all_look_outwards()
    {
        var creator = new MeshCreator();
        var (cube, ball) = (creator.CreateCube(1), creator.CreateSphere(3));
        // The argument halves each face that many times: 1 gives 2 × 2 cells, so 6 × 3 × 3 = 54
        // vertices and 6 × 4 × 2 = 48 triangles; 3 gives 8 × 8 cells.
        Assert.Equal((54, 48), (cube.Vertices.Length, cube.Triangles.Length / 3));
        Assert.Equal((486, 768), (ball.Vertices.Length, ball.Triangles.Length / 3));
        Assert.All(ball.Vertices, corner => Assert.Equal(1, Vector3.Dot(corner.Position, corner.Normal), 0.02f));
    }

    [Fact]
    public void A_prediction_reaches_the_way_its_unit_faces_and_lasts_one_frame()
    {
        using var world = new World();
        new SceneObject("Foe").Add(new SampleUnit { Reach = 4 }).Transform.Position = new Vector3(10, 3, 2);
        var triggers = new SceneObject("Debug").Add(new DebugDrawTriggers { IsActive = true, UsePreDiction = true });
        world.Step();
        var shape = Assert.Single(world.Only<DebugPainter>().Shapes);
        // The reach of 4 becomes a half-length of 2 around x = 7, covering 5 to 9 in front of the
        // unit at 10, flat at height 0.
        Assert.Equal((new Vector3(7, 0, 2), new Vector3(2, 0, 1)), (shape.Position, shape.Half));
        triggers.IsActive = false;
        world.Step();
        Assert.Empty(world.Only<DebugPainter>().Shapes);
    }
}
