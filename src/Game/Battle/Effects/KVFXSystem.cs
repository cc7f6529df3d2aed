namespace Tarnel.Battle;

/// <summary>What holds for all effect instances of a world.</summary>
public sealed class KVFXSystem
{
    private const float LowSpecShare = 0.5f;

    private float _timeScale = 1;

    /// <summary>Multiplies the speed of every instance; a story sets it to 0 while it pauses.</summary>
    public static float TimeScale
    {
        get => World.Current.Only<KVFXSystem>()._timeScale;
        set => World.Current.Only<KVFXSystem>()._timeScale = value;
    }

    /// <summary>Whether effects make do with fewer particles.</summary>
    public static bool IsLowSpecMode
    {
        get => World.Current.Cameras.Quality.ParticleShare < 1;
        set => World.Current.Cameras.Quality.ParticleShare = value ? LowSpecShare : 1;
    }
}
