namespace VkoUI;

public sealed class MemoryGemFilterConfig
{
    public List<UIConstant.Rarity> Rarities { get; set; } = Filters.AllButNone<UIConstant.Rarity>();

    public bool IsRarityEnabled(UIConstant.Rarity rarity) => Rarities.Contains(rarity);
    public bool IsEnabled(ModelMemoryGem gem) => Rarities.Lets((UIConstant.Rarity)gem.Rarity);
}
