namespace Tarnel;

// How the player likes to read.
public sealed partial class LuaScriptManager
{
    public const string GENDER_KEY = "SelectGender", NAME_KEY = "UserName", AUTO_KEY = "ADV_AUTO";
    public const string HeroPlaceholder = "..主人公..";
    public const string Man = "A", Woman = "B";

    internal static PreferenceStore Store => PrefsRepository.Store;

    /// <summary>Whether lines go on by themselves. It is kept from story to story and from run to run.</summary>
    public bool IsAutoMode
    {
        get => IsEnableAuto();
        set
        {
            IsUseAutoMode |= value;
            Save(AUTO_KEY, value ? AUTO_KEY : "");
        }
    }

    /// <summary>Whether it was switched on since <see cref="ClearBattleLogFlag"/>.</summary>
    public bool IsUseAutoMode { get; private set; }

    public bool IsUseSkip { get; set; }

    /// <summary>Who has seen the running story skips it with one click, and without a question.</summary>
    public bool IsSeenBefore { get; set; }

    public bool IsEnableAuto() => Store.GetString(AUTO_KEY).Length > 0;
    public void ClearBattleLogFlag() => IsUseAutoMode = IsUseSkip = false;

    internal static void Save(string key, string value)
    {
        if (Store.HasKey(key) && Store.GetString(key) == value) return;
        Store.SetString(key, value);
        Store.Flush();
    }
}
