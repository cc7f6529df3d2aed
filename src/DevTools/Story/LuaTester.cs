namespace Tarnel;

/// <summary>Plays one script by its name, and tells how that went.</summary>
public sealed class LuaTester
{
    private bool _isRunning;

    /// <summary>The first error of the last run, or that it had none.</summary>
    public string Outcome { get; private set; } = "";

    /// <param name="isMuted">Without music, ambience and the system's sounds, until it has ended.</param>
    public async Task RunAsync(string scriptName, UIFade cover, bool isMuted)
    {
        if (_isRunning) return;
        var sound = SoundManager.Instance;
        string? error = null;
        (_isRunning, Outcome, sound.Active) = (true, $"{scriptName} plays", !isMuted);
        Log.Written += Notice;
        try
        {
            await StorySwitches.PlayAsync(scriptName, cover);
        }
        finally
        {
            Log.Written -= Notice;
            (_isRunning, Outcome, sound.Active) = (false, error ?? $"{scriptName} has ended", true);
        }

        void Notice(LogLine line) => error ??= line.Level == LogLevel.Error ? line.Text : null;
    }
}
