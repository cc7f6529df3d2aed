namespace Tarnel.Services;

/// <summary>Sold equipment gives a part of its experience back, as items.</summary>
public static class BlacksmithEquipmentSellUtility
{
    private const string ConfirmKey = "ShowSelectSellRarity4";
    private const int Sizes = 3;

    public static bool AllowShowSellRarity4ConfirmModal => PrefsRepository.Store.GetInt(ConfirmKey, 1) == 1;

    public static void SetAllowShowSellRarity4ConfirmModal(bool isAllow)
    {
        PrefsRepository.Store.SetInt(ConfirmKey, isAllow ? 1 : 0);
        PrefsRepository.Store.Flush();
    }

    /// <summary>How many large, medium and small items a sale brings. Less than a small one is lost.</summary>
    public static int[] GetExpMaterialCountList(
        ItemRepository itemRepository, DefineValueRepository defineValueRepository,
        IEnumerable<ModelEquipment> equipmentsToSell)
    {
        var total = equipmentsToSell.Sum(piece => (long)piece.GetRequiredExp(piece.CurrentLevel) + piece.GetBaseExp());
        var exp = Ratios.Share(total, defineValueRepository.GetLong("EQUIPMENT_SELL_GAIN_EXP_RATIO"));
        var values = itemRepository.GetsSync(item => item.ItemCategory == ItemCategory.EquipmentExp)
            .Select(item => item.Value).Where(value => value > 0).OrderDescending().Take(Sizes);
        return [.. EquipmentGrowth.InItems(exp, values).Concat(new int[Sizes]).Take(Sizes)];
    }
}
