namespace Tarnel;

/// <summary>Holds one cue sheet, so that its cues start at once.</summary>
public interface ISoundLoader : ILoadObserver
{
    /// <summary>Loads the sheet of that cue. Throws when there is no such cue.</summary>
    void LoadByCueName(string soundKey);

    /// <summary>Loads the sheet that it was prepared for.</summary>
    void Load();
}
