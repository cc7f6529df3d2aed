/*
 * Ties buttons and sliders to labels that tell their state. All three buttons go through Count,
 * which keeps _presses and its label in agreement. Both sliders go through ShowValues, which
 * writes both texts anew from the current values, whichever slider moved. The steps click and drag
 * the controls, then compare labels and values.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Interface", "Controls",
    "Buttons, switches and sliders. Each shows when it is pointed at, when it is pressed and when it can't be used.")]
public sealed class ControlsPage : GalleryPage
{
    [Field] private readonly Button _count = null!;
    [Field] private readonly Button _quiet = null!;
    [Field] private readonly Button _off = null!;
    [Field] private readonly TextLabel _counter = null!;
    [Field] private readonly Toggle _ember = null!;
    [Field] private readonly Toggle _frost = null!;
    [Field] private readonly Slider _warmth = null!;
    [Field] private readonly TextLabel _warmthText = null!;
    [Field] private readonly Slider _steps = null!;
    [Field] private readonly TextLabel _stepsText = null!;
    private int _presses;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Press the first button twice", "click count", "click count", "expect counter \"Pressed 2 times\""),
        Step("One that is off does nothing", "click off", "expect counter \"Pressed 2 times\""),
        Step("Frost on, so ember off", "click frost"),
        Check("Only frost is on", () => _frost.IsOn && !_ember.IsOn),
        Drag("Pull the handle to the right", () => _warmth.Handle!, new(400, 0)),
        Check("It stops at its end", () => _warmth.Value == 1),
        Drag("Pull the other one a little", () => _steps.Handle!, new(70, 0)),
        Check("It moves by whole steps", () => _steps.Value == 4),
    ];

    protected override void OnCreate()
    {
        _count.Clicked += () => Count(_presses + 1);
        // Counts just as the first button does, so a press that got through would show "Pressed 3
        // times" and fail the step.
        _off.Clicked += () => Count(_presses + 1);
        _quiet.Clicked += () => Count(0);
        _warmth.Changed += _ => ShowValues();
        _steps.Changed += _ => ShowValues();
        // Fills both labels before a slider has been moved.
        ShowValues();
    }

    private void Count(int presses)
    {
        _presses = presses;
        // 0 gives "Not pressed yet", 1 gives "Pressed 1 time" and 2 gives "Pressed 2 times".
        _counter.Text = presses == 0 ? "Not pressed yet" : $"Pressed {presses} time{(presses == 1 ? "" : "s")}";
    }

    private void ShowValues()
    {
        // Takes the value as a share of one: 0.25 reads "25 % warm".
        _warmthText.Text = $"{_warmth.Value * 100:0} % warm";
        _stepsText.Text = $"{_steps.Value:0} of {_steps.Maximum:0} logs";
    }
}
