namespace Tarnel;

/// <summary>A scene that holds it has sound from its start.</summary>
public sealed class SoundInitializer : Component
{
    protected override void OnCreate() => SoundManager.LoadOrInstantiate();
}
