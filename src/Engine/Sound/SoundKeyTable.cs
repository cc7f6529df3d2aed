namespace Tarnel.Engine.Sound;

/// <summary>Tells which cue sheet holds a cue. Of two entries for one key the first counts.</summary>
public sealed class SoundKeyTable(SoundKeyTable.Entity[] list)
{
    public const string Address = "Sound/KeyTable/FenwaSoundKeyTable";

    private readonly Dictionary<string, string> _sheets =
        list.DistinctBy(entry => entry.SoundKey).ToDictionary(entry => entry.SoundKey, entry => entry.CueSheetName);

    public IReadOnlyList<Entity> List => list;

    public bool ExistsSoundKey(string soundKey) => _sheets.ContainsKey(soundKey);

    public string GetCueSheetName(string soundKey) =>
        _sheets.GetValueOrDefault(soundKey) ?? throw new KeyNotFoundException($"マスターデータがありません soundKey={soundKey}");

    public sealed record Entity(string SoundKey, string CueSheetName);
}
