using System.Numerics;

namespace Tarnel.Tests.Ui;

public sealed class SimpleTweenTests
{
    [Theory]
    [InlineData(SimpleTweenBase.TweenType.Once, 100, 1)]
    [InlineData(SimpleTweenBase.TweenType.Loop, 25, 2)]
    [InlineData(SimpleTweenBase.TweenType.PingPong, 25, 1)]
    public void Legs_follow_each_other_and_a_pause_is_left_out(SimpleTweenBase.TweenType type, float y, int finishes)
    {
        using var world = new World();
        var moved = new SceneObject("Moved");
        moved.Transform.LocalPosition = new Vector3(10, 0, 0);
        var tween = moved.Add<SimpleTweenLocalPosition>();
        MarkedField.Find(tween.GetType(), "tweenType")!.Set(tween, type);
        var finished = 0;
        tween.onFinish += () => finished++;

        tween.Play(default, new Vector3(0, 100, 0), 1, moved.Transform, rate: 0.5f);
        Assert.Equal(new Vector3(10, 50, 0), moved.Transform.LocalPosition);
        tween.PauseTween();
        world.StepUntil(() => false, 100);
        tween.RasumeTween();
        world.StepUntil(() => false, 30 + 60 + 15);
        Assert.Equal(y, moved.Transform.LocalPosition.Y, 4f);
        Assert.Equal(finishes, finished);
    }
}
