namespace Pelk.Animation;

// One for each family of shaders: its fields, and the shader that reads them.

public sealed class SyncMaterial_MainTexture : SyncMaterialPropertyBase
{
    [Field] public Vector4 mainTexture_ST = Whole;

    /// <summary>Added to the place, for a clip that doesn't know it.</summary>
    [Field] public Vector2 shift;

    protected override string Shade => """
        vec4 shade(vec4 picture, vec4 tint, vec2 uv) { return tiled(place(uv)) * tint; }
        """;

    protected override void SyncProperty()
    {
        Set("_MainTex_ST", mainTexture_ST + new Vector4(0, 0, shift.X, shift.Y));
    }
}

public sealed class SyncMaterial_Flicker : SyncMaterialPropertyBase
{
    [Field] public float frequency = 1;
    [Field] public Color addColor = Color.Black;
    [Field] public Color multiplyColor = Color.White;

    protected override string Shade => """
        uniform vec4 _Frequency, _AddColor, _MultiplyColor;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            // Two beats that seldom meet look like a flame.
            float turn = _Time.x * _Frequency.x * 6.2831853;
            float beat = 0.5 + 0.25 * sin(turn) + 0.25 * sin(turn * 2.7 + 1.3);
            vec4 seen = picture * tint;
            return vec4(seen.rgb * mix(vec3(1.0), _MultiplyColor.rgb, beat) + _AddColor.rgb * beat * seen.a, seen.a);
        }
        """;

    protected override void SyncProperty()
    {
        Set("_Frequency", frequency);
        Set("_AddColor", addColor);
        Set("_MultiplyColor", multiplyColor);
    }
}

public sealed class SyncMaterial_GlowUI : SyncMaterialPropertyBase
{
    [Field] public float glowFactor;
    [Field] public float texAlphaAmp = 1;
    [Field] public Color glowBaseColor = Color.White;
    [Field] public BlendMode blendMode;

    protected override string Shade => """
        uniform vec4 _GlowFactor, _TexAlphaAmp, _GlowBaseColor, _DstBlend;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            float light = clamp(picture.a * _TexAlphaAmp.x, 0.0, 1.0);
            vec3 color = mix(_GlowBaseColor.rgb, vec3(1.0), clamp(light * _GlowFactor.x, 0.0, 1.0));
            return vec4(color, _DstBlend.x == 1.0 ? 0.0 : 1.0) * light * tint.a;
        }
        """;

    protected override void SyncProperty()
    {
        Set("_GlowFactor", glowFactor);
        Set("_TexAlphaAmp", texAlphaAmp);
        Set("_GlowBaseColor", glowBaseColor);
        UpdateBlendMode(blendMode);
    }
}

public sealed class SyncMaterial_ScrollUI : SyncMaterialPropertyBase
{
    [Field] public Vector4 mainTexST = Whole;
    [Field] public Vector4 scrollSpeed;

    protected override string Shade => """
        uniform vec4 _ScrollSpeed;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv) { return tiled(place(uv) + _ScrollSpeed.xy * _Time.x) * tint; }
        """;

    protected override void SyncProperty()
    {
        Set("_MainTex_ST", mainTexST);
        Set("_ScrollSpeed", scrollSpeed);
    }
}

public sealed class SyncMaterial_OverlayDissolve : SyncMaterialPropertyBase
{
    [Field] public Sprite? overlayTexture, dissolveMap, dissolveMap2;
    [Field] public Color overlayColorR, overlayColorG, dissolveEdgeColor, addColor;
    [Field] public Vector4 overlayTextureRScale = Whole, overlayTextureGScale = Whole, dissolveMap_ST = Whole;
    [Field] public Vector4 dissolveMap2_ST = Whole;
    [Field] public Vector4 overlayScrollSpeedR, overlayScrollSpeedG;
    [Field] public float overlayAlphaThreshold, overlayAlphaThresholdSmooth, grayscaleCoefficient;
    [Field] public float grayscaleLuminance, dissolveFactor, dissolveEdgeWidth, dissolveEdgeAlphaThreshold;
    [Field] public float dissolveTex2ColorOffset;
    [Field] public Color tint = Color.White;

