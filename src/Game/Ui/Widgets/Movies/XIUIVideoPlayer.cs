namespace VkoUI;

/// <summary>The part of a view that plays a movie.</summary>
public sealed partial class XIUIVideoPlayer : XIUICustomBase
{
    /// <summary>Marks a movie that came with the program; all are found in the same way.</summary>
    private const string BuiltIn = "StreamingAssets/";

    [Field] public bool playOnInAnimation { get; set; }

    public MoviePlayer MovieController => field ??= Object.GetOrAdd<MoviePlayer>();
    [Spare] public CanvasGroup canvasGroup => field ??= Object.GetOrAdd<CanvasGroup>();

    public bool IsPlaying => PlayerStatus() is MovieStatus.Prep or MovieStatus.Playing;

    /// <summary>A movie that can't be played has ended too: nobody waits for it.</summary>
    public bool HasEnded => PlayerStatus() is MovieStatus.PlayEnd or MovieStatus.Error;

    public override void In()
    {
        if (playOnInAnimation) Play();
    }

    public void Out() => Stop();

    public void Play()
    {
        if (entity.videoPath is { Length: > 0 } path)
            MovieController.Play(path.Replace(BuiltIn, ""), entity.videoVolume);
    }

    public void Stop() => MovieController.Stop();

    public MovieStatus PlayerStatus() => MovieController.Status;

    public partial class Entity
    {
        public string? videoPath;
        public float videoVolume = 1;
    }
}
