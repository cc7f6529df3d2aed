/*
 * Sets numbers and colours on the materials of graphics. One component writes a single named value
 * in each LateUpdate, to whatever material its target has then; the other gives its own graphic a
 * four-corner shader and fills it from one of two colour sets when asked.
 */
namespace VkoUI;

/// <summary>Lets clips move a named number of whatever material a graphic has.</summary>
public sealed class MaterialAnimationController : Component, ILateUpdate
{
    [Field] public bool IsEnabled { get; set; } = true;
    [Field] public Graphic? target { get; set; }
    [Field] public string propertyName { get; set; } = "";
    [Field] public float Range { get; set; }

    public void LateUpdate()
    {
        // An empty name, a missing target or a target without a material is passed over, so the
        // material may come later or be exchanged.
        if (IsEnabled && propertyName.Length > 0) target?.Material?.Set(propertyName, Range);
    }
}

/// <summary>Colours the graphic on its object from its four corners, by one of two sets.</summary>
public sealed class TransitionMaterialController : Component
{
    /// <summary>
    /// Blends across first, then upwards: part.y is 0 at the bottom. The middle of the top edge
    /// gets half of each top colour and nothing of the bottom ones.
    /// </summary>
    private const string Shade = """
        uniform vec4 _TopLeftColor, _TopRightColor, _BottomLeftColor, _BottomRightColor;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 part = toPart(uv);
            vec4 top = mix(opaque(_TopLeftColor), opaque(_TopRightColor), part.x);
            vec4 bottom = mix(opaque(_BottomLeftColor), opaque(_BottomRightColor), part.x);
            return picture * tint * mix(bottom, top, part.y);
        }
        """;

    [Field] public Gradation leftToRight { get; set; } = new();
    [Field] public Gradation rightToLeft { get; set; } = new();

    public void SetGradationLeftToRight() => Apply(leftToRight);
    public void SetGradationRightToLeft() => Apply(rightToLeft);

    /// <summary>
    /// The colours are read at this call, so a later change to a Gradation shows only after another
    /// call.
    /// </summary>
    private void Apply(Gradation colors)
    {
        if (Get<Graphic>() is not { } graphic) return;
        Shades.Give(graphic, Shade)
            .Set("_TopLeftColor", colors.topLeft).Set("_TopRightColor", colors.topRight)
            .Set("_BottomLeftColor", colors.bottomLeft).Set("_BottomRightColor", colors.bottomRight);
    }

    public sealed class Gradation
    {
        [Field] public Color topLeft { get; set; } = Color.White;
        [Field] public Color topRight { get; set; } = Color.White;
        [Field] public Color bottomLeft { get; set; } = Color.White;
        [Field] public Color bottomRight { get; set; } = Color.White;
    }
}
