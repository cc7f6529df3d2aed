/*
 * Keeps one material that holds two gradients, the old and the next, and blends them by a rate
 * that the caller drives. Next moves the gradient of the call before into the old place and
 * returns that same material, so a rate of 0 must be set along with it if the picture is not to
 * jump.
 */
namespace Tarnel;

/// <summary>The material that passes from the gradient before to the next one, by its "_EffectiveRate".</summary>
public sealed class NovelGradientEffectPlayer
{
    /// <summary>
    /// Finds how far a pixel lies along the line between two points: from (0, 0) to (0, 1), a
    /// height of 0.25 gives 0.25. Reflected, the part behind the start mirrors the part before it.
    /// The lower bound of 0.0001 avoids a division by zero where both points are the same.
    /// </summary>
    private const string Shade = """
        uniform vec4 _MultiplyColor, _EndColor, _OldStartColor, _OldEndColor;
        uniform vec4 _GradBeginPos, _GradEndPos, _EnableReflected, _EffectiveRate;
        float along(vec2 uv, vec2 from, vec2 to)
        {
            float share = dot(uv - from, to - from) / max(dot(to - from, to - from), 0.0001);
            return clamp(mix(share, abs(share), _EnableReflected.x), 0.0, 1.0);
        }
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec4 next = mix(_MultiplyColor, _EndColor, along(uv, _GradBeginPos.xy, _GradEndPos.xy));
            vec4 old = mix(_OldStartColor, _OldEndColor, along(uv, _GradBeginPos.zw, _GradEndPos.zw));
            vec4 color = mix(old, next, _EffectiveRate.x);
            return picture * tint * vec4(color.rgb * color.a, color.a);
        }
        """;

    private readonly Material _material = new(Shade);
    /// <summary>
    /// White multiplies to no change, so the first gradient grows out of the plain picture.
    /// </summary>
    private (Color Start, Color End, Vector2 From, Vector2 To) _current = (Color.White, Color.White, default, default);

    public Material Next(Color startColor, Color endColor, Vector2 startPos, Vector2 endPos, bool reflected)
    {
        var old = _current;
        _current = (startColor, endColor, startPos, endPos);
        // Each position vector carries the next gradient's point in its first two numbers and the
        // old one's in the last two.
        return _material.Set("_MultiplyColor", startColor).Set("_EndColor", endColor)
            .Set("_OldStartColor", old.Start).Set("_OldEndColor", old.End)
            .Set("_GradBeginPos", new Vector4(startPos, old.From.X, old.From.Y))
            .Set("_GradEndPos", new Vector4(endPos, old.To.X, old.To.Y)).Set("_EnableReflected", reflected ? 1 : 0);
    }

    /// <summary>A rate that falls now leads to plain white.</summary>
    public void SetResetProperties() => _material.Set("_OldStartColor", Color.White).Set("_OldEndColor", Color.White);
}
