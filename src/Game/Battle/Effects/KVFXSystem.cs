namespace Tarnel.Battle;

/// <summary>What holds for all effect instances of a world.</summary>
public sealed class KVFXSystem
{
    private float _timeScale = 1;

    /// <summary>Multiplies the speed of every instance; a story sets it to 0 while it pauses.</summary>
    public static float TimeScale
    {
        get => World.Current.Only<KVFXSystem>()._timeScale;
        set => World.Current.Only<KVFXSystem>()._timeScale = value;
    }
}
