using System.Text.RegularExpressions;
using static Tarnel.LuaScriptManager;

namespace Tarnel;

/// <summary>Who the hero is, as the player has chosen, and how texts name him or her.</summary>
public static partial class HeroNames
{
    private const long ManIdentityId = 600100011101, WomanIdentityId = 600100011102;

    extension(LuaScriptManager scripts)
    {
        public void SelectGenderMan() => Save(GENDER_KEY, Man);
        public void SelectGenderWoman() => Save(GENDER_KEY, Woman);
        [Spare] public void ClearGender() => Save(GENDER_KEY, "");
        public bool IsSelectMan() => Store.GetString(GENDER_KEY, Man) == Man;
        public string GetGender() => Store.GetString(GENDER_KEY);

        public void SetName(string name) => Save(NAME_KEY, name);
        [Spare] public void ClearName() => Save(NAME_KEY, "");

        public string GetName()
        {
            var name = Store.GetString(NAME_KEY);
            if (name.Length > 0) return name;
            var identity = GameServices.Get<Masters>().Identity.Find(scripts.IsSelectMan() ? ManIdentityId : WomanIdentityId);
            return identity?.Name is { Length: > 0 } own ? own : "Unknown";
        }

        /// <summary>What somebody is called: the hero whom the player plays has the player's name.</summary>
        public string NameOf(MasterIdentity person) =>
            person.MasterIdentityId == (scripts.IsSelectMan() ? ManIdentityId : WomanIdentityId)
                ? scripts.ReplaceName(HeroPlaceholder)
                : person.Name;

        /// <summary>
        /// Chooses in each "{he/she}", then puts the hero's name in, so that it shows just as it was typed.
        /// </summary>
        public string ReplaceName(string body)
        {
            var chosen = GenderChoice().Replace(body, scripts.IsSelectMan() ? "$1" : "$2");
            if (!chosen.Contains(HeroPlaceholder, StringComparison.Ordinal)) return chosen;
            var name = Meaningful().Replace(scripts.GetName(), sign => $"<char={(int)sign.Value[0]}>");
            return Wording.FitParticles(chosen.Replace(HeroPlaceholder, name));
        }
    }

    [GeneratedRegex(@"\{([^{}]*?)/([^{}]*?)\}")]
    private static partial Regex GenderChoice();

    /// <summary>What begins or ends markup, a reading, a choice or the tag of an expression.</summary>
    [GeneratedRegex("[<{}@]")]
    private static partial Regex Meaningful();
}
