namespace Tarnel;

/// <summary>Makes sure of the sound in a scene that is tried out without the game's start.</summary>
public sealed class DebugSound : Component
{
    protected override void OnStart() => SoundManager.LoadOrInstantiate();
}
