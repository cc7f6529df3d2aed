namespace VkoUI;

public sealed class XIUIAumraBoardUnlockMaterialCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIAumraBoardUnlockMaterialCell.Entity, XIUIAumraBoardUnlockMaterialCell>;
