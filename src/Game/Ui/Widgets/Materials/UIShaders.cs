/*
 * Builds the materials of the interface's picture effects by joining pieces of shader text: a
 * shared prelude, then a shade function that gives the pixel's colour. Create picks the text for
 * an effect and sets starting values; SetSprite, SetTiling and SetTime fill the uniforms later on.
 * They form uniform names from the texture's name, so the spelling in the shader text and in these
 * methods must change together.
 */
namespace VkoUI;

public enum UIShader { Tint, SimpleMask, UVScrollWithMask, RotateLineEffect, Blink }

/// <summary>
/// The shaders of the interface's effects. A picture may lie anywhere in an atlas, so each texture NAME comes with its
/// place, NAME_Area; NAME_ST is its tiling and offset.
/// </summary>
public static class UIShaders
{
    /// <summary>
    /// The clamp in pick keeps filtering from drawing in the atlas's neighbours, and the fixed
    /// level 0 avoids a seam where fract jumps from 1 to 0. With an area of (0.5, 0, 0.25, 0.25),
    /// place turns uv (0.625, 0.125) into (0.5, 0.5). Colours are premultiplied: opaque makes (1,
    /// 1, 1, 0.5) into (0.5, 0.5, 0.5, 0.5).
    /// </summary>
    private const string Common = """
        uniform sampler2D _MainTex;
        uniform vec4 _MainTex_Area;
        uniform vec4 _MainTex_ST;

        // Where a pixel lies in the graphic's own picture, from 0 to 1.
        vec2 place(vec2 uv) { return (uv - _MainTex_Area.xy) / _MainTex_Area.zw; }

        vec4 pick(sampler2D page, vec4 area, vec2 at)
        {
            return textureLod(page, area.xy + clamp(at, 0.004, 0.996) * area.zw, 0.0);
        }

        vec4 tiled(vec2 at) { return pick(_MainTex, _MainTex_Area, fract(at * _MainTex_ST.xy + _MainTex_ST.zw)); }

        vec4 opaque(vec4 color) { return vec4(color.rgb * color.a, color.a); }

        """;

    /// <summary>
    /// Goes with Common into shaders that callers write. It declares _Time, as Masked does, so the
    /// two can't be joined in one shader.
    /// </summary>
    private const string Extras = """
        uniform vec4 _Time;

        // A picture that repeats, by its tiling and offset.
        vec4 repeated(sampler2D page, vec4 area, vec4 tiling, vec2 at)
        {
            return pick(page, area, fract(at * tiling.xy + tiling.zw));
        }

        """;

    /// <summary>
    /// The mask is read by its alpha alone and without tiling, so it stays put while the picture
    /// moves.
    /// </summary>
    private const string Masked = Common + """
        uniform sampler2D _MaskTex;
        uniform vec4 _MaskTex_Area;
        uniform vec4 _Time;

        float mask(vec2 at) { return pick(_MaskTex, _MaskTex_Area, at).a; }

        """;

    private const string Tint = Common + """
        uniform vec4 _Color;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv) { return tiled(place(uv)) * tint * opaque(_Color); }
        """;

    private const string SimpleMask = Masked + """
        vec4 shade(vec4 picture, vec4 tint, vec2 uv) { return tiled(place(uv)) * tint * mask(place(uv)); }
        """;

    /// <summary>
    /// Drift counts in picture widths and heights, and tiled wraps it: place 0.75 with speed 0.1 at
    /// time 5 reads 1.25, which is 0.25. The mask takes the place without the drift.
    /// </summary>
    private const string UVScrollWithMask = Masked + """
        uniform vec4 _XShift, _XSpeed, _YShift, _YSpeed;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 drift = vec2(_XShift.x, _YShift.x) + vec2(_XSpeed.x, _YSpeed.x) * _Time.x;
            return tiled(place(uv) + drift) * tint * mask(place(uv));
        }
        """;

    /// <summary>
    /// The factor 0.7 keeps the turned square inside the effect's picture: a corner lies 0.707 from
    /// the middle, and 0.495 after scaling. _ClockWise of 0 or 1 becomes a sign of -1 or 1. The
    /// light covers the picture by its own alpha, and with _UseMainTex at 0 it stands alone.
    /// </summary>
    private const string RotateLineEffect = Masked + """
        uniform sampler2D _EffectTex;
        uniform vec4 _EffectTex_Area, _EffectColor, _RotationSpeed, _UseMainTex, _ClockWise;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            // The speed is in turns a second.
            float angle = 6.2831853 * fract(_Time.x * _RotationSpeed.x) * (_ClockWise.x * 2.0 - 1.0);
            vec2 turned = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * (place(uv) - 0.5) * 0.7 + 0.5;
            vec4 light = pick(_EffectTex, _EffectTex_Area, turned) * opaque(_EffectColor) * mask(place(uv));
            return (light + picture * _UseMainTex.x * (1.0 - light.a)) * tint;
        }
        """;

    private const string Blink = """
        uniform vec4 _Alpha, _DstBlend;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            // What hides nothing of the ground is added to it.
            vec4 color = picture * tint * _Alpha.x;
            return vec4(color.rgb, _DstBlend.x == 1.0 ? 0.0 : color.a);
        }
        """;

    /// <summary>A material of that shader for the picture that a graphic shows, with default values.</summary>
    public static Material Create(UIShader shader, Graphic? graphic)
    {
        // Mask and effect textures and _Time get no value here, so they are left to the caller.
        var material = shader switch
        {
            UIShader.Tint => new Material(Tint).Set("_Color", Color.White),
            UIShader.SimpleMask => new Material(SimpleMask),
            UIShader.UVScrollWithMask => new Material(UVScrollWithMask)
                .Set("_XShift", 0).Set("_XSpeed", 0).Set("_YShift", 0).Set("_YSpeed", 0),
            UIShader.RotateLineEffect => new Material(RotateLineEffect)
                .Set("_EffectColor", Color.White).Set("_RotationSpeed", 0).Set("_UseMainTex", 0).Set("_ClockWise", 0),
            _ => new Material(Blink).Set("_Alpha", 1).Set("_DstBlend", 10),
        };
        return material.SetSprite("_MainTex", (graphic as Image)?.Sprite).SetTiling("_MainTex", Vector2.One, default);
    }

    /// <summary>A material with a shader of one's own, which may use all that those above share.</summary>
    public static Material Create(string shade) => new Material(Common + Extras + shade)
        .SetSprite("_MainTex", null).SetTiling("_MainTex", Vector2.One, default).Set("_Time", 0);

    /// <summary>Without a picture, plain white.</summary>
    public static Material SetSprite(this Material material, string name, Sprite? sprite)
    {
        // The whole area stands in for a missing sprite, so that place divides by 1 and not by 0.
        var area = sprite?.Uv ?? new Rect(0, 0, 1, 1);
        return material.Set(name, sprite?.Texture)
            .Set(name + "_Area", new Vector4(area.X, area.Y, area.Width, area.Height));
    }

    /// <summary>
    /// Scale goes to xy and offset to zw, the order in which tiled reads them.
    /// </summary>
    public static Material SetTiling(this Material material, string name, Vector2 scale, Vector2 offset) =>
        material.Set(name + "_ST", new Vector4(scale, offset.X, offset.Y));

    /// <summary>For each frame of a shader that moves by itself.</summary>
    public static void SetTime(this Material material, SceneObject owner) =>
        material.Set("_Time", (float)owner.Clock.Time);
}
