/*
 * Holds the building blocks of the party build screen: teams, their member places, the two kinds
 * of slot in a place, and the status panel of a memory gem. A formation passes from the team to
 * its members, and each member turns on the matching slot. Slots and status panel decide in OnSet,
 * from empty strings in their records, whether they have contents to show.
 */
using static Tarnel.PartyBuildConfig;
using static VkoUI.TextTranslateSetting;

namespace VkoUI;

public sealed class XIUIPartyBuildTeamList : XIUIDataListBase<XIUIPartyBuildTeam, XIUIPartyBuildTeam.Entity>;

public sealed class XIUIPartyBuildTeamMemberList
    : XIUIDataListBase<XIUIPartyBuildTeamMember, XIUIPartyBuildTeamMember.Entity>;

public sealed partial class XIUIPartyBuildTeam : XIUICustomBase
{
    /// <summary>
    /// Indexed by the team number, which counts from 0 and has to stay below 3; number 1 gives
    /// MEMBER1.
    /// </summary>
    private static readonly TextType[] Names = [TextType.LEADER, TextType.MEMBER1, TextType.MEMBER2];

    [Part] public readonly XIUIPartyBuildTeamMemberList members;

    [Field] private readonly TextLabel _teamType;

    /// <param name="number">None for the only team of a half party.</param>
    public void SetTeamType(int? number) =>
        _teamType.SetTerm(number is { } team ? Default.GetText(Names[team], isTranslate: false) : "Party.Build.Trio");

    /// <summary>
    /// Reaches the members that are in the list now, so it has to be called again once the list has
    /// been set anew.
    /// </summary>
    public void ChangeSlot(Formation formation)
    {
        foreach (var member in members.list) member.ChangeSlot(formation);
    }

    public partial class Entity
    {
        [Spare] public int teamId;
    }
}

/// <summary>One place: it shows its character, or the gem with the character's face in the corner.</summary>
public sealed partial class XIUIPartyBuildTeamMember : XIUICustomBase
{
    [Part] public readonly XIUIPartyBuildCharacterSlot characterSlot;
    [Part] public readonly XIUIPartyBuildMemoryGemSlot memoryGemSlot;

    [Field] private readonly SceneObject _selectedCursor;
    [Field] private readonly XIUILoadAssetImage _bearer;

    /// <summary>
    /// The face comes from the character slot's record, so the gem's place shows its bearer without
    /// a thumbnail of its own.
    /// </summary>
    public override void OnSet() => _bearer.Set(entity.characterSlot.character.thumb);

    public void SetSelected(bool isSelected) => _selectedCursor.ActiveSelf = isSelected;

    /// <summary>
    /// The two comparisons leave one slot visible at a time; both read the same argument, so
    /// neither slot depends on what was shown before.
    /// </summary>
    public void ChangeSlot(Formation formation)
    {
        characterSlot.SetActive(formation == Formation.CHARACTER);
        memoryGemSlot.SetActive(formation == Formation.MEMORY_GEM);
    }

    public partial class Entity
    {
        public int memberId;
    }
}

public sealed partial class XIUIPartyBuildCharacterSlot : XIUICustomBase
{
    [Part] public readonly XIUICharacterThumbnail character;
    [Part] public readonly XIUIButtonExtends button;

    /// <summary>
    /// Judged by the thumbnail's name alone: a record with null or "" there is blank, whatever else
    /// it holds.
    /// </summary>
    public bool isBlank => string.IsNullOrEmpty(entity.character.thumb);

    public override void OnSet() => character.SetContentsActive(!isBlank);
}

public sealed partial class XIUIPartyBuildMemoryGemSlot : XIUICustomBase
{
    private const float DisabledAlpha = 0.2f;

    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part] public readonly XIUIButtonExtends button;

    [Field] private readonly Image _plus;

    public bool isBlank => string.IsNullOrEmpty(entity.memoryGem.thumb);

    public override void OnSet()
    {
        // A disabled place keeps its plus, but at an alpha of 0.2, and its button is disabled with
        // it.
        _plus.SetAlpha(entity.isEnabled ? 1 : DisabledAlpha);
        button.SetEnabled(entity.isEnabled);
        memoryGem.SetContentsActive(!isBlank);
    }

    public partial class Entity
    {
        /// <summary>False where nobody stands who could carry one.</summary>
        public bool isEnabled = true;
    }
}

public sealed partial class XIUIPartyBuildMemoryGemStatus : XIUICustomBase
{
    [Part] public readonly XIUIMemoryGemParameter
        hp, mp, physicalAttack, physicalDefence, magicalAttack, magicalDefence, luck;

    [Part] public readonly XIUIText name, skillDescription;

    [Field] private readonly SceneObject _filled, _none, _elementalMagicContents;
    [Field] private readonly UIElementalMagicLevel _elementalMagicLevel;

    public override void OnSet()
    {
        // An empty name stands for no gem. _filled is then set to the opposite, so one of the two
        // is always shown.
        _none.ActiveSelf = string.IsNullOrEmpty(entity.name);
        _filled.ActiveSelf = !_none.ActiveSelf;
        // Level 1, which is also the record's default, hides the elemental contents; they appear
        // from level 2.
        _elementalMagicContents.ActiveSelf = entity.elementAttackLevel >= 2;
        var pips = _elementalMagicLevel;
        (pips.IsSplitMode, pips.LimitBreakCount) = (true, entity.limitBreakCount);
        (pips.Level, pips.MAXLevel) = (entity.elementAttackLevel, entity.elementAttackMaxLevel);
        // Comes after the mode, limit breaks, level and maximum have been assigned, so that the
        // icons are refreshed with this record's values.
        pips.UpdateLevelIcon();
    }

    public partial class Entity
    {
        public int elementAttackLevel = 1, elementAttackMaxLevel = 1, limitBreakCount;
    }
}
