using System.Numerics;

namespace Pelk.Animation;

// One for each family of shaders: its fields, and the shader that reads them.

public sealed class SyncMaterial_CardEffect : SyncMaterialPropertyBase
{
    [Field] public Color addColor = Color.Black;

    protected override string Shade => """
        uniform vec4 _AddColor;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            return vec4(min(picture.rgb + _AddColor.rgb * picture.a, vec3(picture.a)), picture.a) * tint;
        }
        """;

    protected override void SyncProperty()
    {
        Set("_AddColor", addColor);
    }
}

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

public sealed class SyncMaterial_GlowParticle : SyncMaterialPropertyBase
{
    [Field] public float texAlphaAmp = 1;
    [Field] public Color glowBaseColor = Color.White;

    protected override string Shade => """
        uniform vec4 _TexAlphaAmp, _GlowBaseColor;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            float light = clamp(picture.a * _TexAlphaAmp.x, 0.0, 1.0);
            return vec4(mix(_GlowBaseColor.rgb, vec3(1.0), light * light), 1.0) * light * _GlowBaseColor.a * tint;
        }
        """;

    protected override void SyncProperty()
    {
        Set("_TexAlphaAmp", texAlphaAmp);
        Set("_GlowBaseColor", glowBaseColor);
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

public sealed class SyncMaterial_MaskUI : SyncMaterialPropertyBase
{
    [Field] public Sprite? maskTexture;
    [Field] public Vector4 mainTex_ST = Whole, maskTex_WorldST = Whole;

    protected override string Shade => """
        uniform sampler2D _MaskTexture;
        uniform vec4 _MaskTexture_Area, _MainTexture_ST, _MaskTexture_WorldST;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 at = place(uv) * _MaskTexture_WorldST.xy + _MaskTexture_WorldST.zw;
            return repeated(_MainTex, _MainTex_Area, _MainTexture_ST, place(uv)) * tint
                * pick(_MaskTexture, _MaskTexture_Area, at).a;
        }
        """;

    protected override void SyncProperty()
    {
        Set("_MaskTexture", maskTexture);
        Set("_MainTexture_ST", mainTex_ST);
        Set("_MaskTexture_WorldST", maskTex_WorldST);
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

public sealed class SyncMaterial_FireScrape : SyncMaterialPropertyBase
{
    [Field] public bool useScreenUV, useMainTextureDistortion;
    [Field] public Sprite? scrapeMap;
    [Field] public Vector4 scrapeMapR_ST = Whole, scrapeMapG_ST = Whole, scrapeMapB_ST = Whole;
    [Field] public Vector4 scrapeScrollSpeedR, scrapeScrollSpeedB;
    [Field] public float scrapeCoefficientR = 1, scrapeThreshold = 1;
    [Field] public float scrapeSmooth, distortionStrength;

    protected override string Shade => """
        uniform sampler2D _ScrapeMap;
        uniform vec4 _ScrapeMap_Area, _ScrapeMapR_ST, _ScrapeMapG_ST, _ScrapeMapB_ST, _ScrapeScrollSpeedR,
            _ScrapeScrollSpeedB, _ScrapeCoefR, _ScrapeThreshold, _ScrapeSmooth, _DistortionStrength, _USE_SCREEN_UV_ON,
            _MAIN_TEX_DIST_ON;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 at = _USE_SCREEN_UV_ON.x > 0.5 ? gl_FragCoord.xy / 1080.0 : place(uv);
            float fire = repeated(_ScrapeMap, _ScrapeMap_Area, _ScrapeMapR_ST, at + _ScrapeScrollSpeedR.xy * _Time.x).a;
            float shape = repeated(_ScrapeMap, _ScrapeMap_Area, _ScrapeMapG_ST, at).a;
            float bend = repeated(_ScrapeMap, _ScrapeMap_Area, _ScrapeMapB_ST, at + _ScrapeScrollSpeedB.xy * _Time.x).a;
            vec4 seen = _MAIN_TEX_DIST_ON.x > 0.5 ? tiled(place(uv) + (bend - 0.5) * _DistortionStrength.x) : picture;
            float scraped = (fire * _ScrapeCoefR.x + shape) / (1.0 + _ScrapeCoefR.x);
            return seen * tint * (1.0 - smoothstep(_ScrapeThreshold.x - _ScrapeSmooth.x, _ScrapeThreshold.x + 0.001, scraped));
        }
        """;

    protected override void SyncProperty()
    {
        Set("_USE_SCREEN_UV_ON", useScreenUV);
        Set("_MAIN_TEX_DIST_ON", useMainTextureDistortion);
        Set("_ScrapeMap", scrapeMap);
        Set("_ScrapeMapR_ST", scrapeMapR_ST);
        Set("_ScrapeScrollSpeedR", scrapeScrollSpeedR);
        Set("_ScrapeCoefR", scrapeCoefficientR);
        Set("_ScrapeMapG_ST", scrapeMapG_ST);
        Set("_ScrapeThreshold", scrapeThreshold);
        Set("_ScrapeSmooth", scrapeSmooth);
        Set("_ScrapeMapB_ST", scrapeMapB_ST);
        Set("_ScrapeScrollSpeedB", scrapeScrollSpeedB);
        Set("_DistortionStrength", distortionStrength);
    }
}

public sealed class SyncMaterial_SingleOverlay : SyncMaterialPropertyBase
{
    [Field] public bool useScreenUV, usePolarUV, useMaskTexture;
    [Field] public Sprite? overlayTexture, maskTexture;
    [Field] public Color overlayColor, addColor;
    [Field] public Vector4 overlayTextureST = Whole;
    [Field] public Vector4 overlayScrollSpeed;
    [Field] public float overlayAlphaThreshold, overlayAlphaThresholdSmooth, polarRotate;
    [Field] public float polarScale = 1;

    protected override string Shade => """
        uniform sampler2D _OverlayTexture, _MaskTexture;
        uniform vec4 _OverlayTexture_Area, _MaskTexture_Area, _OverlayTexture_ST, _OverlayColor, _AddColor,
            _OverlayScrollSpeed, _OverlayAlphaThreshold, _OverlayAlphaThresholdSmooth, _PolarRotate, _PolarScale,
            _USE_SCREEN_UV_ON, _USE_POLAR_UV_ON, _USE_MASK_TEXTURE_ON;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 at = _USE_SCREEN_UV_ON.x > 0.5 ? gl_FragCoord.xy / 1080.0 : place(uv);
            if (_USE_POLAR_UV_ON.x > 0.5)
            {
                vec2 away = place(uv) - 0.5;
                at = vec2(atan(away.y, away.x) / 6.2831853 + _PolarRotate.x, length(away) * _PolarScale.x);
            }
            vec4 over = repeated(_OverlayTexture, _OverlayTexture_Area, _OverlayTexture_ST, at + _OverlayScrollSpeed.xy * _Time.x);
            over *= smoothstep(_OverlayAlphaThreshold.x, _OverlayAlphaThreshold.x + _OverlayAlphaThresholdSmooth.x + 0.001, over.a);
            over *= opaque(_OverlayColor) * picture.a;
            if (_USE_MASK_TEXTURE_ON.x > 0.5) over *= pick(_MaskTexture, _MaskTexture_Area, place(uv)).a;
            vec4 seen = over + picture * (1.0 - over.a);
            return vec4(seen.rgb + _AddColor.rgb * seen.a, seen.a) * tint;
        }
        """;

    protected override void SyncProperty()
    {
        Set("_USE_SCREEN_UV_ON", useScreenUV);
        Set("_USE_POLAR_UV_ON", usePolarUV);
        Set("_USE_MASK_TEXTURE_ON", useMaskTexture);
        Set("_OverlayTexture", overlayTexture);
        Set("_OverlayColor", overlayColor);
        Set("_OverlayTexture_ST", overlayTextureST);
        Set("_OverlayScrollSpeed", overlayScrollSpeed);
        Set("_OverlayAlphaThreshold", overlayAlphaThreshold);
        Set("_OverlayAlphaThresholdSmooth", overlayAlphaThresholdSmooth);
        Set("_AddColor", addColor);
        Set("_PolarRotate", polarRotate);
        Set("_PolarScale", polarScale);
        Set("_MaskTexture", maskTexture);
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
