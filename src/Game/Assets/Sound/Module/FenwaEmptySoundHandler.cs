namespace Tarnel;

/// <summary>Stands for a sound that can't be played: silent, and always playing.</summary>
public sealed class FenwaEmptySoundHandler : ISoundHandler
{
    public string soundKey => "";
    public bool isPlaying => true;
    public bool isLoading => false;
    public float volume => 1;
    public float pan3dAngle { get; set; }
    public float pan3dDistance { get; set; }
    public float systemVolume { get; set; }
    public float internalVolume { get; set; }

    public void Pause() { }
    public void Resume() { }
    public void Dispose() { }
}
