namespace Tarnel;

public sealed class MemoryGemLimitBreakConfirmState : ModalState<UIMemoryGemLimitBreakConfirmModal>
{
    [Inject] private readonly MemoryGemLimitBreakConfirm _confirm = null!;

    protected override void Show()
    {
        var (gem, materials) = (_confirm.TargetMemoryGem, _confirm.MaterialMemoryGems);
        var result = MemoryGemRecords.ThumbnailOf(gem);
        result.limitBreakCount += materials.Count;
        result.isMaxLimitBreakCount = result.limitBreakCount >= gem.MaxLimitBreakCount;
        view.Initialize(new UIMemoryGemLimitBreakConfirmModal.Entity
        {
            memoryGem = MemoryGemRecords.ThumbnailOf(gem),
            resultMemoryGem = result,
            limitBreakCount = gem.CurrentLimitBreakCount,
            resultLimitBreakCount = result.limitBreakCount,
            isMaxResultLimitBreakCount = result.isMaxLimitBreakCount,
            materials = [.. materials.Select(MemoryGemRecords.ThumbnailOf)],
            usesGrownMaterial = materials.Any(material => material.HasGrown),
            requiredAmount = _confirm.RequiredAmount,
            limitBreakButton = { onClick = () => Answer(_confirm.OnOK) },
            cancelButton = { onClick = () => Answer(_confirm.OnCancel) },
            modal = { onClickBackground = () => Answer(_confirm.OnCancel) },
        });
    }

    private void Answer(Action? tell)
    {
        Exit();
        tell?.Invoke();
    }
}

public sealed class MemoryGemLimitBreakResultState : ModalState<UIMemoryGemLimitBreakResultModal>
{
    [Inject] private readonly MemoryGemLimitBreakResult _result = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;

    protected override void Show()
    {
        var gem = _memoryGemRepository.Require(_result.MemoryGemId);
        view.Initialize(new UIMemoryGemLimitBreakResultModal.Entity
        {
            memoryGemCard = gem.ImagePath,
            cardRarityFrame = (int)gem.Rarity,
            level = [gem.BeforeLevel, gem.BeforeMaxLevel],
            resultLevel = [gem.CurrentLevel, gem.CurrentMaxLevel],
            limitBreakCount = gem.BeforeLimitBreakCount,
            resultLimitBreakCount = gem.CurrentLimitBreakCount,
            elementAttackLevel = gem.BeforeSpiritMagicLevel,
            resultElementAttackLevel = gem.CurrentSpiritMagicLevel,
            elementAttackMaxLevel = gem.MaxSpiritMagicLevel,
            isMaxResultLimitBreakCount = gem.IsLimitBreakCountMax,
            onCompletedEffectAnimation = () => view.closeButton.OnClick = view.entity.modal.onClickBackground = Exit,
        });
    }

    protected override void OnClosed() => _result.RemoveResultState?.Invoke();
}

public sealed class MemoryGemLimitBreakPerfectConvexState : ModalState<UIMemoryGemLimitBreakPerfectConvexModal>
{
    [Inject] private readonly MemoryGemLimitBreakPerfectConvex _perfectConvex = null!;

    protected override void Show() => view.Initialize(new UIMemoryGemLimitBreakPerfectConvexModal.Entity
    {
        skillLevelName = _perfectConvex.MemoryGem.GetBeforeSkillDescription(_perfectConvex.SkillIndex),
        resultSkillLevelName = _perfectConvex.MemoryGem.GetSkillDescription(_perfectConvex.SkillIndex),
        onCompletedEffectAnimation = () => view.closeButton.OnClick = view.entity.modal.onClickBackground = Exit,
    });

    protected override void OnClosed() => _perfectConvex.RemoveResultState?.Invoke();
}

public sealed class MemoryGemRefineResultState : ModalState<UIMemoryGemRefineResultModal>
{
    [Inject] private readonly MemoryGemRefineResult _result = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;

    protected override void Show()
    {
        var gem = _memoryGemRepository.Require(_result.MemoryGemId);
        var it = new UIMemoryGemRefineResultModal.Entity
        {
            success = _result.SuccessStatus,
            memoryGemCard = gem.ImagePath,
            cardRarityFrame = (int)gem.Rarity,
            level = [gem.BeforeLevel, gem.CurrentMaxLevel],
            resultLevel = [gem.CurrentLevel, gem.CurrentMaxLevel],
            expGauge = MemoryGemRecords.ExpGaugeOf(gem),
            exp = gem.NextLevelExp(),
            currentExp = gem.GetCurrentExpInLevel() - (gem.CurrentExp - gem.BeforeExp),
            limitBreakCount = gem.CurrentLimitBreakCount,
            isMaxLimitBreakCount = gem.IsLimitBreakCountMax,
            elementAttackLevel = gem.CurrentSpiritMagicLevel,
            elementAttackMaxLevel = gem.MaxSpiritMagicLevel,
            closeButton = { onClick = Close },
            modal = { onClickBackground = Close },
        };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(type => MemoryGemRecords.GainOf(gem, type, gem.BeforeLevel, gem.CurrentLevel));
        view.Initialize(it);
    }

    private void Close()
    {
        _result.RemoveResultState?.Invoke();
        Exit();
    }
}
