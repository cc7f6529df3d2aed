/*
 * Keeps the variant chosen for each region of a portrait, and named sets of such choices. A new
 * setting starts from the defaults, and Preset.Of copies a setting into a fixed list of regions.
 * "Default" is made that way, so it stands for the first pose and the neutral face.
 */
namespace Tarnel;

/// <summary>Which variant of each region a portrait shows.</summary>
public sealed class AdvCharacterSetting
{
    public const string Pose = "Pose", Face = "Face", FirstPose = "Pose_01";

    private readonly Dictionary<string, string> _regions = [];

    public AdvCharacterSetting() => DefaultSetting();

    /// <summary>
    /// This is the live dictionary, so a later SetName shows through it.
    /// </summary>
    public IReadOnlyDictionary<string, string> GetRegionHash() => _regions;
    public string? GetName(string regionType) => _regions.GetValueOrDefault(regionType);
    public void SetName(string regionType, string regionName) => _regions[regionType] = regionName;

    public void DefaultSetting()
    {
        // Clearing first also drops regions that have no default.
        _regions.Clear();
        (_regions[Pose], _regions[Face]) = (FirstPose, AdvCharacterAnimator.Neutral);
        (_regions["Eyes"], _regions["Mouth"]) = ("EyeOpen", "Mouth_01");
    }
}

/// <summary>Named sets of such variants.</summary>
public sealed class AdvCharacterPreset
{
    /// <summary>What every portrait knows.</summary>
    public static AdvCharacterPreset Common { get; } =
        new() { presetList = [Preset.Of("Default", new AdvCharacterSetting())] };

    [Field] public List<Preset> presetList { get; set; } = [];

    /// <summary>
    /// Of several presets with one name the first in the list wins; null if none matches.
    /// </summary>
    public Preset? Find(string presetName) => presetList.Find(preset => preset.presetName == presetName);

    public sealed record Region(string type, string name);

    /// <summary>
    /// The generated equality compares the array by reference, so equal regions in two arrays don't
    /// make equal presets.
    /// </summary>
    public sealed record Preset(string presetName, Region[] regionList)
    {
        public static Preset Of(string name, AdvCharacterSetting setting) =>
            new(name, [.. setting.GetRegionHash().Select(region => new Region(region.Key, region.Value))]);

        /// <summary>Whether it has all that the other has.</summary>
        [Spare] public bool Compare(Preset other) => other.regionList.All(regionList.Contains);
    }
}
