using static VkoUI.UIAumraBoardUnlockResultModal;

namespace Tarnel;

/// <summary>The panels that have just been opened, and what they gave.</summary>
internal static class OpenedPanels
{
    /// <summary>Passive skills have no pictures of their own.</summary>
    public const string SkillIcon = "Passive";

    public static ModelAumraBoardPanel[] Of(ModelCharacter character, AumraBoardRefineConfig config) => Array.FindAll(
        character.ModelAumraBoardPanels,
        panel => config.RefineInfo!.MasterAumraBoardPanelIds.Contains(panel.MasterAumraBoardPanelId));

    public static IEnumerable<MasterPassiveSkill> SkillsIn(
        this IEnumerable<ModelAumraBoardPanel> panels, Masters masters) => panels
        .Where(panel => panel.RewardType == AumraBoardRewardType.PassiveSkill)
        .Select(panel => masters.PassiveSkill.Require(panel.RewardValue));
}

public sealed class AumraBoardUnlockResultState : CharacterResultState<UIAumraBoardUnlockResultModal>
{
    [Inject] private readonly AumraBoardRefineConfig _config = null!;
    [Inject] private readonly Masters _masters = null!;

    protected override void Show(ModelCharacter character)
    {
        var entity = new UIAumraBoardUnlockResultModal.Entity { canEvolution = character.CanEvolve() };
        var opened = OpenedPanels.Of(character, _config);
        if (opened.SkillsIn(_masters).FirstOrDefault() is { } skill)
        {
            entity.panelType = PanelType.SKILL;
            entity.skill = new()
            {
                thumb = OpenedPanels.SkillIcon, name = skill.Name, description = skill.Description, level = 1,
            };
        }
        else
        {
            var type = (StatusType)opened[0].RewardType;
            entity.status = new()
            {
                aumraBoardRewardIndex = (int)type,
                rewardValue = (int)opened[0].RewardValue,
                beforeValue = character.GetBeforeStatusParamValue(type),
                afterValue = character.GetCurrentStatusParamValue(type),
            };
        }
        view.Initialize(entity);
    }

    protected override void OnOpened(ModelCharacter character) =>
        SoundManager.Instance.PlayAumraBoardRefineVoice(character.SoundId);

    protected override void Close()
    {
        _config.OnRemoveUnlockResultState?.Invoke();
        Exit();
    }
}

/// <summary>Where statuses and skills were gained, it is opened twice.</summary>
public sealed class AumraBoardBulkUnlockResultState : CharacterResultState<UIAumraBoardBulkUnlockResultModal>
{
    [Inject] private readonly AumraBoardRefineConfig _config = null!;
    [Inject] private readonly Masters _masters = null!;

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
            skills = [.. OpenedPanels.Of(character, _config).SkillsIn(_masters).Select(skill =>
                new XIUIAumraBoardBulkUnlockSkillCell.Entity
                {
                    thumb = OpenedPanels.SkillIcon, name = skill.Name, level = 1,
                })],
            canEvolution = character.CanEvolve(),
        });
    }

    protected override void OnOpened(ModelCharacter character) =>
        SoundManager.Instance.PlayAumraBoardRefineVoice(character.SoundId);

    protected override void Close()
    {
        var hasMore = _config.RefineInfo is { IsShowAllViews: true,
            ViewRewardType: AumraBoardRefineInfo.ViewBulkRewardType.Status };
        (hasMore ? _config.OnBulkUnlockResultContinueDisplay : _config.OnRemoveBulkUnlockResultState)?.Invoke();
        Exit();
    }
}
