namespace VkoUI;

/// <summary>Cuts a ring out of a graphic, and puts that where a button was pressed. Clips move its ranges.</summary>
public sealed class WaveController : Component, ILateUpdate
{
    private const string Shade = """
        uniform vec4 _LimitIn, _LimitOut;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            float far = length(toPart(uv) * 2.0 - 1.0);
            float within = smoothstep(_LimitIn.x, max(_LimitOut.x, _LimitIn.x + 0.001), far);
            return picture * tint * within * (1.0 - smoothstep(_LimitOut.x - 0.02, _LimitOut.x, far));
        }
        """;

    private Material? _material;

    [Field] public Graphic? wave { get; set; }
    [Field] public bool IsEnabled { get; set; } = true;

    /// <summary>From 0 at the middle to 1 at the edge.</summary>
    [Field] public float InnerRange { get; set; }

    [Field] public float OuterRange { get; set; } = 1;

    public void SetWavePosition(VkoUIButton btn)
    {
        if (wave?.Object is not { Parent: { } area } ring) return;
        ring.Rect.LocalPosition = new Vector3(btn.pointerEventData.In(area.Rect), 0);
        ring.ActiveSelf = true;
    }

    public void LateUpdate()
    {
        if (!IsEnabled || wave is null) return;
        (_material ??= Shades.Give(wave, Shade)).Set("_LimitIn", InnerRange).Set("_LimitOut", OuterRange);
    }
}
