namespace VkoUI;

/// <summary>Writes a slider's value into the label on its object, whoever has moved it.</summary>
public sealed class UISliderReadout : Component, IUpdate
{
    [Field] private readonly Slider _slider = null!;
    private int? _shown;

    public void Update()
    {
        var value = (int)MathF.Round(_slider.Value);
        if (value == _shown) return;
        _shown = value;
        Get<TextLabel>()?.Text = Wording.Culture.Number(value);
    }
}
