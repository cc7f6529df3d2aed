using Tarnel.Server.Players;
using Tarnel.Server.Routes;

namespace Tarnel.Server.Rules;

/// <summary>
/// Counts what a guest has been paid at home, so that his bingo goes on and no shop sells him what he has. What that gives
/// to own once he gets here, for he may not have fetched it there.
/// </summary>
static class PaidElsewhere
{
    public static void Count(Call call)
    {
        var (player, master) = (call.Player, call.Master);
        foreach (var link in player.linkLevels)
        {
            foreach (var row in master.UserLinkLevel.MasterIdentityIdIndexer[link.masterIdentityId]
                .Where(row => row.Level <= link.receivedLevel)) GiveWhatIsOwnedOnce(row.MasterRewardGroupId, call);
        }
        foreach (var sheet in master.BingoMissionSheet.DataList)
        {
            if (BingoMissionReceive.PassOverLines(sheet, call) == BingoRules.Lines.Count)
                GiveWhatIsOwnedOnce(sheet.CompleteRewardGroupId, call);
        }
        foreach (var line in master.ExchangeItem.DataList.Where(line => line.ExchangeLimitCount == 1
            && !player.exchanges.Exists(taken => taken.masterExchangeItemId == line.MasterExchangeItemId)))
        {
            var goods = master.Reward.MasterRewardGroupIdIndexer[line.MasterRewardGroupId].ToList();
            if (goods.Count > 0 && goods.TrueForAll(thing => IsOwned(thing, player) == true))
                player.exchanges.Add(
                    new() { masterExchangeItemId = line.MasterExchangeItemId, count = 1, countedAt = call.Now });
        }
    }

    private static void GiveWhatIsOwnedOnce(long rewardGroupId, Call call)
    {
        foreach (var thing in call.Master.Reward.MasterRewardGroupIdIndexer[rewardGroupId])
        {
            if (IsOwned(thing, call.Player) == false) call.Rewards.Give(thing.RewardType, thing.RewardItemId, 1);
        }
    }

    /// <summary>Null for what one can have again and again.</summary>
    private static bool? IsOwned(MasterReward thing, Player player) => thing.RewardType switch
    {
        RewardType.Weapon => player.weapons.Exists(one => one.masterWeaponId == thing.RewardItemId),
        RewardType.Costume => player.costumes.Exists(one => one.masterCostumeId == thing.RewardItemId),
        RewardType.Title => player.titles.Exists(one => one.masterUserTitleId == thing.RewardItemId),
        RewardType.Stamp => player.stamps.Exists(one => one.masterMultiStampGroupId == thing.RewardItemId),
        _ => null,
    };
}
