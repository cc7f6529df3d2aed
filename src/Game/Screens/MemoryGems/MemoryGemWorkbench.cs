namespace Tarnel;

/// <summary>
/// The story, the level-up and the limit break of one gem, for any screen that shows a <see
/// cref="UIMemoryGemDetailsView"/>.
/// It fills those three tabs and sends their requests; the screen builds its view anew whenever it is told of a change.
/// </summary>
public sealed class MemoryGemWorkbench(OutGameScreenState screen, Container container, MemoryGemWorkbench.Links links)
{
    private readonly MemoryGemRepository _gems = container.Resolve<MemoryGemRepository>();
    private readonly CharacterRepository _characters = container.Resolve<CharacterRepository>();
    private readonly ItemRepository _items = container.Resolve<ItemRepository>();
    private readonly PointRepository _points = container.Resolve<PointRepository>();
    private readonly MessageRepository _messages = container.Resolve<MessageRepository>();
    private readonly MemoryGemDomainService _service = container.Resolve<MemoryGemDomainService>();

    /// <summary>What the gem is to be fed, over changes that have nothing to do with that, such as a lock.</summary>
    private (string? GemId, int Exp, Struct.Item[] Food) _chosen = (null, 0, []);

    /// <summary>Which others are to be spent on the gem, over the same changes and over a look at one of them.</summary>
    private (string? GemId, string[] Materials) _spent = (null, []);

    private int Gold => _points.GetGoldSync()?.CurrentQuantity ?? 0;

    public void Fill(UIMemoryGemDetailsView.Entity entity, ModelMemoryGem gem)
    {
        entity.storyContainer = new()
        {
            name = gem.Name, storyText = gem.Description, sourceText = _messages.GetSeriesName(gem.Series),
            isLocked = gem.IsLocked, onLockStateChanged = isLocked => Lock(gem, isLocked),
        };
        entity.refineContainer = CreateRefineEntity(gem);
        entity.limitBreakContainer = CreateLimitBreakEntity(gem);
    }

    private void Lock(ModelMemoryGem gem, bool isLocked)
    {
        // The toggle shows what the server holds: it goes back now, and over when the answer is there.
        links.View().storyContainer.OnSet();
        screen.Act(async visit =>
        {
            await _service.RequestMemoryGemSetsAsync(gem.MemoryGemId, isLocked).During(visit);
            ShowChange();
        });
    }

    private void ShowChange() => links.View().limitBreakContainer.materials.KeepPlace(links.OnChanged);

    private XIUIMemoryGemDetailsRefineContainer.Entity CreateRefineEntity(ModelMemoryGem gem)
    {
        var page = MemoryGemRecords.SheetOf<XIUIMemoryGemDetailsRefineContainer.Entity>(gem);
        ExpStepper stepper = null!;
        var food = _items.GetsSync(item => item.ItemCategory == ItemCategory.MemoryGemExp);
        stepper = new(food, gem.CurrentExp, gem.CurrentMaxExp, () =>
        {
            _chosen = (gem.MemoryGemId, gem.CurrentExp, stepper.Chosen);
            UpdateMemoryGemRefineParam(page, gem, stepper);
            links.View().refineContainer.Set(page);
        });
        if ((_chosen.GemId, _chosen.Exp) == (gem.MemoryGemId, gem.CurrentExp)) stepper.Choose(_chosen.Food);
        (page.memoryGem, page.memoryGemMaterialCellList) = (MemoryGemRecords.ThumbnailOf(gem), stepper.Cells);
        (page.initExp, page.resultLevelMax) = (gem.CurrentExp, gem.CurrentMaxLevel);
        page.resetButton.onClick = stepper.Clear;
        page.refineButton.onClick = () => screen.Act(visit => RefineAsync(gem.MemoryGemId, stepper.Chosen, visit));
        UpdateMemoryGemRefineParam(page, gem, stepper);
        return page;
    }

    private void UpdateMemoryGemRefineParam(
        XIUIMemoryGemDetailsRefineContainer.Entity it, ModelMemoryGem gem, ExpStepper stepper)
    {
        var level = it.resultLevel = Math.Min(gem.CurrentMaxLevel, gem.GetLevelByExp(stepper.Total));
        (it.exp, it.isMaxLevel) = (gem.NextLevelExp(stepper.Total), level >= gem.CurrentMaxLevel);
        it.expGauge =
            stepper.CreateGauge(gem.GetRequiredExp, gem.CurrentLevel, Math.Min(level + 1, gem.CurrentMaxLevel));
        it.bonusParameterMessage = GetBonusParameterMessage(gem, level);
        it.refineButton.amount = gem.GetRefineCost(stepper.Total);
        it.isNoPossessionAmount = !(it.refineButton.isEnoughAmount = Gold >= it.refineButton.amount);
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(type => MemoryGemRecords.GainOf(gem, type, gem.CurrentLevel, level));
    }

    private string GetBonusParameterMessage(ModelMemoryGem gem, int level) =>
        gem.GetNextRarityStatusLevel(level) is var next and > 0
            ? _messages.GetMessage("MemoryGem.GetBonusParameter", next) : "";

