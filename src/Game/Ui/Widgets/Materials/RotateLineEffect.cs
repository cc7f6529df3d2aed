namespace VkoUI;

/// <summary>An image in which a light turns behind a mask, such as the line of a frame.</summary>
public sealed class RotateLineEffect : Image, ILateUpdate
{
    [Field] public Sprite? effectTexture { get; set; }
    [Field] public Sprite? maskTexture { get; set; }
    [Field] public Color effectColor { get; set; } = Color.White;

    /// <summary>Whether its own picture shows below the light.</summary>
    [Field] public bool useMainTex { get; set; }
    [Field] public bool clockwise { get; set; }

    /// <summary>Turns a second.</summary>
    [Field] public float rotationSpeed { get; set; }

    /// <summary>Takes up its settings.</summary>
    public void UpdateInspector() => (Material ??= UIShaders.Create(UIShader.RotateLineEffect, this))
        .SetSprite("_MainTex", Sprite).SetSprite("_EffectTex", effectTexture).SetSprite("_MaskTex", maskTexture)
        .Set("_EffectColor", effectColor).Set("_RotationSpeed", rotationSpeed)
        .Set("_UseMainTex", useMainTex ? 1 : 0).Set("_ClockWise", clockwise ? 1 : 0);

    public void LateUpdate() => Material?.SetTime(Object);

    protected override void OnCreate() => UpdateInspector();
}
