namespace VkoUI;

/// <summary>The glowing frame round a chosen thumbnail. Its shine is a clip that loops on a layer of its own.</summary>
public sealed class UIThumbnailCursorAnimationController : Component
{
    private const string Shine = "shine";

    private ClipPlayer Clips => Object.GetOrAdd<ClipPlayer>();

    // On a hidden object a clip ends at once, so a cell that is set out of sight shows the right state.
    public void Play()
    {
        _ = Clips.Play("cursorIn");
        PlayEffect();
    }

    public void Stop()
    {
        _ = Clips.Play("cursorOut");
        StopEffect();
    }

    public void PlayEffect() => _ = Clips.Play(Shine, layer: 1);
    public void StopEffect() => Clips.Layer(1).Stop();
}
