using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Ui;

/// <summary>Colours a graphic after the state of the control above it.</summary>
public sealed class StateTint : Component
{
    private Control? _control;
    private Tween _fade;

    [Field] public Color Normal { get; set; } = Color.White;
    [Field] public Color Over { get; set; } = new(0.96f, 0.96f, 0.96f);
    [Field] public Color Pressed { get; set; } = new(0.78f, 0.78f, 0.78f);
    [Field] public Color Disabled { get; set; } = new(0.78f, 0.78f, 0.78f, 0.5f);
    [Field] public Color Selected { get; set; } = new(0.96f, 0.96f, 0.96f);

    /// <summary>How long a change of colour takes.</summary>
    [Field] public float Seconds { get; set; } = 0.1f;

    protected override void OnEnable()
    {
        _control = Object.GetAbove<Control>();
        if (_control is null) return;
        _control.StateChanged += Fade;
        if (Get<Graphic>() is { } graphic) graphic.Color = ColorOf(_control.State);
    }

    protected override void OnDisable()
    {
        if (_control is null) return;
        _control.StateChanged -= Fade;
        _fade.End();
    }

    private void Fade(ControlState state)
    {
        _fade.End();
        if (Get<Graphic>() is not { } graphic) return;
        _fade = World.Tweens.Run(graphic, graphic.Color, ColorOf(state), Seconds, static (g, color) => g.Color = color);
    }

    private Color ColorOf(ControlState state) => state switch
    {
        ControlState.Over => Over,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        ControlState.Selected => Selected,
        _ => Normal,
    };
}