    private async Task RefineAsync(string gemId, Struct.Item[] items, CancellationToken visit)
    {
        var status = await _service.RequestMemoryGemRefineAsync(gemId, items).During(visit);
        ShowChange();
        screen.OpenWith(
            links.RefineResult,
            new MemoryGemRefineResult { MemoryGemId = gemId, SuccessStatus = (UIConstant.RefineSuccess)status });
    }

    private XIUIMemoryGemDetailsLimitBreakContainer.Entity CreateLimitBreakEntity(ModelMemoryGem gem)
    {
        var page = MemoryGemRecords.SheetOf<XIUIMemoryGemDetailsLimitBreakContainer.Entity>(gem);
        var offered = gem.IsLimitBreakCountMax ? [] : _gems.FindLimitBreakMaterials(gem);
        List<ModelMemoryGem> chosen = [.. offered.Where(material => material.EquippingCharacterId == ""
            && _spent.GemId == gem.MemoryGemId && _spent.Materials.Contains(material.MemoryGemId))];
        page.materials = [.. offered.Select(CreateCell)];
        page.limitBreakButton.onClick = () =>
        {
            if (!chosen.Exists(material => material.HasGrown)) Confirm();
            else screen.Ask("General.Confirm", "MemoryGem.LimitBreakMaterialWarning", Confirm);
        };
        UpdateMemoryGemLimitBreakParam(page, gem, chosen.Count);
        return page;

        void Confirm() => screen.OpenWith(links.LimitBreakConfirm, new MemoryGemLimitBreakConfirm
        {
            TargetMemoryGem = gem, MaterialMemoryGems = [.. chosen], RequiredAmount = page.limitBreakButton.amount,
            OnOK = () => screen.Act(visit => LimitBreakMemoryGem(gem.MemoryGemId, chosen, visit)),
        });

        XIUIMemoryGemLimitBreakMaterialCell.Entity CreateCell(ModelMemoryGem material, int index)
        {
            var cell = MemoryGemRecords.CellOf(material, index, _characters.GetSync(material.EquippingCharacterId));
            if (material.EquippingCharacterId != "") cell.memoryGem.overlay = UIConstant.ThumbnailOverlay.DISABLED;
            cell.isSelect = chosen.Contains(material);
            cell.button.onLongTap = () => links.OnLongTap(material);
            cell.button.onClick = () =>
            {
                cell.isSelect = !chosen.Remove(material) && chosen.Count < gem.LimitBreakCountRest
                    && material.EquippingCharacterId == "";
                if (cell.isSelect) chosen.Add(material);
                _spent = (gem.MemoryGemId, [.. chosen.Select(it => it.MemoryGemId)]);
                UpdateMemoryGemLimitBreakParam(page, gem, chosen.Count);
                links.View().limitBreakContainer.UpdateMaterialCellAt(index);
                links.View().limitBreakContainer.UpdateResult();
            };
            return cell;
        }
    }

    private void UpdateMemoryGemLimitBreakParam(
        XIUIMemoryGemDetailsLimitBreakContainer.Entity page, ModelMemoryGem gem, int materials)
    {
        var count = page.resultLimitBreakCount = gem.CurrentLimitBreakCount + materials;
        (page.canLimitBreak, page.isMaxLimitBreakCount) = (materials > 0, count >= gem.MaxLimitBreakCount);
        (page.resultElementAttackLevel, page.isResultSplitMode) = (gem.GetSpiritMagicLevel(count), true);
        page.resultLevel = [gem.CurrentLevel, gem.GetMaxLevel(count)];
        page.skillDescription = gem.GetSkillDescriptionByLimitBreakCount(count);
        page.limitBreakButton.amount = gem.Growth.LimitBreakCost(materials);
        page.limitBreakButton.isEnoughAmount = Gold >= page.limitBreakButton.amount;
    }

    private async Task LimitBreakMemoryGem(string gemId, List<ModelMemoryGem> materials, CancellationToken visit)
    {
        await _service.RequestMemoryGemLimitBreakAsync(gemId, [.. materials.Select(it => it.MemoryGemId)])
            .During(visit);
        ShowChange();
        var gem = _gems.Require(gemId);
        screen.OpenWith(links.LimitBreakResult,
            new MemoryGemLimitBreakResult { MemoryGemId = gemId, RemoveResultState = () => ShowSkill(0) });

        // One modal for each skill that has changed, one after the other.
        void ShowSkill(int index)
        {
            while (gem.ExistsPassiveSkill(index) && !gem.IsPassiveSkillChanged(index)) index++;
            if (!gem.ExistsPassiveSkill(index) || visit.IsCancellationRequested) return;
            screen.OpenWith(links.SkillResult, new MemoryGemLimitBreakPerfectConvex
            {
                MemoryGem = gem, SkillIndex = index, RemoveResultState = () => ShowSkill(index + 1),
            });
        }
    }

    /// <param name="OnChanged">A request has changed the gem, the player's gold or his other gems.</param>
    public sealed record Links(
        Func<UIMemoryGemDetailsView> View, Action OnChanged, Action<ModelMemoryGem> OnLongTap,
        GraphTemplate RefineResult,
        GraphTemplate LimitBreakConfirm, GraphTemplate LimitBreakResult, GraphTemplate SkillResult);
}
