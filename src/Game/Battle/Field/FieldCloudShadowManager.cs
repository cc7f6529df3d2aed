using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>Has the shadows of clouds below it, lamps that darken, drift over the whole floor and come round.</summary>
public sealed class FieldCloudShadowManager : Component
{
    /// <summary>Metres beyond the floor, along x and z.</summary>
    [Field] private readonly Vector2 _margin = new(10, 4);

    /// <summary>Metres a frame.</summary>
    [Field] public float Speed { get; set; } = -0.007f;

    public void SettingCloudShadowPosition()
    {
        var (min, max) = CalcWorldSize();
        foreach (var cloud in Object.GetBelow<TranslationObject>())
        {
            cloud.speed = Speed;
            if (cloud.axis == TranslationObject.Axis.X) SetStartEnd(cloud, min.X, max.X, _margin.X);
            if (cloud.axis == TranslationObject.Axis.Z) SetStartEnd(cloud, min.Y, max.Y, _margin.Y);
        }
    }

    /// <summary>The corners of the rectangle around the floor and the origin.</summary>
    public (Vector2 Min, Vector2 Max) CalcWorldSize()
    {
        var floor = Object.GetAbove<StageManager>()?.Object.GetBelow<WalkableFloor>().FirstOrDefault();
        var corners = floor?.Outline ?? [];
        return (corners.Aggregate(Vector2.Zero, Vector2.Min), corners.Aggregate(Vector2.Zero, Vector2.Max));
    }

    /// <param name="color">What the shadows take from the light.</param>
    [Spare] public void ChangeAllShadowColor(Color color)
    {
        foreach (var shadow in Object.GetBelow<Lamp>()) shadow.Color = color;
    }

    protected override void OnStart() => SettingCloudShadowPosition();

    private static void SetStartEnd(TranslationObject cloud, float min, float max, float margin) =>
        (cloud.start, cloud.end) = cloud.speed > 0 ? (min - margin, max + margin) : (max + margin, min - margin);
}