    protected override string Shade => """
        uniform sampler2D _OverlayTexture, _DissolveMap, _DissolveMap2;
        uniform vec4 _OverlayTexture_Area, _DissolveMap_Area, _DissolveMap2_Area, _DissolveMap_ST, _DissolveMap2_ST,
            _OverlayColorR, _OverlayColorG, _OverlayTextureRScale, _OverlayTextureGScale, _OverlayScrollSpeedR,
            _OverlayScrollSpeedG, _OverlayAlphaThreshold, _OverlayAlphaThresholdSmooth, _GrayscaleCoefficient,
            _GrayscaleLuminance, _DissolveFactor, _DissolveEdgeColor, _DissolveEdgeWidth, _DissolveEdgeAlphaThreshold,
            _DissolveTex2ColorOffset, _AddColor, _Color;

        vec4 overlay(vec4 scale, vec4 speed, vec4 color, vec2 at)
        {
            float seen = repeated(_OverlayTexture, _OverlayTexture_Area, scale, at + speed.xy * _Time.x).a;
            return opaque(color)
                * smoothstep(_OverlayAlphaThreshold.x, _OverlayAlphaThreshold.x + _OverlayAlphaThresholdSmooth.x + 0.001, seen);
        }

        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 at = place(uv);
            vec4 seen = picture * opaque(_Color) * tint;
            vec4 first = overlay(_OverlayTextureRScale, _OverlayScrollSpeedR, _OverlayColorR, at) * seen.a;
            vec4 second = overlay(_OverlayTextureGScale, _OverlayScrollSpeedG, _OverlayColorG, at) * seen.a;
            seen = first + seen * (1.0 - first.a);
            seen = second + seen * (1.0 - second.a);
            float grey = dot(seen.rgb, vec3(0.3, 0.59, 0.11)) + _GrayscaleLuminance.x * seen.a;
            seen.rgb = mix(seen.rgb, vec3(grey), _GrayscaleCoefficient.x) + _AddColor.rgb * seen.a;
            // What the maps show faintly goes first, with a burning edge.
            float map = repeated(_DissolveMap, _DissolveMap_Area, _DissolveMap_ST, at).a;
            map = mix(map, repeated(_DissolveMap2, _DissolveMap2_Area, _DissolveMap2_ST, at).a, _DissolveTex2ColorOffset.x);
            float left = map - _DissolveFactor.x * (1.001 + _DissolveEdgeWidth.x) + _DissolveEdgeWidth.x;
            float burning = 1.0 - smoothstep(_DissolveEdgeAlphaThreshold.x, _DissolveEdgeWidth.x + 0.001, left);
            seen.rgb = mix(seen.rgb, _DissolveEdgeColor.rgb * seen.a, burning * step(0.001, _DissolveFactor.x));
            return seen * step(0.0, left);
        }
        """;

    protected override void SyncProperty()
    {
        Set("_OverlayTexture", overlayTexture);
        Set("_OverlayColorR", overlayColorR);
        Set("_OverlayTextureRScale", overlayTextureRScale);
        Set("_OverlayScrollSpeedR", overlayScrollSpeedR);
        Set("_OverlayColorG", overlayColorG);
        Set("_OverlayTextureGScale", overlayTextureGScale);
        Set("_OverlayScrollSpeedG", overlayScrollSpeedG);
        Set("_OverlayAlphaThreshold", overlayAlphaThreshold);
        Set("_OverlayAlphaThresholdSmooth", overlayAlphaThresholdSmooth);
        Set("_GrayscaleCoefficient", grayscaleCoefficient);
        Set("_GrayscaleLuminance", grayscaleLuminance);
        Set("_DissolveMap", dissolveMap);
        Set("_DissolveMap_ST", dissolveMap_ST);
        Set("_DissolveMap2", dissolveMap2);
        Set("_DissolveMap2_ST", dissolveMap2_ST);
        Set("_DissolveFactor", dissolveFactor);
        Set("_DissolveEdgeColor", dissolveEdgeColor);
        Set("_DissolveEdgeWidth", dissolveEdgeWidth);
        Set("_DissolveEdgeAlphaThreshold", dissolveEdgeAlphaThreshold);
        Set("_DissolveTex2ColorOffset", dissolveTex2ColorOffset);
        Set("_AddColor", addColor);
        Set("_Color", tint);
    }
}
