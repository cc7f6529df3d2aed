namespace Tarnel;

/// <summary>A modal about one member, who may be the borrowed supporter.</summary>
public abstract class MemberDetailsModalState<TView, TConfig> : ModalState<TView>
    where TView : UIClassBase
    where TConfig : MemberDetailsModal
{
    [Inject] private readonly TConfig _config = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly QuestFriendSupporterRepository _supporters = null!;

    protected ModelCharacter? Member => _config.IsSupporter
        ? _supporters.Models.GetValueOrDefault(_userInfo.currentPartyInfo.questFriendSupporterInfo.userId)
            ?.ModelCharacter
        : _characterRepository.GetSync(_config.CharacterId);

    protected override IRepository[] Needs => [_characterRepository];
}

public sealed class SetOptionDetailsModalState : MemberDetailsModalState<UISetOptionDetailsModal, SetOptionDetailsModal>
{
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;

    protected override void Show() => view.Initialize(new()
    {
        protectorInfo = RowOf(Member?.GetEquipmentProtectionSetSeries()),
        accessoryInfo = RowOf(Member?.GetEquipmentAccessorySetSeries()),
        modal = { onClickBackground = Exit },
        closeButton = { onClick = Exit },
    });

    private XIUIDetailsInfoItem.Entity RowOf(MasterEquipmentSeries? series)
    {
        if (series is null)
        {
            return new()
            {
                state = XIUIDetailsInfoItem.State.DISABLE,
                infoDescription = LocalizeTranslator.Translate("Party.SetOption.None"),
            };
        }
        var value = series.EfficacyValueType == EfficacyValueType.Ratio
            ? _equipmentRepository.GetEquipmentSeriesParameterToPercentage(series)
            : series.Value;
        return new()
        {
            infoName = series.Name,
            infoDescription = TextFormatUtil.FormatIgnoreErrorFormat(series.Description, $"{value}"),
            efficacyType = GameUIUtils.ConvertToAdditionalEffectType(series.EfficacyType),
        };
    }
}

public sealed class SkillDetailsModalState : MemberDetailsModalState<UISkillDetailsModal, SkillDetailsModal>
{
    protected override void Show()
    {
        var entity =
            new UISkillDetailsModal.Entity { modal = { onClickBackground = Exit }, closeButton = { onClick = Exit } };
        if (Member is { } member)
        {
            entity.specialAttackInfo = new()
            {
                infoName = member.CurrentSpecialAtkName,
                infoLv = member.CurrentSpecialAtkLevel,
                infoDescription = member.CurrentSpecialAtkDescription,
            };
            entity.skillInfos = [RowOf(member, SkillNumber.Skill_1), RowOf(member, SkillNumber.Skill_2)];
        }
        view.Initialize(entity);
    }

    private static XIUIDetailsInfoItem.Entity RowOf(ModelCharacter member, SkillNumber number) => new()
    {
        icon = member.CurrentSkillIcon(number),
        infoName = member.CurrentSkillName(number),
        infoLv = member.GetSkillLevel(number, member.CurrentLimitBreakCount),
        infoDescription = member.CurrentSkillDescription(number),
    };
}
