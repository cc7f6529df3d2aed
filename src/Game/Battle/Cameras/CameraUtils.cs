namespace Tarnel.Battle;

public static class CameraUtils
{
    public const float BaseWidth = 1920, BaseHeight = 1080, BaseOrthographicSize = 2.5f;

    /// <summary>On a screen narrower than 16:9 it grows, so that as much is seen from left to right.</summary>
    public static float GetOrthographicSize(float width, float height, float orthoSize) =>
        orthoSize * MathF.Max(1, BaseWidth / BaseHeight / (width / height));

    public static float GetOrthographicSize(float orthoSize)
    {
        var screen = World.Current.Screen.Size;
        return GetOrthographicSize(screen.X, screen.Y, orthoSize > 0 ? orthoSize : BaseOrthographicSize);
    }
}
