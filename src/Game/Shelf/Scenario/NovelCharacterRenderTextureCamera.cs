/*
 * Gives its camera a render target with a clear background and passes the target's texture to the
 * image. It owns the target and disposes of it when Setup runs again or the object is destroyed.
 */
namespace Tarnel;

/// <summary>Films an avatar for a <see cref="NovelCharacterImage"/>, at the size of the screen.</summary>
public sealed class NovelCharacterRenderTextureCamera : Component
{
    private RenderTarget? _target;

    public void Setup(string name, float referencePositionZ, NovelCharacterImage image)
    {
        var (camera, size) = (Object.GetOrAdd<Camera>(), World.Screen.Size);
        Object.Name = name;
        _target?.Dispose();
        camera.Target = _target = World.Graphics.CreateTarget((int)size.X, (int)size.Y, depth: true);
        camera.Background = Color.Clear;
        image.SetRenderTexture(_target.Texture);
        // Added to the present position, so each call of Setup moves the camera further.
        Transform.LocalPosition += Vector3.UnitZ * referencePositionZ;
    }

    protected override void OnDestroy() => _target?.Dispose();
}
