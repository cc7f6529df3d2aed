using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>
/// Lays passing colours over the figures on and below its object: the flash of a hit, the blink of the invincible, a
/// fade. The gradient is a light along their edges, the noise a flicker.
/// </summary>
public sealed class UnitMaterialController : Component
{
    private Model[] _models = [];
    private Tween _tween, _alphaTween, _invincibleTween;
    private (Color Color, float ColorRate, float NoiseRate, float GradientRate) _blink;

    /// <summary>The strength of the present colour effect.</summary>
    [Field] public float Value { get; set; }
    [Field] public Color Color { get; set; } = Color.Clear;
    [Field] public float ColorRate { get; set; }
    [Field] public float GrayScaleRate { get; set; }
    [Field] public float NoiseScale { get; set; }
    [Field] public Vector4 NoiseSpeed { get; set; }
    [Field] public float NoiseRate { get; set; }
    [Field] public float GradientRate { get; set; }
    [Field] public float Alpha { get; set; } = 1;

    /// <summary>Water and shade tint the whole figure, each as strongly as its colour is opaque.</summary>
    [Field] public bool UseInWater { get; set; }
    [Field] public Color WaterColor { get; set; } = Color.Clear;
    [Field] public Color WaterHighLightColor { get; set; } = Color.Clear;
    [Field] public float WaterTurbidity { get; set; } = 1;
    [Field] public bool UseFaceShadow { get; set; }
    [Field] public Color FaceShadowColor { get; set; } = Color.Clear;

    /// <summary>While it holds, the values change but the figures don't.</summary>
    public bool Locked { get; private set; }

    public bool IsInvincibleEffectPlaying => _invincibleTween.IsRunning;

    /// <summary>The player's shape doesn't show through it.</summary>
    [Field] public bool IsDense { get; set; }

    /// <summary>Finds the figures. What they hold takes their look by itself.</summary>
    public void OnInitialize()
    {
        _models = [.. Object.GetBelow<Figure>().Where(figure => figure.Object.Parent?.GetAbove<Figure>() is null)];
        foreach (var model in _models) model.IsDense = IsDense;
    }

    [Spare] public void UpdateProperty() => UpdateMaterialProperty();

    public void UpdateMaterialProperty()
    {
        if (Locked) return;
        var wave = MathF.Sin((float)Object.Clock.Time * (NoiseSpeed.Length() + 1) * MathF.Tau + NoiseScale);
        var cover = Color.WithAlpha(Value * ColorRate * (1 - NoiseRate * (wave + 1) / 4));
        var rim = UseInWater && Value <= 0 ? WaterHighLightColor : Color.WithAlpha(Value * GradientRate);
        var tint = TintOf(WaterColor, UseInWater ? WaterTurbidity : 0) * TintOf(FaceShadowColor, UseFaceShadow ? 1 : 0);
        foreach (var model in _models)
        {
            (model.Color, model.Rim, model.Tint) = (cover, rim, tint);
            (model.Grey, model.Alpha) = (Value * GrayScaleRate, Alpha);
        }
    }

    /// <summary>Holds a colour for the duration, then lets it fade over the seconds.</summary>
    public void ChangeColorProperty(
        Color color, float colorRate, float grayScaleRate, float noiseScale, Vector4 noiseSpeed, float noiseRate,
        float gradientRate, float alpha, float duration, float seconds)
    {
        (GrayScaleRate, NoiseScale, NoiseSpeed, Alpha) = (grayScaleRate, noiseScale, noiseSpeed, alpha);
        SetColorProperty(1, color, colorRate, noiseRate, gradientRate);
        _tween.End();
        _tween = World.Tweens.Run(this, 1f, 0f, seconds, static (self, value) => self.Fade(value))
            .After(duration).With(Ease.QuartOut);
    }

    public void SetColorProperty(float value, Color color, float colorRate, float noiseRate, float gradientRate)
    {
        (Value, Color, ColorRate, NoiseRate, GradientRate) = (value, color, colorRate, noiseRate, gradientRate);
        UpdateMaterialProperty();
    }

    public void PlayInvincibleEffect(Color color, float colorRate, float noiseRate, float gradientRate, float seconds)
    {
        _blink = (color, colorRate, noiseRate, gradientRate);
        _invincibleTween.End();
        _invincibleTween = World.Tweens.Run(this, 0f, 1f, seconds, static (self, value) => self.Blink(value))
            .With(Ease.Linear).Repeat(pingPong: true);
    }

    public void StopInvincibleEffect()
    {
        _invincibleTween.End();
        Reset();
    }

    [Spare] public void ChangeAlpha(float fromAlpha, float toAlpha, float seconds)
    {
        _alphaTween.End();
        _alphaTween = World.Tweens.Run(this, fromAlpha, toAlpha, seconds, static (self, alpha) => self.SetAlpha(alpha))
            .With(Ease.QuartOut);
    }

    public void SetAlpha(float value)
    {
        Alpha = value;
        UpdateMaterialProperty();
    }

    public void SetActiveRenderer(bool isActive)
    {
        foreach (var model in _models)
        {
            foreach (var part in model.Object.GetBelow<Visible>()) part.Enabled = isActive;
        }
    }

    /// <summary>Draws a line of this colour round what others hide of it.</summary>
    public void ShowThrough(Color color)
    {
        foreach (var model in _models) model.Through = color;
    }

    public void Reset()
    {
        (Value, Locked) = (0, false);
        UpdateMaterialProperty();
    }

    public void Lock() => Locked = true;
    public void Unlock() => Locked = false;

    public void Cancel()
    {
        _tween.End();
        _invincibleTween.End();
        _alphaTween.End();
    }

    [Spare] public void DebugChangeColor(Color color) => ChangeColorProperty(color, 1, 0, 0, default, 0, 0, 1, 0, 2);

    private static Color TintOf(Color color, float strength) =>
        Color.Lerp(Color.White, color.WithAlpha(1), color.A * strength);

    private void Blink(float value) =>
        SetColorProperty(value, _blink.Color, _blink.ColorRate, _blink.NoiseRate, _blink.GradientRate);

    private void Fade(float value)
    {
        if (IsInvincibleEffectPlaying) return;
        Value = value;
        UpdateMaterialProperty();
    }
}
