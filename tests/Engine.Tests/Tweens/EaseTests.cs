/*
 * Checks the easing functions as a whole, by their ends and their smoothness, then by single known
 * values, and checks curves made from keys.
 */
using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Tests.Tweens;

public class EaseTests
{
    [Fact]
    public void Every_ease_starts_at_0_and_ends_at_1_without_a_jump()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0f, 1f), (ease.At(0), ease.At(1)));
            // A thousandth of the way may change the value by less than 0.05, so a slope of 50
            // within one step counts as a jump.
            for (var i = 0; i < 1000; i++)
                Assert.True(MathF.Abs(ease.At((i + 1) / 1000f) - ease.At(i / 1000f)) < 0.05f, $"{ease} jumps at {i}");
        }
    }

    [Theory]
    [InlineData(Ease.Linear, 0.3f, 0.3f)]
    [InlineData(Ease.SineIn, 0.5f, 0.29289f)]
    [InlineData(Ease.QuadOut, 0.5f, 0.75f)]
    [InlineData(Ease.CubicInOut, 0.25f, 0.0625f)]
    [InlineData(Ease.QuartOut, 0.5f, 0.9375f)]
    [InlineData(Ease.QuintIn, 0.5f, 0.03125f)]
    [InlineData(Ease.ExpoIn, 0.5f, 0.03125f)]
    [InlineData(Ease.CircIn, 0.6f, 0.2f)]
    [InlineData(Ease.BackIn, 0.5f, -0.0876975f)]
    [InlineData(Ease.BackInOut, 0.25f, -0.0996818f)]
    [InlineData(Ease.ElasticOut, 0.2f, 1.25f)]
    [InlineData(Ease.BounceOut, 0.5f, 0.765625f)]
    [InlineData(Ease.BounceIn, 0.5f, 0.234375f)]
    public void Values_on_the_way(Ease ease, float k, float expected) => Assert.Equal(expected, ease.At(k), 1e-5f);

    [Fact]
    public void A_hand_drawn_curve_follows_its_keys_and_slopes()
    {
        // The keys come out of order. At 1, halfway from 0 to 10, the slope 5 adds 5 * 2 / 8 =
        // 1.25 to 5, which gives 6.25; the infinite slope holds 10 until the key at 3.
        var curve = new KeyCurve(
            new CurveKey(2, 10, In: 0, Out: float.PositiveInfinity), new CurveKey(0, 0, Out: 5), new CurveKey(3, 4));
        Assert.Equal([0f, 0f, 6.25f, 10f, 10f, 4f, 4f], new[] { -1, 0, 1, 2, 2.9f, 3, 9 }.Select(curve.At));
        Assert.Equal(0.3f, KeyCurve.Straight().At(0.3f), 1e-6f);
        Assert.Equal(0.104f, KeyCurve.Smooth().At(0.2f), 1e-6f);
    }
}
