/*
 * Keeps the started sounds in one list and draws a row of controls for each. Play hands its handle
 * to Add, which also drops old ended sounds; drawing never trims the list.
 */
namespace Tarnel;

/// <summary>The sounds that a developer has started, the latest first, to pause, resume and stop.</summary>
public sealed class DebugSoundHandleListGUI
{
    private const int MostEnded = 4;

    private readonly List<(string SoundKey, ISoundHandler Handle)> _sounds = [];

    public void Play(string soundKey) => Add(soundKey, SoundManager.Instance.Play(soundKey));

    public void Add(string soundKey, ISoundHandler? handler)
    {
        if (handler is null || _sounds.Contains((soundKey, handler))) return;
        _sounds.Insert(0, (soundKey, handler));
        // A sound that still loads doesn't count as ended. The latest stand first, so with six
        // ended ones Skip passes four and the two oldest go; ToArray is needed because Remove
        // changes the list.
        var ended = _sounds.Where(sound => sound.Handle is { isPlaying: false, isLoading: false });
        foreach (var old in ended.Skip(MostEnded).ToArray()) _sounds.Remove(old);
    }

    public void DrawGUI(Gui gui)
    {
        gui.FontSize = 18;
        using var scroll = gui.Scroll("handles");
        foreach (var (soundKey, handle) in _sounds)
        {
            using var row = gui.Row(soundKey);
            gui.Label(handle.isPlaying ? soundKey : $"{soundKey} has ended");
            if (!handle.isPlaying) continue;
            gui.Space();
            if (gui.Button("Pause")) handle.Pause();
            if (gui.Button("Resume")) handle.Resume();
            if (gui.Button("Stop")) handle.Dispose();
        }
    }
}
