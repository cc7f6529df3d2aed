namespace Tarnel;

/// <summary>Plays its cue whenever its object is shown, and when a clip calls for it.</summary>
public sealed class SoundPlayer : Component
{
    [Field] public string soundKey { get; set; } = "";

    public void Play() => SoundManager.Instance.Play(soundKey);

    protected override void OnEnable() => Play();
}
