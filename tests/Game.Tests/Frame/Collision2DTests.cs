/*
 * Checks the contact point of a circle and a box, with the arguments in either order and with one
 * shape missing.
 */
using System.Numerics;
using Tarnel.Engine.Triggers;

namespace Tarnel.Tests.Frame;

public sealed class Collision2DTests
{
    [Fact]
    public void Shapes_touch_on_the_rim_of_the_circle_whichever_is_named_first()
    {
        using var world = new World();
        var (ball, box) = (new SceneObject("ball").Add<SphereCollider>(), new SceneObject("box").Add<BoxCollider>());
        (ball.Radius, ball.Transform.LocalScale) = (1, new Vector3(2));
        box.Transform.Position = new Vector3(0, 3, 0);

        // The radius of 1 is doubled by the scale, so the rim towards the box lies at a height of
        // 2.
        Assert.Equal(new Vector3(0, 2, 0), Collision2DUtility.CalcContact(ball, box));
        Assert.Equal(new Vector3(0, 2, 0), Collision2DUtility.CalcContact(box, ball));
        Assert.Equal(Vector3.Zero, Collision2DUtility.CalcContact(ball, null));
    }
}
