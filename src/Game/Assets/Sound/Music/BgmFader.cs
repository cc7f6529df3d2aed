namespace Tarnel;

/// <summary>
/// Ramps of a sound's internal volume, in real time. A new ramp takes over from where the one before stands.
/// </summary>
internal static class BgmFader
{
    /// <summary>A sound that isn't playing gets there at once.</summary>
    public static void FadeTo(this ISoundHandler handler, float volume, float seconds, Action? then = null)
    {
        var world = World.Current;
        world.Tweens.EndOf(handler);
        if (seconds <= 0 || !handler.isPlaying)
        {
            handler.internalVolume = volume;
            then?.Invoke();
            return;
        }
        var ramp = world.Tweens
            .Run(handler, handler.internalVolume, volume, seconds, static (sound, now) => sound.internalVolume = now)
            .On(world.RealClock);
        if (then is not null) ramp.Then(then);
    }
}
