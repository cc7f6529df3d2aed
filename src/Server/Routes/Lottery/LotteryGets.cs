namespace Tarnel.Server.Routes;

/// <summary>Lends the parties of trial battles: characters at their cap, which are stored nowhere.</summary>
sealed class LotteryGets : Route<Request.Lottery.Gets, Response.Lottery.Gets>
{
    protected override Response.Lottery.Gets Answer(Request.Lottery.Gets request, Call call) => new()
    {
        lotteries = [.. call.Player.lotteries],
        trialParties = [.. call.Master.LotteryTrialParty.DataList
            .Where(row => request.masterLotteryShopIds?.Contains(row.MasterLotteryShopId) == true)
            .Select(row => Lend(row, call.Master))],
    };

    private static LotteryTrialParty Lend(MasterLotteryTrialParty row, Masters master)
    {
        long[] ids =
        [
            row.MasterCharacterIdMain1, row.MasterCharacterIdSub1, row.MasterCharacterIdMain2,
            row.MasterCharacterIdSub2, row.MasterCharacterIdMain3, row.MasterCharacterIdSub3,
        ];
        var members = ids.Select((id, place) => master.Character.Find(id) is { } one ? Lend(one, place, master) : null)
            .ToArray();
        return new()
        {
            masterLotteryShopId = row.MasterLotteryShopId,
            characters = [.. members.OfType<Character>()],
            slots = [.. members.Chunk(2).Select(pair => new LotteryTrialPartySlot
            {
                mainCharacterId = pair[0]?.characterId ?? "", subCharacterId = pair[1]?.characterId ?? "",
            })],
        };
    }

    private static Character Lend(MasterCharacter row, int place, Masters master)
    {
        var growth = new CharacterGrowth(row, master);
        var level = growth.CapOf((int)row.Rarity);
        return new()
        {
            characterId = $"trial-{place}", masterCharacterId = row.MasterCharacterId, rarity = (int)row.Rarity,
            level = level, exp = growth.Levels[level].RequiredExp, masterWeaponId = row.MasterWeaponId,
        };
    }
}
