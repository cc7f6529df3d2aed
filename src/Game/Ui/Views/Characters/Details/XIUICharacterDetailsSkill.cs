/*
 * Fills the skill panel: a special attack, two skills and a list of passive ones, all drawn by one
 * cell class. Each cell has its kind in _skillType, and OnSet decides from that and from the
 * entity which parts show. Transition also halts the scroll area when the panel leaves.
 */
using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>The special attack and the skills, in a scroll area that grows with the passive ones.</summary>
public sealed partial class XIUICharacterDetailsSkill : XIUICharacterDetailsPanel
{
    [Part] public readonly XIUICharacterDetailsSkillCell specialAttack, skill1, skill2;
    [Part] public readonly XIUICharacterDetailsSkillCellList passiveSkills;

    [Field] private readonly ScrollArea _scrollView;

    public override void Transition(bool isIn)
    {
        // Stopped before the panel goes out, so that a scroll still running does not carry on
        // during the transition.
        if (!isIn) _scrollView.Stop();
        base.Transition(isIn);
    }
}

public sealed partial class XIUICharacterDetailsSkillCell : XIUICustomBase
{
    public enum SkillType { SPECIAL_ATTACK, SKILL, PASSIVE_SKILL }

    private const string LOCKED_LABEL = "Growth.NotLearnt";

    [Part<int>] public readonly XIUIText level, mp;
    [Part] public readonly XIUIText description, unlockCondition;
    [Part] public readonly XIUITextExtends name;

    [Field] public readonly XIUILoadAssetImage icon;

    /// <summary>A frame for each kind of skill; that of an ordinary one lies behind its own icon.</summary>
    [Field] private readonly XIUIFrame _kind;
    /// <summary>
    /// Belongs to the cell and not to its record, so a record must be given to a cell of the right
    /// kind.
    /// </summary>
    [Field] private readonly SkillType _skillType = default;

    public override void OnSet()
    {
        // Only a passive skill can be unknown; it is recognised by a null or empty name, not by
        // isUnlocked.
        var isUnknown = _skillType == SkillType.PASSIVE_SKILL && string.IsNullOrEmpty(entity.name);
        if (isUnknown) name.Set(LocalizeTranslator.Translate(LOCKED_LABEL));
        // A skill with a name that is still locked keeps its name and level but takes the disabled
        // colour.
        name.SetColor(entity.isUnlocked && !isUnknown ? ColorType.EXTRA : ColorType.DISABLE);
        level.SetActive(!isUnknown);
        // This depends on the lock alone, so an unknown passive skill that is locked shows its
        // condition as well.
        unlockCondition.SetActive(!entity.isUnlocked);
        mp.SetActive(_skillType == SkillType.SKILL);
        _kind.Set(_skillType);
        // The other kinds pass null, so an icon in their record is not used.
        icon.Set(_skillType == SkillType.SKILL ? entity.icon : null);
    }

    public partial class Entity
    {
        public string? icon;
        public bool isUnlocked;
    }
}

public sealed class XIUICharacterDetailsSkillCellList
    : XIUIDataListBase<XIUICharacterDetailsSkillCell, XIUICharacterDetailsSkillCell.Entity>;
