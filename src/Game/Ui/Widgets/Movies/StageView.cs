/*
 * Creates the stage inside a SceneView and copies the pose and lens of the first camera found
 * there to the view's own camera at each late update. The stage's camera is disabled and serves as
 * a source of values.
 */
namespace VkoUI;

/// <summary>Shows a stage in its rectangle, through the camera that travels in that stage.</summary>
public sealed class StageView : Component, ILateUpdate
{
    private SceneView _view = null!;
    private Camera? _eye;

    [Field] private readonly Template _stage = null!;

    protected override void OnCreate()
    {
        _view = Object.GetOrAdd<SceneView>();
        _eye = _stage.Create(_view.Stage).GetBelow<Camera>().FirstOrDefault();
        _eye?.Enabled = false;
        LateUpdate();
    }

    public void LateUpdate()
    {
        _view.Resolution = World.Cameras.Quality.RenderScale;
        // A stage without a camera leaves the view's camera as it is.
        if (_eye is null) return;
        var camera = _view.Camera;
        (camera.Transform.Position, camera.Transform.Rotation) = (_eye.Transform.Position, _eye.Transform.Rotation);
        (camera.FieldOfView, camera.Near, camera.Far) = (_eye.FieldOfView, _eye.Near, _eye.Far);
    }
}
