using static VkoUI.EquipmentUtils;
using static VkoUI.UIConstant;
using static VkoUI.UIConstantConverter;
using Gain = VkoUI.XIUIBlacksmithEquipmentRefineResultModalParam.Entity;

namespace Tarnel;

/// <summary>The piece before and after a refine that has raised its level.</summary>
public sealed class BlacksmithEquipmentRefineResultModalState : ModalState<UIBlacksmithEquipmentRefineResultModal>
{
    [Inject] private readonly BlacksmithEquipmentRefineResultModalConfig _config = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;

    protected override void Show()
    {
        var piece = _equipmentRepository.Require(_config.SelectedModelEquipmentId ?? "");
        view.Initialize(new()
        {
            equipment = CreateThumbnailEntity(piece),
            equipmentName = piece.Name,
            lvBefore = [piece.BeforeLevel, piece.CurrentMaxLevel],
            lvAfter = [piece.CurrentLevel, piece.CurrentMaxLevel],
            mainOption =
            {
                statusType = ConvertToStatusType(piece.EquipmentMainOptionEfficacyType),
                paramBefore = EquipmentRecords.MainValueAt(piece, piece.BeforeLevel),
                paramAfter = EquipmentRecords.MainValueAt(piece, piece.CurrentLevel),
            },
            subOptions = [.. GainsOf(piece)],
            refineSuccessType = (RefineSuccess)_config.SuccessStatus,
            closeButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
        view.AddInAnimationFinishCallBack(view.entity.refineSuccessType == RefineSuccess.GREAT
            ? SoundManager.Instance.PlayEquipmentRefineGreatSuccessVoice
            : SoundManager.Instance.PlayEquipmentRefineSuccessVoice);
    }

    private static IEnumerable<Gain> GainsOf(ModelEquipment piece) =>
        from option in piece.ModelEquipmentSubOptions
        let before = Array.Find(
            piece.BeforeModelEquipmentSubOptions,
            it => it.MasterEquipmentSubOptionId == option.MasterEquipmentSubOptionId)
        where before is null || before.Value < option.Value
        select new Gain
        {
            statusType = ConvertToStatusType(option.EquipmentEfficacyType),
            paramBefore = before is null ? "" : CreateEfficacyValueString(before.Value, before.EfficacyValueType),
            paramAfter = CreateEfficacyValueString(option.Value, option.EfficacyValueType),
        };
}

/// <summary>Asks before a piece goes back to its first level. It stays open where the request fails.</summary>
public sealed class BlacksmithEquipmentResetModalState : ModalState<UIBlacksmithEquipmentResetModal>
{
    [Inject] private readonly BlackSmithEquipmentResetModalConfig _config = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly EquipmentDomainService _equipmentDomainService = null!;

    protected override void Show()
    {
        var piece = _equipmentRepository.Require(_config.EquipmentId ?? "");
        var hammers = _itemRepository.GetSync(item => item.ItemCategory == ItemCategory.EquipmentReset)?.Quantity ?? 0;
        view.Initialize(new()
        {
            equipment = EquipmentRecords.PortraitOf<XIUIEquipmentPortrait.Entity>(piece),
            level = [piece.CurrentLevel, piece.CurrentMaxLevel],
            resultLevel = [1, piece.CurrentMaxLevel],
            mainOption = EquipmentRecords.CreateMainOptionEntity(piece),
            subOptions = EquipmentRecords.CreateSubOptionEntities(piece),
            resultMainOption =
            {
                statusType = ConvertToStatusType(piece.EquipmentMainOptionEfficacyType),
                efficacyValue = EquipmentRecords.MainValueAt(piece, 1),
            },
            resultSubOptions = [.. piece.ModelEquipmentSubOptions.Where(option => option.IsDefault).Select(LineOf)],
            requireAmounts = [hammers, piece.RequiredItemAmount],
            isEnoughResetHammer = hammers >= piece.RequiredItemAmount,
            totalAmount = piece.RequiredLucreValue,
            isEnoughLucre = _pointRepository.GetGoldSync()?.CurrentQuantity >= piece.RequiredLucreValue,
            resetButton = { onClick = () => Act(_ => ResetAsync(piece.EquipmentId)) },
            cancelButton = { onClick = Cancel },
            modal = { onClickBackground = Cancel },
        });
    }

    private static XIUIBlacksmithResetResultOption.Entity LineOf(ModelEquipmentSubOption option) => new()
    {
        statusType = ConvertToStatusType(option.EquipmentEfficacyType),
        isRatio = option.EfficacyValueType == Master.EfficacyValueType.Ratio,
    };

    private async Task ResetAsync(string equipmentId)
    {
        await _equipmentDomainService.RequestEquipmentResetAsync(equipmentId);
        if (IsRunning) ExitAfter(_config.OnReset)();
    }
}

public sealed class BlacksmithEquipmentResetResultModalState : ModalState<UIBlacksmithEquipmentResetResultModal>
{
    [Inject] private readonly BlackSmithEquipmentResetResultModalConfig _config = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;

    protected override void Show()
    {
        var piece = _equipmentRepository.Require(_config.EquipmentId ?? "");
        view.Initialize(new()
        {
            equipment = CreateThumbnailEntity(piece),
            equipmentName = piece.Name,
            mainOption = EquipmentRecords.CreateMainOptionEntity(piece),
            subOptions = EquipmentRecords.CreateSubOptionEntities(piece),
            closeButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }
}
