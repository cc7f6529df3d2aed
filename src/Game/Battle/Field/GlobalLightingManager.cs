/*
 * Gathers the light settings of a stage and copies them in each LateUpdate into one Lighting
 * object. The sky is given that same object on enabling, so later changes reach it without another
 * call. On disabling it gets the plain lighting back. If there are at least two gradient colours,
 * they set the base colour before the copy is made.
 */
using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>The stage's values and switches of light. Clips may move them; its sky is told in every frame.</summary>
public sealed class GlobalLightingManager : Component, ILateUpdate
{
    private readonly Lighting _lighting = new();
    private Sky? _sky;
    /// <summary>
    /// How far the gradient has run, as a share from 0 to 1.
    /// </summary>
    private float _currentTime;

    /// <summary>Without it there is only the sky's own light.</summary>
    [Field] public bool IsLightingEnabled { get; private set; } = true;

    [Field] public Color BaseLightColor { get; set; } = Color.White;
    [Field] public float BaseBrightness { get; set; }
    [Field] public float BaseCharacterBrightness { get; set; }
    [Field] public float CharacterMaxBrightness { get; set; } = 0.1f;
    [Field] public float CharacterMinBrightness { get; set; } = -1;
    [Field] public float CharacterExcludeNearLightStrength { get; set; }
    [Field] public bool EnableLight { get; set; } = true;
    [Field] public bool EnableShadow { get; set; } = true;
    [Field] public bool EnableExcludeNearLight { get; set; } = true;
    [Field] public bool EnableExcludeNearShadow { get; set; } = true;

    /// <summary>Whether a unit darkens in the shade.</summary>
    [Field] public bool EnableShadowArea { get; set; } = true;

    /// <summary>Colours that the light passes through evenly, so many times a second.</summary>
    [Field] public Color[] TimeLightGradient { get; set; } = [];
    /// <summary>
    /// Passes per second: 0.5 takes two seconds for one, and a negative speed runs backwards.
    /// </summary>
    [Field] public float TimeLightSpeed { get; set; } = 1;

    /// <summary>Only units cast shadows then.</summary>
    public bool IsLowSpecMode { get; set; }

    public void EnableLighting(bool enable) => IsLightingEnabled = enable;
    [Spare] public void SwitchEnable() => EnableLighting(!IsLightingEnabled);

    public void LateUpdate()
    {
        // Must precede the copy below, or the tint would lag a frame behind. A single colour has
        // nothing to pass to, so BaseLightColor stays as set.
        if (TimeLightGradient.Length > 1) AdvanceTimeLight();
        var (on, light, plain) = (IsLightingEnabled, _lighting, Lighting.Plain);
        // Switched off, the stage's own values are kept but not passed on, so switching on again
        // restores them.
        light.Tint = on ? BaseLightColor : plain.Tint;
        (light.Brightness, light.FigureBrightness) = on ? (BaseBrightness, BaseCharacterBrightness) : (0, 0);
        light.FigureLimits = on ? new(CharacterMinBrightness, CharacterMaxBrightness) : plain.FigureLimits;
        (light.Lights, light.Shades) = (on && EnableLight, on && EnableShadow);
        (light.FarLights, light.FarShades) = (on && EnableExcludeNearLight, on && EnableExcludeNearShadow);
        (light.ShadesFigures, light.FarShareOfFigures) = (on && EnableShadowArea, CharacterExcludeNearLightStrength);
        // Does not depend on the lighting switch: low mode takes the shadows of scenery in either
        // case.
        light.SceneryCastsShadows = !IsLowSpecMode;
    }

    protected override void OnEnable()
    {
        // Looked up at each enabling. Without a stage manager above or a sky below it this stays
        // null, and the values go nowhere.
        _sky = Object.GetAbove<StageManager>()?.Object.GetBelow<Sky>().FirstOrDefault();
        _sky?.Lighting = _lighting;
    }

    protected override void OnDisable() => _sky?.Lighting = Lighting.Plain;

    private void AdvanceTimeLight()
    {
        _currentTime += Object.Clock.Delta * TimeLightSpeed;
        // Wraps both ways: 1.25 becomes 0.25, and −0.25 becomes 0.75.
        _currentTime -= MathF.Floor(_currentTime);
        var place = _currentTime * (TimeLightGradient.Length - 1);
        // With four colours and a time of 0.5 the place is 1.5: halfway between colours 1 and 2.
        // The limit keeps index + 1 inside the array if rounding brings the time to exactly 1.
        var index = Math.Min((int)place, TimeLightGradient.Length - 2);
        BaseLightColor = Color.Lerp(TimeLightGradient[index], TimeLightGradient[index + 1], place - index);
    }
}
