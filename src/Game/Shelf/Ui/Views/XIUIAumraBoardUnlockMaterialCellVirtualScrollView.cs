using System.Globalization;
using System.Numerics;

namespace VkoUI;

public sealed class XIUIAumraBoardUnlockMaterialCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIAumraBoardUnlockMaterialCell.Entity, XIUIAumraBoardUnlockMaterialCell>;
