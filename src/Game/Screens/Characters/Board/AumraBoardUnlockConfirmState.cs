using static VkoUI.UIAumraBoardUnlockConfirmModal;

namespace Tarnel;

/// <summary>Asks before panels are opened, and a second time where gems must stand in for items.</summary>
public sealed class AumraBoardUnlockConfirmState : ModalState<UIAumraBoardUnlockConfirmModal>
{
    [Inject] private readonly AumraBoardRefineConfig _config = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _genericModalStateFactory = null!;

    protected override void Show()
    {
        var info = _config.RefineInfo!;
        var needs = info.UnlockMaterialCells.GroupBy(need => need.masterAumraBoardItemId).OrderBy(item => item.Key)
            .Select(item => item.First() with { requiredAmount = item.Sum(need => need.requiredAmount) }).ToArray();
        var shortages = needs.Where(need => need.possessionAmount < need.requiredAmount).Select(CreateShortage)
            .ToArray();
        var gems = shortages.Sum(shortage => shortage.requiredGemAmount);
        var canPay = gems <= info.PossessionGemAmount;
        info.IsUseGem = shortages is not [];
        view.Initialize(new Entity
        {
            title = Text("UnlockPanel"),
            confirmMessage = Text(info.IsUseGem ? "UnlockPanelMaterialShortage" : "UnlockPanelConfirm"),
            useGemMessage = Text(canPay ? "UnlockPanelConsumeGemConfirm" : "UnlockPanelConsumeGemShortage"),
            materials = Array.ConvertAll(needs, need => new XIUIAumraBoardUnlockMaterialCell.Entity
            {
                thumb = need.thumb, possessionAmount = need.possessionAmount, requiredAmount = need.requiredAmount,
                isEnoughAmount = need.possessionAmount >= need.requiredAmount,
            }),
            shortageMaterials = shortages,
            possessionGemAmount = info.PossessionGemAmount,
            requiredGemAmount = gems,
            satisfyRequirements = !info.IsUseGem ? SatisfyRequirements.MATERIALS
                : canPay ? SatisfyRequirements.GEM : SatisfyRequirements.NOT_SATISFY,
            unlockButton = { onClick = info.IsUseGem ? () => AskForGems(gems) : OnUnlockAumraBoard },
            purchaseButton = { onClick = _config.OnUnlockConfirmClickPurchase + Close },
            cancelButton = { onClick = Close },
            modal = { onClickBackground = Close },
        });
    }

    private XIUIAumraBoardUnlockShortageMaterial.Entity CreateShortage(
        AumraBoardRefineInfo.UnlockMaterialCell need) => new()
    {
        materialName = _itemRepository.GetSync(need.masterAumraBoardItemId)?.Name,
        materialAmount = need.requiredAmount - need.possessionAmount,
        requiredGemAmount = (need.requiredAmount - need.possessionAmount) * need.requiredGemAmount,
    };

    private string Text(string label) => _messageRepository.GetMessage("AumraBoard." + label);

    private void AskForGems(int gems) => _genericModalStateFactory.Ask(
        this, "General.Confirm", _messageRepository.GetMessage("AumraBoard.ReconfirmConsumeGemForPanelUnlock", gems),
        OnUnlockAumraBoard);

    private void OnUnlockAumraBoard()
    {
        _config.OnUnlockConfirmClickUnlock?.Invoke();
        Close();
    }

    private void Close()
    {
        _config.OnRemoveUnlockConfirmState?.Invoke();
        Exit();
    }
}
