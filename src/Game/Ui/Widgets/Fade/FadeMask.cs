namespace VkoUI;

/// <summary>Cuts a round hole into the plain image on its object: a cover that opens or closes around a light or a tap.</summary>
public sealed class FadeMask : Component, IUpdate
{
    private const string Shade = """
        uniform vec4 _Range;
        uniform vec4 _CenterPos;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            // z is the aspect. The farthest corner lies at 1.
            vec2 size = vec2(_CenterPos.z, 1.0);
            float far = length((uv - _CenterPos.xy) * size) / length(max(_CenterPos.xy, 1.0 - _CenterPos.xy) * size);
            float edge = _Range.x * (1.0 + _Range.y);
            return picture * tint * smoothstep(edge - _Range.y, edge, far);
        }
        """;

    private readonly Material _material = new(Shade);
    private Vector2 _center = new(0.5f);
    private (bool, float, Vector2, Vector2) _shown;

    [Field] public bool IsEnabled { get; set => Apply(ref field, value); } = true;

    /// <summary>The size of the hole: at 0 it is closed, at 1 nothing is covered.</summary>
    [Field] public float Range { get; set => Apply(ref field, value); } = 1;

    /// <summary>How wide the edge is, as a part of the way to the farthest corner.</summary>
    [Field] public float Softness { get; set; } = 0.04f;

    /// <summary>Has the hole around itself; without one, it is where it was put last.</summary>
    [Field] public RectTransform? Light { get; set; }

    /// <summary>Puts the hole where a button was last clicked.</summary>
    public void SetMaterialCenterPosition(VkoUIButton button) => Put(button.pointerEventData.In(Object.Rect));

    public void Update()
    {
        var size = Object.Rect.Size;
        if (Light is { } light) Put(Object.Transform.ToLocal(light.Position).AsVector2());
        if (_shown == (_shown = (IsEnabled, Range, _center, size))) return;
        var image = Object.GetOrAdd<Image>();
        image.Enabled = IsEnabled;
        // Without a hole it is a plain rectangle, behind which nothing has to be drawn.
        image.Material = Range == 0 ? null : _material.Set("_Range", new Vector4(Range, Softness, 0, 0))
            .Set("_CenterPos", new Vector4(_center, size.X / size.Y, 0));
    }

    protected override void OnEnable() => Update();

    /// <summary>At once: a cover that showed what it was for a frame would flash.</summary>
    private void Apply<T>(ref T setting, T value)
    {
        setting = value;
        if (IsRunning) Update();
    }

    private void Put(Vector2 place)
    {
        var area = Object.Rect.LocalRect;
        _center = (place - area.Min) / area.Size;
    }
}
