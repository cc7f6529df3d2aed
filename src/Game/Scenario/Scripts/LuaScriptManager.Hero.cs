using System.Text.RegularExpressions;

namespace Tarnel;

// Who the hero is, and how the player likes to read.
public sealed partial class LuaScriptManager
{
    public const string GENDER_KEY = "SelectGender", NAME_KEY = "UserName", AUTO_KEY = "ADV_AUTO";
    public const string HeroPlaceholder = "..主人公..";
    public const string Man = "A", Woman = "B";

    private const long ManIdentityId = 600100011101, WomanIdentityId = 600100011102;

    private static PreferenceStore Store => PrefsRepository.Store;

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

    public void SelectGenderMan() => Save(GENDER_KEY, Man);
    public void SelectGenderWoman() => Save(GENDER_KEY, Woman);
    public void ClearGender() => Save(GENDER_KEY, "");
    public bool IsSelectMan() => Store.GetString(GENDER_KEY, Man) == Man;
    public string GetGender() => Store.GetString(GENDER_KEY);

    public void SetName(string name) => Save(NAME_KEY, name);
    public void ClearName() => Save(NAME_KEY, "");

    public string GetName()
    {
        var name = Store.GetString(NAME_KEY);
        if (name.Length > 0) return name;
        var identity = GameServices.Get<Masters>().Identity.Find(IsSelectMan() ? ManIdentityId : WomanIdentityId);
        return identity?.Name is { Length: > 0 } own ? own : "Unknown";
    }

    /// <summary>What somebody is called: the hero whom the player plays has the player's name.</summary>
    public string NameOf(MasterIdentity person) =>
        person.MasterIdentityId == (IsSelectMan() ? ManIdentityId : WomanIdentityId)
            ? ReplaceName(HeroPlaceholder)
            : person.Name;

    /// <summary>
    /// Chooses in each "{he/she}", then puts the hero's name in, so that it shows just as it was typed.
    /// </summary>
    public string ReplaceName(string body)
    {
        var chosen = GenderChoice().Replace(body, IsSelectMan() ? "$1" : "$2");
        if (!chosen.Contains(HeroPlaceholder, StringComparison.Ordinal)) return chosen;
        var name = Meaningful().Replace(GetName(), sign => $"<char={(int)sign.Value[0]}>");
        return Wording.FitParticles(chosen.Replace(HeroPlaceholder, name));
    }

    private static void Save(string key, string value)
    {
        if (Store.HasKey(key) && Store.GetString(key) == value) return;
        Store.SetString(key, value);
        Store.Flush();
    }

    [GeneratedRegex(@"\{([^{}]*?)/([^{}]*?)\}")]
    private static partial Regex GenderChoice();

    /// <summary>What begins or ends markup, a reading, a choice or the tag of an expression.</summary>
    [GeneratedRegex("[<{}@]")]
    private static partial Regex Meaningful();
}
