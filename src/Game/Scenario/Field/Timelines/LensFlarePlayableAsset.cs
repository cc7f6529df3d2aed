namespace Tarnel;

/// <summary>A clip for a plain track that fades an image, such as a flare before the sun, from a start to an end.</summary>
public sealed class LensFlarePlayableAsset : CustomClip<LensFlarePlayableBehaviour>
{
    /// <summary>The player's reference, or the path below it.</summary>
    [Field] public string Source { get; set; } = "";

    [Field] public float StartAlpha { get; set; }
    [Field] public float EndAlpha { get; set; }
}

public sealed class LensFlarePlayableBehaviour : CustomBehaviour<LensFlarePlayableAsset>
{
    private Graphic? _image;

    protected override void OnBegin() => _image = Player.Resolve<Graphic>(Settings.Source);

    protected override void OnFrame() => _image?.Color = _image.Color.WithAlpha(
        float.Lerp(Settings.StartAlpha, Settings.EndAlpha, (float)(Time / Clip.Duration)));
}
