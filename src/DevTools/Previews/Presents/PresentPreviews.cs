/*
 * Fills the present box and its three receipt modals with samples. The work is all in the
 * entities: none of the four controllers adds steps or click handlers, so a change to what a
 * preview displays belongs in its CreateEntity.
 */
namespace VkoUI;

public sealed class UIPresentBoxTopVIewTestController : ShopPreview<UIPresentBoxTopVIew, UIPresentBoxTopVIew.Entity>
{
    /// <summary>
    /// itemTotal repeats the number of cells made below, so the two have to change together.
    /// Amounts are i * i + 1 and grow from 1 to 362, which puts both short and long numbers on
    /// display.
    /// </summary>
    protected override UIPresentBoxTopVIew.Entity CreateEntity() => new()
    {
        itemTotal = 20,
        scrollView = CreateTable<XIUIPresentItemCell.Entity>(20, (i, cell) =>
        {
            (cell.reward, cell.itemeName, cell.amount) = (AnyGoods(i), $"Present {i + 1}", i * i + 1);
            (cell.detail, cell.receiptPeriod) = ("For an errand well run", "3 days left");
        }),
    };
}

public sealed class UIPresentBoxReceiptModalTestController
    : ShopPreview<UIPresentBoxReceiptModal, UIPresentBoxReceiptModal.Entity>
{
    protected override UIPresentBoxReceiptModal.Entity CreateEntity() =>
        new() { title = "Received", item = AnyGoods(), itemName = "Present×3" };
}

public sealed class UIPresentBoxAllReceiptModalTestController
    : ShopPreview<UIPresentBoxAllReceiptModal, UIPresentBoxAllReceiptModal.Entity>
{
    /// <summary>
    /// Names count from ×1 to ×15, while i starts at 0.
    /// </summary>
    protected override UIPresentBoxAllReceiptModal.Entity CreateEntity() => new()
    {
        title = "Received",
        isAllReceipt = false,
        allCells = CreateTable<XIUIPresentItemAllCell.Entity>(
            15, (i, cell) => (cell.item, cell.itemName) = (AnyGoods(i), $"Present ×{i + 1}")),
    };
}

public sealed class UIPresentBoxEquipmentReceiptModalTestController
    : ShopPreview<UIPresentBoxEquipmentReceiptModal, UIPresentBoxEquipmentReceiptModal.Entity>
{
    protected override UIPresentBoxEquipmentReceiptModal.Entity CreateEntity() => new()
    {
        sellAmount = 1200,
        presentBoxEquipmentDetail =
        {
            name = "Ferryman's Ring",
            equipmentItem = AnyGoods(3),
            setOption = new()
            {
                seriesName = "Ferryman", efficacyValue = "Damage to creatures of the water up by 15%",
            },
            mainOption = Option(1), subOption1 = Option(2), subOption2 = Option(3), subOption3 = Option(4),
            subOption4 = Option(5),
        },
    };

    /// <summary>
    /// The type serves twice, as the status cast from it and as the factor of the value: the main
    /// option's 1 gives +12, the last sub option's 5 gives +60.
    /// </summary>
    private static XIUIQuestResultEquipmentSkillOption.Entity Option(int type) =>
        new() { statusType = (UIConstant.StatusType)type, efficacyValue = $"+{type * 12}" };
}
