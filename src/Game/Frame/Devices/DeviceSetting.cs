namespace Tarnel;

/// <summary>
/// How finely and how often the game is drawn. The window keeps the size that the player gave it, and the user
/// interface and pointers keep its pixels: a graphics mode only limits the lines that scenes are drawn with.
/// </summary>
public static class DeviceSetting
{
    public const int BaseTargetHeight = 1024;
    public const int LowResolutionModeSceneTargetHeight = 560;
    public const int StandardResolutionModeSceneTargetHeight = 720;
    public const int HighResolutionModeSceneTargetHeight = 1024;
    public const int LowResolutionModeMinDPI = 100;
    public const int StandardResolutionModeMinDPI = 150;
    public const int HighResolutionModeMinDPI = 200;
    public const int LowFrameRateModeFrameRate = 30;
    public const int StandardFrameRateModeFrameRate = 60;

    public enum GraphicsMode { Low, Standard, High }

    public enum FrameRateMode { Low, Standard }

    public static int ScreenWidth => (int)World.Current.Screen.Size.X;
    public static int ScreenHeight => (int)World.Current.Screen.Size.Y;

    /// <summary>The window is the device, so these follow it.</summary>
    [Spare] public static int DeviceWidth => ScreenWidth;
    public static int DeviceHeight => ScreenHeight;

    /// <summary>0 where it is not known.</summary>
    public static float DeviceDPI => Own.Density;

    /// <summary>The lines that scenes are drawn with, as a share of the window's.</summary>
    [Spare] public static float ResolutionScale => Own.ResolutionScale;

    public static float ScaleFromBaseTargetHeight => (float)ScreenHeight / BaseTargetHeight;
    public static GraphicsMode CurrentGraphicsMode => Own.Graphics;
    [Spare] public static FrameRateMode CurrentFrameRateMode => Own.FrameRate;
    [Spare] public static bool IsNeverSleep => Own.IsNeverSleep;

    private static Settings Own => World.Current.Only<Settings>();

    public static void InitializeSystem(float dpi = 0, IDesktop? desktop = null)
    {
        (Own.Density, Own.Desktop) = (dpi, desktop);
        World.Current.Screen.Changed -= FollowWindow;
        World.Current.Screen.Changed += FollowWindow;
        SetGraphicsMode(GraphicsMode.Standard);
    }

    public static void SetGraphicsMode(GraphicsMode mode)
    {
        Own.Graphics = mode;
        SetResolution(mode);
        SetFrameRateMode(FrameRateMode.Standard);
        var quality = World.Current.Cameras.Quality;
        quality.SimplifiesFigures = mode == GraphicsMode.Low;
        (quality.Shadows, quality.Smoothing) = mode switch
        {
            GraphicsMode.Low => (Shadows.Coarse, Smoothing.Figures),
            GraphicsMode.High => (Shadows.Fine, Smoothing.Fine),
            _ => (Shadows.Fine, Smoothing.Edges),
        };
    }

    /// <summary>The mode's height, raised where the picture would else be coarser than the mode allows.</summary>
    public static void SetResolution(GraphicsMode mode)
    {
        var (height, leastDensity) = mode switch
        {
            GraphicsMode.Low => (LowResolutionModeSceneTargetHeight, LowResolutionModeMinDPI),
            GraphicsMode.High => (HighResolutionModeSceneTargetHeight, HighResolutionModeMinDPI),
            _ => (StandardResolutionModeSceneTargetHeight, StandardResolutionModeMinDPI),
        };
        SetTargetHeight(DeviceDPI > 0 ? Math.Max(height, (int)(leastDensity / DeviceDPI * DeviceHeight)) : height);
    }

    public static void SetTargetHeight(int targetHeight)
    {
        Own.ResolutionScale = (float)Math.Min(targetHeight, DeviceHeight) / ScreenHeight;
        World.Current.Cameras.Quality.RenderScale = Own.ResolutionScale;
    }

    public static void SetFrameRateMode(FrameRateMode mode)
    {
        Own.FrameRate = mode;
        if (mode == FrameRateMode.Low) SetFrameRate(LowFrameRateModeFrameRate);
        else if (mode == FrameRateMode.Standard) SetFrameRate(StandardFrameRateModeFrameRate);
    }

    /// <summary>
    /// From the game's own rate on, the screen sets the pace: a second limit beside it would drop pictures.
    /// </summary>
    public static void SetFrameRate(int frameRate) =>
        World.Current.Screen.RateLimit = frameRate is > 0 and < StandardFrameRateModeFrameRate ? frameRate : 0;

    public static void SetSleepTimeout(bool isNeverSleep)
    {
        Own.IsNeverSleep = isNeverSleep;
        Own.Desktop?.KeepsAwake = isNeverSleep;
    }

    private static void FollowWindow() => SetResolution(CurrentGraphicsMode);

    private sealed class Settings
    {
        public float Density;
        public float ResolutionScale = 1;
        public GraphicsMode Graphics = GraphicsMode.Standard;
        public FrameRateMode FrameRate = FrameRateMode.Standard;
        public bool IsNeverSleep;
        public IDesktop? Desktop;
    }
}
