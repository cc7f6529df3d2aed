using Tarnel.Engine.Sound;

namespace Tarnel;

public sealed class FenwaSoundLoader(CueSheetManager sheets) : ISoundLoader
{
    private Asset<CueSheet>? _use;

    public event Action? complete;
    public event Action? onError;

    public string? SoundKey { get; private set; }
    public string? CueSheetName { get; private set; }
    public CueSheet? Sheet => _use?.Value;
    public bool isLoaded => Sheet is not null;
    public string? error => _use?.Error?.Message;

    public void LoadByCueName(string soundKey) => LoadOnly(soundKey).Load();

    /// <summary>Prepares it for the sheet of that cue; <see cref="Load"/> starts it.</summary>
    public FenwaSoundLoader LoadOnly(string soundKey)
    {
        (SoundKey, CueSheetName) = (soundKey, sheets.KeyTable.GetCueSheetName(soundKey));
        return this;
    }

    public void Load() => Follow(Hold()).Forget("A sound loader's callback");

    /// <summary>Holds a sheet by its name. Fails when that can't be loaded.</summary>
    public Task RetainCueSheetAsync(string cueSheet)
    {
        (SoundKey, CueSheetName) = (null, cueSheet);
        return Hold().AsTask();
    }

    public void Unload()
    {
        Reset();
        (SoundKey, CueSheetName) = (null, null);
    }

    public void Reset()
    {
        _use?.Dispose();
        _use = null;
    }

    public void Dispose() => Unload();

    /// <summary>The sheet before is let go of last: if it is the same, it never leaves.</summary>
    private Asset<CueSheet> Hold()
    {
        using var before = _use;
        return _use = sheets.AddReference(CueSheetName ?? throw new InvalidOperationException("No cue sheet is named"));
    }

    private async Task Follow(Asset<CueSheet> use)
    {
        if (!use.IsDone) await use.AsTask().Settled();
        if (use == _use) (isLoaded ? complete : onError)?.Invoke();
    }
}
