namespace Tarnel.Engine.Sound;

/// <summary>Sounds that share a volume, such as music or voices.</summary>
public sealed class SoundCategory(string name)
{
    public string Name => name;
    public float Volume { get; set; } = 1;
}
