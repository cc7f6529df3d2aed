/*
 * Shows what opened panels have given, in one modal for a single panel and in another for several.
 * In both, OnSet picks the cheering line by the entity's panelType, and they share the enum and
 * the two terms for it. The single modal has parts for one status, with its values before and
 * after, and for one skill; the bulk modal has seven parameters beside a preview of the unit, and
 * a scrolling list of skills.
 */
namespace VkoUI;

/// <summary>What one panel has brought.</summary>
public sealed partial class UIAumraBoardUnlockResultModal : UIGrowthResultModal
{
    public enum PanelType { STATUS, SKILL }

    /// <summary>
    /// Keys handed to SetTerm, not text to display; the bulk modal below uses them too, so a change
    /// here reaches both.
    /// </summary>
    internal const string STATUS_MESSAGE = "Growth.StatusUp", SKILL_MESSAGE = "Growth.SkillGained";

    [Part<PanelType>] public readonly XIUIFrame panelType;
    [Part] public readonly XIUIAumraBoardUnlockResultStatus status;
    [Part] public readonly XIUIAumraBoardUnlockResultSkill skill;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly TextLabel _cheer;

    public override void OnSet()
    {
        // STATUS is the only case tested, so a panel type added to the enum would get the skill
        // line.
        _cheer.SetTerm(entity.panelType == PanelType.STATUS ? STATUS_MESSAGE : SKILL_MESSAGE);
    }

    public new partial class Entity
    {
        public bool canEvolution;
    }
}

public sealed partial class XIUIAumraBoardUnlockResultStatus : XIUICustomBase
{
    [Part<int>] public readonly XIUIText rewardValue, beforeValue, afterValue;

    [Field] private readonly XIUIImageChanger _statusIcon;
    [Field] private readonly UIStatusParameter _statusName;

    public override void OnSet()
    {
        // One number serves twice, as the index of the icon and as the value of the StatusType, so
        // the icons must stand in the order of the enum's values.
        _statusIcon.Set(entity.aumraBoardRewardIndex);
        _statusName.SetStatus((UIConstant.StatusType)entity.aumraBoardRewardIndex);
    }

    public partial class Entity
    {
        /// <summary>The number of the status.</summary>
        public int aumraBoardRewardIndex;
    }
}

public sealed partial class XIUIAumraBoardUnlockResultSkill : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText name, description;
    [Part<int>] public readonly XIUIText mp, level;

    /// <summary>
    /// A skill whose cost is 0 shows no MP text at all, rather than a zero.
    /// </summary>
    public override void OnSet() => mp.SetActive(entity.mp > 0);
}

/// <summary>What several panels have brought: their statuses, or their skills.</summary>
public sealed partial class UIAumraBoardBulkUnlockResultModal : UIGrowthResultModal
{
    /// <summary>
    /// The enum belongs to the single modal, so both modals tell statuses from skills by the same
    /// values.
    /// </summary>
    [Part<UIAumraBoardUnlockResultModal.PanelType>] public readonly XIUIFrame panelType;
    [Part] public readonly XIUIAumraBoardBulkUnlockStatus status;
    [Part] public readonly XIUIAumraBoardBulkUnlockSkillCellVirtualScrollView skills;

    [Field] private readonly TextLabel _cheer;

    public override void OnSet()
    {
        _cheer.SetTerm(entity.panelType == UIAumraBoardUnlockResultModal.PanelType.STATUS
            ? UIAumraBoardUnlockResultModal.STATUS_MESSAGE
            : UIAumraBoardUnlockResultModal.SKILL_MESSAGE);
    }

    public new partial class Entity
    {
        public bool canEvolution;
    }
}

public sealed partial class XIUIAumraBoardBulkUnlockStatus : XIUICustomBase
{
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;

    [Part] public readonly XIUICharacterRefineParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;
}

public sealed partial class XIUIAumraBoardBulkUnlockSkillCell : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part<int>] public readonly XIUIText level;
    [Part] public readonly XIUIText name;
}

public sealed class XIUIAumraBoardBulkUnlockSkillCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIAumraBoardBulkUnlockSkillCell.Entity, XIUIAumraBoardBulkUnlockSkillCell>;
