/*
 * Rolls the hints of the show: GetPreRarity for a single prize, CreateAnimationSwitchData for the
 * draw as a whole, by its best rarity and its best character.
 */
using static Pelk.Animation.LotteryManager;
using ItemData = Pelk.Animation.LotteryManager.ItemData;

namespace Tarnel;

/// <summary>How the show hints at what is coming. It may promise less than it gives, never more.</summary>
public sealed class LotteryTeasers(Random random)
{
    /// <summary>
    /// A 5 shows as 4 in 18% of cases and as 3 in 2%.
    /// </summary>
    public int GetPreRarity(int rarity, bool isNew) => rarity switch
    {
        >= 4 when Chance(20) => rarity - (Chance(10) ? 2 : 1),
        3 when isNew && Chance(10) => 2,
        _ => rarity,
    };

    public AnimationSwitchData CreateAnimationSwitchData(IReadOnlyList<ItemData> items)
    {
        // Max throws on an empty list, so there must be an item. With memory gems alone this is 0.
        var character = items.Max(item => item.itemType == ItemType.Card ? item.rarity : 0);
        var data = new AnimationSwitchData { getItemNum = items.Count };
        if (items.Any(item => item.rarity >= 4))
        {
            data.mainRankUpLevel = Chance(80) ? 2 : 1;
            data.showMeteorShower2 = data.mainRankUpLevel == 2 && character >= 4 && Chance(50);
            data.changeTransitionLight = Chance(50);
            data.showMeteorShower1 = Chance(20);
            data.showPlayerType = !Chance(50) ? 0 : character >= 4 && Chance(30) ? 2 : 1;
        }
        else if (character == 3)
        {
            data.mainRankUpLevel = Chance(80) ? 1 : 0;
            data.changeTransitionLight = Chance(40);
            data.showPlayerType = Chance(40) ? 1 : 0;
        }
        return data;
    }

    /// <summary>
    /// Next gives 0 to 99, so 20 holds for 0 to 19.
    /// </summary>
    private bool Chance(int percent) => random.Next(100) < percent;
}
