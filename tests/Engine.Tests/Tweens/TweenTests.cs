/*
 * Runs tweens in a World and compares the values they set with those expected frame by frame. Run
 * starts a tween on the shared object whose setter appends to _values, Step moves the world on,
 * and AssertValues compares the whole list, so a missing or extra call fails as well as a wrong
 * value. Durations are given in frames of 1/60 second, the time by which a step moves the world.
 */
using System.Numerics;
using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Tests.Tweens;

public sealed class TweenTests : IDisposable
{
    private readonly World _world = new();
    private readonly SceneObject _object;
    private readonly List<float> _values = [];
    private readonly List<string> _calls = [];

    public TweenTests() => _object = new SceneObject("Box");

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Divides by 60, so the default of 4 frames sets 0.25, 0.5, 0.75 and 1 in four steps.
    /// </summary>
    private Tween Run(float to = 1, float frames = 4, float from = 0) =>
        _world.Tweens.Run(_object, from, to, frames / 60, (_, value) => _values.Add(value));

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++) _world.Step();
    }

    private void AssertValues(params float[] expected)
    {
        Assert.Equal(expected.Length, _values.Count);
        for (var i = 0; i < expected.Length; i++) Assert.Equal(expected[i], _values[i], 1e-4f);
    }

    [Fact]
    public void Runs_over_its_frames_and_lands_exactly_on_its_target()
    {
        Run(to: 0.7f, frames: 30, from: 0.1f).With(Ease.SineInOut).Then(() => _calls.Add("done"));
        // One step short of the 30 frames the callback must be silent; the surplus steps
        // afterwards show that no 31st value is set.
        Step(29);
        Assert.Empty(_calls);
        Step(5);
        Assert.Equal((30, 0.7f), (_values.Count, _values[^1]));
        Assert.Equal(["done"], _calls);
    }

    [Fact]
    public void Delays_repeats_and_goes_to_and_fro()
    {
        Run().After(2 / 60f).Repeat(2);
        Step(12);
        // The delay ends in the second step, which sets 0. The first pass ends where the second
        // begins, so 0 stands there in place of 1, and only the last pass reaches 1.
        AssertValues(0, 0.25f, 0.5f, 0.75f, 0, 0.25f, 0.5f, 0.75f, 1);
        _values.Clear();

        // Both slopes are 2, which makes the curve a straight line from 0 to 2; the way back ends
        // at 0, not at the target.
        Run().Repeat(2, pingPong: true).With(new KeyCurve(new CurveKey(0, 0, 0, 2), new CurveKey(1, 2, 2)));
        Step(12);
        AssertValues(0.5f, 1, 1.5f, 2, 1.5f, 1, 0.5f, 0);
        _values.Clear();

        Run(frames: 0);
        Step(2);
        AssertValues(1);
    }

    [Fact]
    public void Changes_places_and_colours()
    {
        var place = new Vector3();
        _world.Tweens.Run(_object, Vector3.Zero, new Vector3(2, 4, 6), 2 / 60f, (_, value) => place = value);
        _world.Tweens.Run(_object, new Vector2(1), new Vector2(3), 2 / 60f, (o, value) => o.Name = value.ToString());
        var color = Color.Clear;
        _world.Tweens.Run(_object, Color.Clear, Color.White, 2 / 60f, (_, value) => color = value);
        Step(2);
        Assert.Equal((new Vector3(2, 4, 6), "<3, 3>", Color.White), (place, _object.Name, color));
    }

    [Theory]
    [InlineData(TweenEnd.Cancel, 0.5f, 0, TaskStatus.Canceled)]
    [InlineData(TweenEnd.Complete, 0.5f, 1, TaskStatus.RanToCompletion)]
    [InlineData(TweenEnd.Finish, 1f, 1, TaskStatus.RanToCompletion)]
    public void Each_way_of_ending_decides_about_value_completion_and_wait(
        TweenEnd how, float value, int completions, TaskStatus awaited)
    {
        var other = new SceneObject("Other");
        foreach (var end in new Action<Tween>[]
                 {
                     tween => tween.End(how),
                     tween => _world.Tweens.End(tween.Id, how),
                     _ => _world.Tweens.EndOf(_object, how),
                     _ => _world.Tweens.EndGroup("story", how),
                 })
        {
            _values.Clear();
            _calls.Clear();
            // Differs in object and in group, though its group's name contains the other's, and
            // must outlive each way of ending. It lasts 60 steps, so it can't end by itself here.
            var left = _world.Tweens.Run(other, 0, 1, 1, (_, _) => { }).In("other story");
            var tween = Run().In("story").Then(() => _calls.Add("done"));
            var wait = tween.Done;
            Step(2);
            end(tween);
            // The second end must change nothing, or the callback would count twice.
            end(tween);
            Step(6);
            Assert.Equal((value, completions, awaited), (_values[^1], _calls.Count, wait.Status));
            Assert.Equal((false, true), (tween.IsRunning, left.IsRunning));
        }
    }

    [Fact]
    public void Follows_its_owners_clock_and_ends_with_its_owner()
    {
        _object.Clock = _world.Clock.Child("Battle");
        _object.Clock.Scale = 0.5f;
        var tween = Run();
        Step(2);
        _object.Clock.Paused = true;
        Step(2);
        _object.Clock.Paused = false;
        _world.Tweens.Pause(_object);
        Step(2);
        // At half speed a step is worth 0.125. Six steps leave four values, none beyond 0.25, so
        // neither pause lets time through.
        AssertValues(0.125f, 0.25f, 0.25f, 0.25f);

        var wait = tween.Done;
        _object.Destroy();
        Step(2);
        Assert.Equal((false, TaskStatus.Canceled, 4), (tween.IsRunning, wait.Status, _values.Count));
    }

    [Fact]
    public void Callbacks_may_start_and_end_tweens()
    {
        var victim = Run();
        Tween next = default;
        _world.Tweens.Call(_object, 1 / 60f, () =>
        {
            // Ends the victim, this very call and the tween started after it, which thereby never
            // sets a value; the new one waits for the next step to set its first.
            _world.Tweens.EndOf(_object);
            next = Run(to: 8, frames: 2);
        });
        var later = Run();
        Step(1);
        AssertValues(0.25f);
        Assert.Equal((false, false, true), (victim.IsRunning, later.IsRunning, next.IsRunning));
        Step(2);
        AssertValues(0.25f, 4, 8);
        // The handle of a tween that has ended reaches none that reuses its place.
        victim.End();
        Run();
        later.End();
        next.End();
        Step(1);
        AssertValues(0.25f, 4, 8, 0.25f);
    }

    [Fact]
    public void A_failing_setter_ends_its_tween_and_no_other()
    {
        using var log = Log.Capture();
        var broken = _world.Tweens.Run(_object, 0f, 1, 1, (_, _) => throw new FormatException("bad"));
        Run();
        Step(4);
        Assert.False(broken.IsRunning);
        Assert.Equal(1, _values[^1]);
        Assert.Contains("Box", Assert.Single(log.Errors));
    }

    [Fact]
    public void Stepping_allocates_nothing()
    {
        for (var i = 0; i < 100; i++) _world.Tweens.Run(_object, 0, 1, 100, static (o, value) => o.Layer = (int)value);
        // Lets one-time allocations happen before counting; the tweens last 100 seconds, so none
        // ends within the 110 steps.
        Step(10);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
