namespace Tarnel;

/// <summary>
/// A clip for a plain track that takes the weight of a volume from a start to an end, and leaves it there.
/// </summary>
public sealed class PostEffectPlayableAsset : CustomClip<PostEffectPlayableBehaviour>
{
    /// <summary>The player's reference, or the path below it.</summary>
    [Field] public string Source { get; set; } = "";

    [Field] public float StartWeight { get; set; }
    [Field] public float EndWeight { get; set; }
}

public sealed class PostEffectPlayableBehaviour : CustomBehaviour<PostEffectPlayableAsset>
{
    private PostProcessVolume? _volume;

    protected override void OnBegin() => _volume = Player.Resolve<PostProcessVolume>(Settings.Source);
    protected override void OnEnd() => _volume?.Weight = Settings.EndWeight;

    protected override void OnFrame() =>
        _volume?.Weight = float.Lerp(Settings.StartWeight, Settings.EndWeight, (float)(Time / Clip.Duration));
}
