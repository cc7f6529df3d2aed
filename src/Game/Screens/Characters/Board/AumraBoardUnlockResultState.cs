using static VkoUI.UIAumraBoardUnlockResultModal;

namespace Tarnel;

/// <summary>What the results of one panel and of many share.</summary>
public abstract class AumraBoardResultState<TView> : CharacterResultState<TView> where TView : UIGrowthResultModal
{
    /// <summary>Passive skills have no pictures of their own.</summary>
    protected const string SkillIcon = "Passive";

    [Inject] protected readonly AumraBoardRefineConfig _config = null!;
    [Inject] private readonly Masters _masters = null!;

    protected ModelAumraBoardPanel[] Opened => Array.FindAll(
        Character.ModelAumraBoardPanels,
        panel => _config.RefineInfo!.MasterAumraBoardPanelIds.Contains(panel.MasterAumraBoardPanelId));

    protected IEnumerable<MasterPassiveSkill> Skills => Opened
        .Where(panel => panel.RewardType == AumraBoardRewardType.PassiveSkill)
        .Select(panel => _masters.PassiveSkill.Require(panel.RewardValue));

    protected override void OnOpened(ModelCharacter character) =>
        SoundManager.Instance.PlayAumraBoardRefineVoice(character.SoundId);
}

public sealed class AumraBoardUnlockResultState : AumraBoardResultState<UIAumraBoardUnlockResultModal>
{
    protected override void Show(ModelCharacter character)
    {
        var entity = new UIAumraBoardUnlockResultModal.Entity { canEvolution = character.CanEvolve() };
        if (Skills.FirstOrDefault() is { } skill)
        {
            entity.panelType = PanelType.SKILL;
            entity.skill = new() { thumb = SkillIcon, name = skill.Name, description = skill.Description, level = 1 };
        }
        else
        {
            var type = (StatusType)Opened[0].RewardType;
            entity.status = new()
            {
                aumraBoardRewardIndex = (int)type,
                rewardValue = (int)Opened[0].RewardValue,
                beforeValue = character.GetBeforeStatusParamValue(type),
                afterValue = character.GetCurrentStatusParamValue(type),
            };
        }
        view.Initialize(entity);
    }

    protected override void Close()
    {
        _config.OnRemoveUnlockResultState?.Invoke();
        Exit();
    }
}

/// <summary>Where statuses and skills were gained, it is opened twice.</summary>
public sealed class AumraBoardBulkUnlockResultState : AumraBoardResultState<UIAumraBoardBulkUnlockResultModal>
{
    protected override void Show(ModelCharacter character)
    {
        var status = new XIUIAumraBoardBulkUnlockStatus.Entity { unitPreview = character.UnitPreviewAssetPath };
        (status.hp, status.mp, status.physicalAttack, status.physicalDefence, status.magicAttack, status.magicDefence,
            status.luck) =
            SevenStatuses.Of(type => GrowthRecords.GainOf(character, type));
        view.Initialize(new UIAumraBoardBulkUnlockResultModal.Entity
        {
            panelType = (PanelType)_config.RefineInfo!.ViewRewardType,
            status = status,
            skills = [.. Skills.Select(skill =>
                new XIUIAumraBoardBulkUnlockSkillCell.Entity { thumb = SkillIcon, name = skill.Name, level = 1 })],
            canEvolution = character.CanEvolve(),
        });
    }

    protected override void Close()
    {
        var hasMore = _config.RefineInfo is { IsShowAllViews: true,
            ViewRewardType: AumraBoardRefineInfo.ViewBulkRewardType.Status };
        (hasMore ? _config.OnBulkUnlockResultContinueDisplay : _config.OnRemoveBulkUnlockResultState)?.Invoke();
        Exit();
    }
}
