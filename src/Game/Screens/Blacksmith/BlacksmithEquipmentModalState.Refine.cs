using static VkoUI.XIUIRefineStatusSkillOption;
using Line = VkoUI.XIUIRefineStatusSkillOption.Entity;
using Page = VkoUI.XIUIBlacksmithEquipmentRefine.Entity;
using Step = VkoUI.XIUIBlacksmithEquipmentRefine.OptionSettings;

namespace Tarnel;

// The tab that refines the piece, or resets it.
public sealed partial class BlacksmithEquipmentModalState
{
    [Field] private readonly GraphTemplate equipmentRefineResultModal = null!;
    [Field] private readonly GraphTemplate equipmentResetModalState = null!, equipmentResetResultModalState = null!;

    [Inject] private readonly EquipmentCampaignRepository _equipmentCampaignRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly EquipmentDomainService _equipmentDomainService = null!;

    /// <summary>From the tap until the hammer rests.</summary>
    private bool _isRefining;

    /// <summary>What the piece is to be given, over a sale on the other tab.</summary>
    private (int Exp, Struct.Item[] Stones) _chosen = (0, []);

    private Page CreateRefineEntity()
    {
        var piece = Piece;
        var page = EquipmentRecords.PortraitOf<Page>(piece);
        ExpStepper stepper = null!;
        var stones = _itemRepository.GetsSync(item => item.ItemCategory == ItemCategory.EquipmentExp);
        stepper = new(stones, piece.CurrentExp, piece.CurrentMaxExp, () =>
        {
            // A button may still be held while the window closes.
            if (!IsRunning) return;
            _chosen = (piece.CurrentExp, stepper.Chosen);
            UpdateRefineParam(page, piece, stepper);
            view.refine.Set(page);
        });
        if (_chosen.Exp == piece.CurrentExp) stepper.Choose(_chosen.Stones);
        (page.level, page.maxLevel, page.resultMaxLevel) =
            (piece.CurrentLevel, piece.CurrentMaxLevel, piece.CurrentMaxLevel);
        (page.initExp, page.isInitialLevel) = (piece.CurrentExp, piece.CurrentExp == 0);
        (page.isFixedEquipment, page.enhancementMaterialCellList) = (piece.IsFixedEquipment, stepper.Cells);
        page.possessionAmount = _pointRepository.GetGoldSync()?.CurrentQuantity ?? 0;
        page.setOption = new()
        {
            description = piece.GetSeriesDescription(), seriesName = piece.SeriesName,
            seriesEquippedCount = Customer?.GetEquipmentSetSeriesCount(piece) ?? 1,
        };
        page.resetButton.onClick = stepper.Clear;
        page.refineButton.onClick = () => RefineAsync(piece, page, stepper).Forget("Refining a piece");
        page.refineResetButton.onClick = OfferReset;
        (page.onRefineFinished, page.onRefineReset) = (OnRefineFinished, OnRefineReset);
        UpdateRefineParam(page, piece, stepper);
        return page;
    }

    private void UpdateRefineParam(Page page, ModelEquipment piece, ExpStepper stepper)
    {
        var (now, cap) = (piece.CurrentLevel, piece.CurrentMaxLevel);
        var level = page.resultLevel = Math.Max(now, Math.Min(cap, piece.GetLevelByExp(stepper.Total)));
        page.isMaxLevel = level >= cap;
        page.exp = page.isMaxLevel ? 0 : piece.GetRequiredExpToNextLevel(level, stepper.Total);
        page.expGauge = stepper.CreateGauge(piece.GetRequiredExp, now, Math.Min(level + 1, cap));
        page.mainOption = MainLine(piece, now, level);

        var (open, steps) = (piece.ModelEquipmentSubOptions, piece.GetGrowSubOptionCount(now, level));
        var shut = Math.Max(0, _defineValueRepository.GetInt("EQUIPMENT_MAX_SUBOPTION_COUNT") - open.Length);
        page.subOptions =
        [
            .. open.Select(option => SubLine(option, option.Value)),
            .. Enumerable.Range(0, shut)
            .Select(slot => new Line { isUnopened = true, isAddSubOptionNotice = slot < steps }),
        ];
        page.isRefineSubOptionNotice = steps > shut;

        var cost = piece.GetRefineCostFromExp(stepper.Total);
        page.requiredAmount = _equipmentCampaignRepository.GetEquipmentCampaign()?.CalculateRequiredAmount(cost)
            ?? cost;
    }

