namespace Tarnel;

/// <summary>Shows the screen as it was at some moment.</summary>
public sealed class ScreenSnapshot : Component
{
    private RenderTarget? _picture;

    public void Take()
    {
        Release();
        Object.GetOrAdd<RawImage>().Texture = (_picture = World.Cameras.Capture()).Texture;
    }

    public void Release()
    {
        Get<RawImage>()?.Texture = null;
        _picture?.Dispose();
        _picture = null;
    }

    protected override void OnDestroy() => _picture?.Dispose();
}
