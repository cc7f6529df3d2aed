using System.Numerics;

namespace VkoUI;

/// <summary>Cuts a round hole into the plain image on its object: a cover that opens or closes around a tap.</summary>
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
            float edge = _Range.x * 1.04;
            return picture * tint * smoothstep(edge - 0.04, edge, far);
        }
        """;

    private readonly Material _material = new(Shade);
    private Vector2 _center = new(0.5f);

    [Field] public bool IsEnabled { get; set; } = true;

    /// <summary>The size of the hole: at 0 it is closed, at 1 nothing is covered.</summary>
    [Field] public float Range { get; set; } = 1;

    /// <summary>Puts the hole where a button was last clicked.</summary>
    public void SetMaterialCenterPosition(VkoUIButton button)
    {
        var area = Object.Rect.LocalRect;
        _center = (button.pointerEventData.In(Object.Rect) - area.Min) / area.Size;
    }

    public void Update()
    {
        var image = Object.GetOrAdd<Image>();
        var size = Object.Rect.Size;
        image.Enabled = IsEnabled;
        image.Material = _material.Set("_Range", Range).Set("_CenterPos", new Vector4(_center, size.X / size.Y, 0));
    }

    protected override void OnEnable() => Update();
}
