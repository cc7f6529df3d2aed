namespace Pelk.Animation;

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

/// <summary>Lets a picture grow out of its middle: with a scale of 1 all of it is there.</summary>
public sealed class SyncMaterial_QuestImageEffect : SyncMaterialPropertyBase
{
    [Field] public float effectMaskScale = 1;

    protected override string Shade => """
        uniform vec4 _EffectMaskScale;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            float away = length(place(uv) - 0.5) / (0.8 * _EffectMaskScale.x + 0.0001);
            return picture * tint * (1.0 - smoothstep(0.9, 1.0, away));
        }
        """;

    protected override void SyncProperty() => Set("_EffectMaskScale", effectMaskScale);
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
