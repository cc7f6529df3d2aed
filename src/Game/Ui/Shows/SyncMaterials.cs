using System.Numerics;

namespace Pelk.Animation;

// One for each family of shaders: its fields, and the names under which the shader reads them.

public sealed class SyncMaterial_CardEffect : SyncMaterialPropertyBase
{
    [Field] public Color addColor = Color.Black;

    protected override void SyncProperty()
    {
        Set("_AddColor", addColor);
    }
}

public sealed class SyncMaterial_MainTexture : SyncMaterialPropertyBase
{
    [Field] public Vector4 mainTexture_ST = Whole;

    protected override void SyncProperty()
    {
        Set("_MainTex_ST", mainTexture_ST);
    }
}

public sealed class SyncMaterial_Flicker : SyncMaterialPropertyBase
{
    [Field] public float frequency = 1;
    [Field] public Color addColor = Color.Black;
    [Field] public Color multiplyColor = Color.White;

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
    [Field] public Vector4 mainTex_ST = Whole, maskTex_WorldST = Whole;

    protected override void SyncProperty()
    {
        Set("_MainTexture_ST", mainTex_ST);
        Set("_MaskTexture_WorldST", maskTex_WorldST);
    }
}

public sealed class SyncMaterial_ScrollUI : SyncMaterialPropertyBase
{
    [Field] public Vector4 mainTexST = Whole;
    [Field] public Vector4 scrollSpeed;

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
