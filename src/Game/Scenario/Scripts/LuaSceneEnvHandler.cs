namespace Tarnel;

/// <summary>Which camera and which background a scene of the story uses.</summary>
public sealed class LuaSceneEnvHandler
{
    private Camera? _scriptMainCamera;
    private CameraHandler? _cameraHandler;
    private IBackground? _background;
    private bool _isSetUp, _useUICamera, _onlyUseUICamera;

    public void SetupAdvCamera() =>
        (_isSetUp, _scriptMainCamera, _useUICamera, _onlyUseUICamera) = (true, null, true, true);

    [Spare] public void SetupCamera(Camera mainCamera, bool useUICamera) =>
        (_isSetUp, _scriptMainCamera, _useUICamera, _onlyUseUICamera) = (true, mainCamera, useUICamera, false);

    [Spare] public void InstantiateBackground(Canvas canvas) => _background = CanvasBackground.Instantiate(canvas);

    [Spare] public void InstantiateBackground(SceneAssetLoader loader)
    {
        if (loader.asset is { } scene) World.Current.Scenes.Activate(scene);
    }

    /// <summary>A script that has chosen nothing keeps the cameras of its screen.</summary>
    public void ApplyEnv()
    {
        if (!_isSetUp) return;
        if (_scriptMainCamera.Exists())
            BaseCameraManager.SetBaseCamera(_cameraHandler = CameraHandler.Instantiate(_scriptMainCamera, 1));
        if (!_useUICamera) UICameraManager.SetActivateCamera(UICameraManager.DefaultCameraName, false);
        if (_onlyUseUICamera) BaseCameraManager.SetBaseCamera(BaseCameraManager.DefaultCameraHandler);
        BackgroundManager.SetBackground(_background);
    }

    public void Release()
    {
        if (!_isSetUp) return;
        _isSetUp = false;
        if (!_useUICamera) UICameraManager.SetActivateCamera(UICameraManager.DefaultCameraName, true);
        CameraHandler.SafeDestroy(ref _cameraHandler);
        _background?.Destroy();
        _background = null;
    }

    public void EnableMainCamera() => _scriptMainCamera?.Object.ActiveSelf = true;
}
