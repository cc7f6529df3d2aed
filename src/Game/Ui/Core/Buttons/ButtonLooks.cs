namespace VkoUI;

/// <summary>How a button's picture and label look in one state.</summary>
public sealed class SpriteAndLabel
{
    /// <summary>Without one the picture stays.</summary>
    [Field] public Sprite? sprite { get; set; }

    [Field] public Color spriteColor { get; set; } = Color.White;
    [Field] public Color labelColor { get; set; } = Color.White;

    internal void ApplyTo(Image? image, bool useNativeSize)
    {
        if (image is null) return;
        image.Color = spriteColor;
        if (sprite is null) return;
        image.Sprite = sprite;
        if (useNativeSize) image.SetNativeSize();
    }
}

/// <summary>Further pictures and labels of a button that change together.</summary>
public sealed class ButtonSwap
{
    [Field] public Image[] targetImages { get; set; } = [];
    [Field] public TextLabel[] targetLabels { get; set; } = [];
    [Field] public SpriteAndLabel normal { get; set; } = new();
    [Field] public SpriteAndLabel pressed { get; set; } = new();
    [Field] public SpriteAndLabel disabled { get; set; } = new();
    [Field] public bool useNativeSize { get; set; }

    internal void Show(VkoUIButton.ButtonState state)
    {
        var look = state switch
        {
            VkoUIButton.ButtonState.Pressed => pressed,
            VkoUIButton.ButtonState.Disabled => disabled,
            _ => normal,
        };
        foreach (var image in targetImages) look.ApplyTo(image, useNativeSize);
        foreach (var label in targetLabels) label.Color = look.labelColor;
    }
}
