namespace Tarnel;

/// <summary>A developers' switch on the device: no opening tutorial, and every feature open.</summary>
public static class SkipPrologueTutorialFlag
{
    public const string SettingName = "SkipPrologueTutorialFlag_v2";

    public static bool IsSkip
    {
        get => PrefsRepository.Store.GetInt(SettingName) > 0;
        set => PrefsRepository.Store.SetInt(SettingName, value ? 1 : 0);
    }
}
