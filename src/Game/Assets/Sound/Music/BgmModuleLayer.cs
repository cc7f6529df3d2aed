namespace Tarnel;

/// <summary>A stack of tunes. They enter it paused; the one on top is the layer's own.</summary>
public sealed class BgmModuleLayer
{
    private readonly List<ISoundHandler> _soundStack = [];

    public ISoundHandler? ActiveSoundHandler => _soundStack.Count > 0 ? _soundStack[0] : null;

    /// <summary>The top comes first.</summary>
    public IReadOnlyList<ISoundHandler> SoundStack => _soundStack;

    public void Set(ISoundHandler handler)
    {
        Pop();
        Push(handler);
    }

    public void Push(ISoundHandler handler)
    {
        handler.Pause();
        _soundStack.Insert(0, handler);
    }

    public ISoundHandler? Pop()
    {
        var top = ActiveSoundHandler;
        if (top is not null) _soundStack.RemoveAt(0);
        return top;
    }

    public void StopAll() => _soundStack.Clear();

    /// <summary>Whether the stack holds the tune.</summary>
    public bool Pause(ISoundHandler handler)
    {
        if (!_soundStack.Contains(handler)) return false;
        handler.Pause();
        return true;
    }
}
