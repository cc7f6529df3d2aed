/*
 * Supplies made-up outcomes for the modals that follow a character's growth or the unlocking of
 * board panels. Each CreateEntity returns a finished entity with before and after values written
 * by hand or made by Gain; no growth is worked out here. Where a modal shows the seven statuses,
 * the entity is made first and SevenStatuses.Of then fills them through one tuple assignment, with
 * a function that makes each entry.
 */
using static VkoUI.UIAumraBoardUnlockConfirmModal;
using static VkoUI.UIAumraBoardUnlockResultModal;

namespace VkoUI;

public sealed class UICharacterAwakeningResultModalTestController
    : CharacterPreview<UICharacterAwakeningResultModal, UICharacterAwakeningResultModal.Entity>
{
    protected override UICharacterAwakeningResultModal.Entity CreateEntity()
    {
        // A local is needed because a tuple assignment cannot stand inside an object initializer.
        // The seven targets must keep the order in which Of returns its values, or a value would
        // land under another status without an error, since they share one type.
        var it = new UICharacterAwakeningResultModal.Entity
        {
            unitPreview = Figure, name = "Fenna", nickName = "Warden of the Marsh", attributeIcon = 2, weaponIcon = 4,
            character = Fenna(5, 100), resultCharacter = Fenna(6, 101), level = [101, 101],
        };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(
                _ => new XIUICharacterEvolutionResultStatusParameter.Entity { value = 800, afterValue = 864 });
        return it;
    }
}

public sealed class UICharacterEvolutionResultModalTestController
    : CharacterPreview<UICharacterEvolutionResultModal, UICharacterEvolutionResultModal.Entity>
{
    /// <summary>
    /// Fenna() has rarity 4 and level 60, and Fenna(5) changes the rarity alone. That fits the
    /// level pairs, where 60 stays and only the second number rises, from 60 to 70.
    /// </summary>
    protected override UICharacterEvolutionResultModal.Entity CreateEntity() => new()
    {
        unitPreview = Figure, name = "Fenna", nickName = "Warden of the Marsh", attributeIcon = 2, weaponIcon = 4,
        character = Fenna(), resultCharacter = Fenna(5), currentLevel = [60, 60], resultLevel = [60, 70], exp = 9400,
    };
}

public sealed class UICharacterLimitBreakResultModalTestController
    : CharacterPreview<UICharacterLimitBreakResultModal, UICharacterLimitBreakResultModal.Entity>
{
    protected override UICharacterLimitBreakResultModal.Entity CreateEntity()
    {
        // The skill sample is borrowed from the preview of the limit break view, so a change to
        // Skill there shows here too. Statuses in this modal take a value and an addition, 640 and
        // 32, instead of a value before and one after.
        var it = new UICharacterLimitBreakResultModal.Entity
        {
            unitPreview = Figure, currentLevel = 65, resultLevel = 70, limitBreakCount = 1, resultLimitBreakCount = 2,
            skillList = [new()
                { skillTitle = "A skill grows", limitBreakSkill = UICharacterLimitBreakViewTestController.Skill(2) }],
        };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(
                _ => new XIUICharacterLimitBreakResultStatusParameter.Entity { value = 640, addition = 32 });
        return it;
    }
}

public sealed class UICharacterRefineResultModalTestController
    : CharacterPreview<UICharacterRefineResultModal, UICharacterRefineResultModal.Entity>
{
    protected override UICharacterRefineResultModal.Entity CreateEntity()
    {
        // The level goes from 41 to 60 and so meets the second number of its pair, which agrees
        // with canEvolution. That flag is set by hand, so change both together.
        var it = new UICharacterRefineResultModal.Entity
        {
            unitPreview = Figure, beforeLevel = [41, 60], afterLevel = [60, 60], canEvolution = true,
            successTitle = UIConstant.RefineSuccess.GREAT,
        };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(Gain);
        return it;
    }
}

public sealed class UICharacterStatusWaterResultModalTestController
    : CharacterPreview<UICharacterStatusWaterResultModal, UICharacterStatusWaterResultModal.Entity>
{
    protected override UICharacterStatusWaterResultModal.Entity CreateEntity()
    {
        // Gain is passed as a method, so Of calls it with a status type and the numbers differ
        // from status to status.
        var it = new UICharacterStatusWaterResultModal.Entity { unitPreview = Figure };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(Gain);
        return it;
    }
}

public sealed class UIAumraBoardUnlockConfirmModalTestController
    : CharacterPreview<UIAumraBoardUnlockConfirmModal, UIAumraBoardUnlockConfirmModal.Entity>
{
    /// <summary>
    /// The amounts must agree by hand. 20 of 12 needed is enough; 10 of 21 leaves 11 short, which
    /// is the materialAmount below. At two gems apiece that makes 22, and the 300 gems owned cover
    /// it, hence SatisfyRequirements.GEM.
    /// </summary>
    protected override UIAumraBoardUnlockConfirmModal.Entity CreateEntity() => new()
    {
        title = "Open panels", confirmMessage = "Some items are missing.", useGemMessage = "Use gems in their place?",
        satisfyRequirements = SatisfyRequirements.GEM, possessionGemAmount = 300, requiredGemAmount = 22,
        materials =
        [
            new() { thumb = "Item_0030_AumraCommon", possessionAmount = 20, requiredAmount = 12 },
            new() { thumb = "Item_0031_AumraWind", possessionAmount = 10, requiredAmount = 21, isEnoughAmount = false },
        ],
        shortageMaterials = [new() { materialName = "Wind Bud", materialAmount = 11, requiredGemAmount = 22 }],
    };
}

public sealed class UIAumraBoardUnlockResultModalTestController
    : CharacterPreview<UIAumraBoardUnlockResultModal, UIAumraBoardUnlockResultModal.Entity>
{
    /// <summary>
    /// The braces after status and skill without new write into objects that the entity already
    /// holds, so those must not be null. The reward adds up: 900 and 70 make 970.
    /// </summary>
    protected override UIAumraBoardUnlockResultModal.Entity CreateEntity() => new()
    {
        panelType = PanelType.SKILL,
        status = { aumraBoardRewardIndex = 1, rewardValue = 70, beforeValue = 900, afterValue = 970 },
        skill = { thumb = "Passive", name = "Stargazer", description = "For one who has lit every star.", level = 1 },
    };
}

public sealed class UIAumraBoardBulkUnlockResultModalTestController
    : CharacterPreview<UIAumraBoardBulkUnlockResultModal, UIAumraBoardBulkUnlockResultModal.Entity>
{
    protected override UIAumraBoardBulkUnlockResultModal.Entity CreateEntity()
    {
        // The statuses belong to this inner entity, so it is filled first and then placed in the
        // modal's own entity.
        var it = new XIUIAumraBoardBulkUnlockStatus.Entity { unitPreview = Figure };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(Gain);
        return new() { status = it, skills = [new() { thumb = "Passive", name = "Stargazer", level = 1 }] };
    }
}
