namespace Tarnel;

/// <summary>The canvas over everything else. It is there as long as a dialog stands on it.</summary>
internal sealed class TopLevelLayer
{
    public const string CameraName = "TopLevelCamera";
    public const string CanvasName = "TopLevelCanvas";

    private const int TopLevelCameraDepth = 100;

    private int _topLevelCounter;
    private Canvas? _canvas;

    public Canvas Enter()
    {
        if (_topLevelCounter++ > 0) return _canvas!;
        UICameraManager.RegisterCamera(UICameraManager.CreateCamera(CameraName)).Depth = TopLevelCameraDepth;
        return _canvas = CanvasContainer.RegisterCanvas(CanvasContainer.CreateCanvas(CanvasName, CameraName));
    }

    public void Leave()
    {
        if (--_topLevelCounter > 0) return;
        CanvasContainer.SafeDestroy(ref _canvas);
        UICameraManager.DeregisterCamera(CameraName);
    }
}
