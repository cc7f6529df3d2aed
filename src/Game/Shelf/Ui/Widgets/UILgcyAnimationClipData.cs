namespace VkoUI;

/// <summary>The terminal's own clock for one clip.</summary>
public sealed class UILgcyAnimationClipData(string name, float endTime)
{
    public enum State { WAIT, PLAY, DONE }

    public string name { get; } = name;
    public float endTime { get; } = endTime;
    public float elapsedTime { get; internal set; }
    public State state { get; internal set; }

    // Frames add up in floating point: a clip of 60 frames must end with the 60th.
    public bool IsPlaying => elapsedTime < endTime - 1e-4f;
}
