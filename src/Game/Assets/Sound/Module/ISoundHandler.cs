namespace Tarnel;

/// <summary>One playing of a cue. Disposing it stops the sound, also one that is still loading.</summary>
public interface ISoundHandler : IDisposable
{
    string soundKey { get; }

    /// <summary>From its start to its end, paused or not.</summary>
    bool isPlaying { get; }
    bool isLoading { get; }

    /// <summary>The product of its two volumes.</summary>
    float volume { get; }

    /// <summary>Degrees to the right of straight ahead.</summary>
    float pan3dAngle { get; set; }

    /// <summary>At 0 the sound is in the middle, whatever its angle.</summary>
    float pan3dDistance { get; set; }

    /// <summary>The volume that it was played with.</summary>
    float systemVolume { get; set; }

    /// <summary>What fades change.</summary>
    float internalVolume { get; set; }

    void Pause();
    void Resume();
}