    private static Line MainLine(ModelEquipment piece, int from, int to) => new()
    {
        statusType = UIConstantConverter.ConvertToStatusType(piece.EquipmentMainOptionEfficacyType),
        mainEfficacyValue = EquipmentRecords.MainValueAt(piece, from),
        mainResultValue = to > from ? EquipmentRecords.MainValueAt(piece, to) : "",
    };

    private static Line SubLine(ModelEquipmentSubOption option, int from, int? to = null) => new()
    {
        statusType = UIConstantConverter.ConvertToStatusType(option.EquipmentEfficacyType),
        mainEfficacyValue = EquipmentUtils.CreateEfficacyValueString(from, option.EfficacyValueType),
        mainResultValue = to is { } value ? EquipmentUtils.CreateEfficacyValueString(value, option.EfficacyValueType)
            : "",
    };

    private async Task RefineAsync(ModelEquipment before, Page page, ExpStepper stepper)
    {
        if (_isRefining) return;
        _isRefining = true;
        try
        {
            var (status, growths) = await _equipmentDomainService.RequestEquipmentRefineAsync(
                before.EquipmentId, stepper.Chosen, page.requiredAmount);
            _chosen = (0, []);
            if (!IsRunning) return;
            view.refine.entity.refineSuccessType = (UIConstant.RefineSuccess)status;
            view.refine.OptionAnimationInfo = [.. StepsOf(before, Piece, growths)];
            view.refine.Refine();
        }
        catch
        {
            _isRefining = false;
            // The choice stays, and has the price that it has now.
            UpdateRefineParam(page, before, stepper);
            if (IsRunning) view.refine.Set(page);
            throw;
        }
    }

    /// <summary>Each option at the level at which it opened or grew, and last the main one.</summary>
    private static IEnumerable<Step> StepsOf(
        ModelEquipment before, ModelEquipment after, Struct.EquipmentSubOption[] growths)
    {
        var levels = new Queue<int>(after.GetSubOptionGrowLevelList(before.CurrentLevel, after.CurrentLevel));
        var values = before.ModelEquipmentSubOptions.ToDictionary(it => it.MasterEquipmentSubOptionId, it => it.Value);
        foreach (var growth in growths)
        {
            var id = growth.masterEquipmentSubOptionId;
            var slot = Array.FindIndex(after.ModelEquipmentSubOptions, it => it.MasterEquipmentSubOptionId == id);
            if (slot < 0) continue;
            var (option, level) =
                (after.ModelEquipmentSubOptions[slot], levels.TryDequeue(out var next) ? next : after.CurrentLevel);
            yield return values.TryAdd(id, growth.value)
                ? new(level, RefineResultType.UNLOCKED, SubLine(option, growth.value), slot)
                : new(level, RefineResultType.ENHANCED, SubLine(option, values[id], growth.value), slot);
        }
        if (after.CurrentLevel > before.CurrentLevel)
            yield return new(after.CurrentLevel, RefineResultType.ENHANCED,
                MainLine(after, before.CurrentLevel, after.CurrentLevel));
    }

    private void OfferReset() => OpenWith(
        equipmentResetModalState,
        new BlackSmithEquipmentResetModalConfig { EquipmentId = Piece.EquipmentId, OnReset = PlayReset });

    private void PlayReset()
    {
        _isRefining = true;
        view.refine.RefineReset();
    }

    private void OnRefineReset()
    {
        if (!IsRunning) return;
        Redraw();
        view.refine.entity.refineSuccessType = UIConstant.RefineSuccess.RESET;
    }

    private void OnRefineFinished()
    {
        if (!IsRunning) return;
        var (success, piece) = (view.refine.entity.refineSuccessType, Piece);
        _isRefining = false;
        Redraw();
        if (success == UIConstant.RefineSuccess.RESET)
        {
            OpenWith(
                equipmentResetResultModalState,
                new BlackSmithEquipmentResetResultModalConfig { EquipmentId = piece.EquipmentId });
        }
        else if (piece.BeforeLevel < piece.CurrentLevel)
        {
            OpenWith(equipmentRefineResultModal, new BlacksmithEquipmentRefineResultModalConfig
            {
                SelectedModelEquipmentId = piece.EquipmentId, SuccessStatus = (int)success,
            });
        }
    }
}
