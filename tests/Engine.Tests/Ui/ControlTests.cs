/*
 * Plays pointer input against buttons, toggles and sliders and compares the events they raise.
 * Tests set up boxes on a Stage, queue moves, presses and taps on its input, and let Play carry
 * them out; a list filled by event handlers then shows what happened and in which order. Slider
 * builds the track and handle that the slider tests share.
 */
using System.Numerics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class ControlTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void AButtonTellsItsStateAndItsClicks()
    {
        var log = new List<string>();
        var button = _stage.Box("button", 0, 0, 100, 100).Add<Button>();
        button.StateChanged += s => log.Add(s.ToString());
        button.Clicked += () => log.Add("click");
        _stage.Input.Move(new(50, 50)).Down(new(50, 50)).Move(new(150, 50)).Move(new(60, 50)).Up(new(60, 50))
            .Move(new(150, 50));
        _stage.Play();
        // The button ends at x 100. Leaving it while pressed shows Normal, coming back shows
        // Pressed again, and letting go inside still counts as a click.
        Assert.Equal(["Over", "Pressed", "Normal", "Pressed", "Over", "click", "Normal"], log);

        log.Clear();
        var group = _stage.Root.Add<CanvasGroup>();
        group.Interactable = false;
        _stage.Input.Tap(new(50, 50));
        _stage.Play();
        button.Interactable = false;
        group.Interactable = true;
        button.Interactable = true;
        button.Object.ActiveSelf = false;
        // The tap does nothing, yet leaves the pointer over the button. Both switches must be on
        // before the state changes, so only the last one brings Over; hiding the button then
        // brings Normal.
        Assert.Equal(["Disabled", "Over", "Normal"], log);
    }

    [Fact]
    public void OneToggleOfAGroupIsOn()
    {
        var group = _stage.Root.Add<ToggleGroup>();
        var log = new List<string>();
        var toggles = Enumerable.Range(0, 3).Select(i => _stage.Box($"{i}", i * 100, 0, 100, 100).Add<Toggle>(t =>
        {
            t.Mark = _stage.Box($"mark {i}", 0, 0, 1, 1);
            t.Group = group;
            // Set before the handler is added, so the log holds only what the taps cause.
            t.IsOn = i == 1;
            t.Changed += on => log.Add($"{i} {on}");
        })).ToArray();
        _stage.Input.Tap(new(250, 50)).Tap(new(250, 50));
        _stage.Play();
        Assert.Equal(["1 False", "2 True"], log);
        Assert.Equal([false, false, true], toggles.Select(t => t.Mark!.ActiveSelf));
        Assert.Equal(toggles[2], group.Current);
    }

    [Theory]
    [InlineData(SliderDirection.Right, 250, 75)]
    [InlineData(SliderDirection.Left, 250, 25)]
    [InlineData(SliderDirection.Right, 999, 100)]
    public void ASliderFollowsThePointer(SliderDirection direction, float x, float expected)
    {
        var slider = Slider(direction);
        slider.SetSilently(50, 0, 100);
        var log = new List<float>();
        slider.Changed += log.Add;
        // Gripped at its edge, the handle keeps that distance.
        _stage.Drag(new(205, 10), new(205, 10), new(x + 5, 10));
        // The middle of the handle goes to x: 250 is 150 of the 200 along the track, so 75, or 25
        // when the direction is Left; 999 stops at the end.
        Assert.Equal([expected], log);
        Assert.Equal(Math.Min(x, 300), slider.Handle!.Position.X, 0.01f);
        _stage.Input.Up(new(x + 5, 10));
        _stage.Play();
        // Pressed beside the handle, it comes to the pointer itself.
        _stage.Drag(new(120, 10), new(120, 10), new(140, 10));
        Assert.Equal(140, slider.Handle.Position.X, 0.01f);
    }

    [Fact]
    public void ASlidersValueAndRangeCanComeInAnyOrder()
    {
        var slider = Slider(SliderDirection.Right);
        slider.Changed += _ => Assert.Fail("Nobody moved it");
        slider.SetSilently(30, 20, 40);
        Assert.Equal((30, 0.5f), (slider.Value, slider.Fraction));

        // The value is written before the range that admits it and must survive that. 70.4 becomes
        // 70, and (70 - 50) / 40 = 0.5.
        var written = new Slider { Value = 70.4f, Minimum = 50, Maximum = 90, WholeNumbers = true };
        Assert.Equal((70, 0.5f), (written.Value, written.Fraction));
        // An empty range gives 0 for the fraction, where a plain division would be 0 / 0.
        slider.SetSilently(5, 3, 3);
        Assert.Equal((3, 0), (slider.Value, slider.Fraction));
    }

    /// <summary>A track from 100 to 300 with a handle of 20 x 20.</summary>
    private Slider Slider(SliderDirection direction)
    {
        var track = _stage.Box("track", 100, 0, 200, 20);
        var handle = _stage.Box("handle", 0, 0, 20, 20, track).Rect;
        handle.Pivot = new Vector2(0.5f, 0);
        return track.Add<Slider>(s => (s.Handle, s.Direction) = (handle, direction));
    }
}
