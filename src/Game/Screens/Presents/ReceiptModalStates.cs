namespace Tarnel;

/// <summary>A dialog of a receipt. It closes itself, and the present box goes on from there.</summary>
public abstract class PresentBoxModalState<TView> : ModalState<TView> where TView : UIClassBase
{
    [Field] private readonly GraphTemplate? itemDetailsModalState = null;

    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly PresentBoxConfig _config = null!;

    protected PresentBoxInfo Info => _config.PresentBoxInfo;

    protected override void OnClosed() => _config.OnRemoveModal?.Invoke();

    protected static string Words(RewardInfo reward) =>
        string.Create(Wording.Culture, $"{reward.Name} ×{reward.Quantity:#,0}");

    protected XIUIThumbnail.Entity Thumbnail(RewardInfo reward) => reward.ToThumbnailEntity(() => OpenWith(
        itemDetailsModalState!,
        _rewardLoader.CreateItemDetailsModalEntity(reward, null, false)));
}

public sealed class PresentBoxReceiptModalState : PresentBoxModalState<UIPresentBoxReceiptModal>
{
    protected override void Show() => view.Initialize(new UIPresentBoxReceiptModal.Entity
    {
        isReceipt = !Info.IsFailed,
        title = _messageRepository.GetMessage(Info.IsFailed ? "Gift.ReceiveFailed" : "Gift.ReceiveTitle"),
        item = Thumbnail(Info.PresentBox),
        itemName = Words(Info.PresentBox),
        failureItemName = Words(Info.PresentBox),
        modal = { onClickBackground = Exit },
        okButton = { onClick = Exit },
    });
}

public sealed class PresentBoxAllReceiptModalState : PresentBoxModalState<UIPresentBoxAllReceiptModal>
{
    protected override void Show() => view.Initialize(new UIPresentBoxAllReceiptModal.Entity
    {
        isAllReceipt = !Info.IsFailed,
        title = _messageRepository.GetMessage(Info.IsFailed ? "Gift.PossessionLimit" : "Gift.ReceiveTitle"),
        allCells = [.. Info.PresentBoxs.Select(reward =>
            new XIUIPresentItemAllCell.Entity { item = Thumbnail(reward), itemName = Words(reward) })],
        modal = { onClickBackground = Exit },
        okButton = { onClick = Exit },
    });
}

public sealed class PresentBoxEquipmentReceiptModalState : PresentBoxModalState<UIPresentBoxEquipmentReceiptModal>
{
    [Inject] private readonly EquipmentDomainService _equipmentDomainService = null!;

    protected override void Show()
    {
        var piece = Info.equipment!;
        view.Initialize(new UIPresentBoxEquipmentReceiptModal.Entity
        {
            presentBoxEquipmentDetail =
            {
                name = piece.Name,
                equipmentItem =
                {
                    thumb = piece.IconPath, rarity = piece.CurrentRarity,
                    assetType = UIConstant.ThumbnailAssetType.EQUIPMENT,
                },
                setOption = piece.CreateSetOptionEntity(), mainOption = piece.CreateMainOptionEntity(),
                subOption1 = piece.CreateSubOptionEntity(0), subOption2 = piece.CreateSubOptionEntity(1),
                subOption3 = piece.CreateSubOptionEntity(2), subOption4 = piece.CreateSubOptionEntity(3),
            },
            sellAmount = piece.Price,
            sellButton = { onClick = () => Act(_ => SellAsync(piece)) },
            modal = { onClickBackground = Exit },
            okButton = { onClick = Exit },
        });
    }

    private async Task SellAsync(ModelEquipment piece)
    {
        await _equipmentDomainService.RequestEquipmentSellAsync([piece.EquipmentId]);
        UISoundPlayer.Play("SYS_SHOP_SELL");
        if (IsRunning) Exit();
    }
}
