namespace VkoUI;

/// <summary>Gives graphics materials that work in fractions of their picture, wherever in its sheet.</summary>
internal static class Shades
{
    private const string Head = """
        uniform vec4 _Area;
        vec2 toPart(vec2 uv) { return (uv - _Area.xy) / _Area.zw; }
        vec2 toUv(vec2 part) { return _Area.xy + clamp(part, 0.0, 1.0) * _Area.zw; }
        vec4 opaque(vec4 color) { return vec4(color.rgb * color.a, color.a); }

        """;

    public static Material Give(Graphic graphic, string shade)
    {
        var area = (graphic as Image)?.Sprite?.Uv ?? new Rect(0, 0, 1, 1);
        graphic.Material = new Material(Head + shade);
        return graphic.Material.Set("_Area", new Vector4(area.Min, area.Width, area.Height));
    }
}
