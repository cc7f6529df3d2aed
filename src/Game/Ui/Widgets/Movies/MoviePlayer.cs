namespace VkoUI;

public enum MovieStatus { Stop = 0, Prep = 3, Playing = 5, PlayEnd = 6, Error = 7 }

/// <summary>The root of a movie's document. The movie is its clip "Play", drawn live.</summary>
public sealed class Movie : Component
{
    public const string Clip = "Play";

    /// <summary>The cue that sounds from its beginning on.</summary>
    [Field] public string Sound { get; set; } = "";
}

/// <summary>Shows a movie in its rectangle. Picture and sound wait while the window is minimised.</summary>
public sealed class MoviePlayer : Component, IUpdate
{
    private const string Localised = "L10N";

    private PrimitiveAssetLoader<Movie>? _loader;
    private Movie? _movie;
    private ClipRun _run;
    private ISoundHandler? _sound;
    private Clock? _clock;

    [Field] public bool Loops { get; set; }

    public MovieStatus Status { get; private set; }

    /// <summary>
    /// "MovieTitle/a.usm" is the document "movies/MovieTitle/a", which also serves every language without one of its
    /// own.
    /// </summary>
    public static string AddressOf(string path)
    {
        var address = $"movies/{Path.ChangeExtension(path, null)}";
        if (!path.StartsWith(Localised, StringComparison.Ordinal) || AssetPathChecker.Exists(address)) return address;
        return path.Split('/', 3) is [var top, _, var rest] ? AddressOf($"{top[Localised.Length..]}/{rest}") : address;
    }

    public void Play(string path, float volume)
    {
        Stop();
        Status = MovieStatus.Prep;
        _loader = PrimitiveAssetLoader<Movie>.Instantiate(AddressOf(path));
        OpenAsync(_loader, volume).Forget($"The movie {path}");
    }

    public void Stop()
    {
        Status = MovieStatus.Stop;
        Silence();
        if (_movie.Exists()) _movie.Object.Destroy();
        _movie = null;
        AssetLoaderUtility.SafeUnload(ref _loader);
    }

    void IUpdate.Update()
    {
        if (Status != MovieStatus.Playing) return;
        _clock!.Paused = World.App.IsPaused;
        if (_clock.Paused) _sound?.Pause();
        else _sound?.Resume();
        if (_run.IsPlaying) return;
        if (Loops)
        {
            Rewind();
            return;
        }
        Status = MovieStatus.PlayEnd;
        Silence();
    }

    protected override void OnDestroy()
    {
        Stop();
        _clock?.Remove();
    }

    private async Task OpenAsync(PrimitiveAssetLoader<Movie> loader, float volume)
    {
        try
        {
            await loader.UseAsync();
            // The movie's stage takes over the clock that is there when it is made.
            _clock ??= Object.Clock = new Clock(nameof(Movie), Object.Clock);
            _movie = loader.template!.Create(Object).Get<Movie>()!;
        }
        catch when (_loader == loader)
        {
            Status = MovieStatus.Error;
            throw;
        }
        Status = MovieStatus.Playing;
        Rewind();
        if (_movie.Sound != "") _sound = SoundManager.Instance.Play(_movie.Sound, volume);
    }

    private void Rewind() => _run = _movie!.Object.GetOrAdd<ClipPlayer>().Play(Movie.Clip);

    private void Silence()
    {
        _sound?.Dispose();
        _sound = null;
    }
}
