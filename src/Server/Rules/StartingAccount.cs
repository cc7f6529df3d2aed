using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>What a player owns on his first day: the things of one reward bundle, and parties made of them.</summary>
static class StartingAccount
{
    public const string HeroName = "Corin";

    private const int Slots = 3;
    private const int SupportAttributes = 9;
    private const long WelcomeReason = 13;

    /// <summary>
    /// Pell has asked to come along, and stands in the first party before the player fills it; with Calder he does so.
    /// </summary>
    private const long Pell = 600210305001, Calder = 600210204001;

    public static Player Create(
        long userId, string region, long now, Masters master, Random random, PlayerStart start = PlayerStart.New)
    {
        var playsOpening = start == PlayerStart.Opening;
        var player = Nobody(userId, region, now, master.UserLevel.DataList.First(row => row.Level == 1));
        // One who is spared the opening is the hero that the first bundle brings.
        if (!playsOpening) (player.status.name, player.status.gender) = (HeroName, 1);
        var rewards = new Rewards(player, master, now, random);
        rewards.GiveGroup(master.Define("STARTING_REWARD_GROUP_ID"));
        player.gifts.ForEach(gift => gift.masterReasonId = WelcomeReason);
        player.status.favoriteMasterCharacterId = player.characters.FirstOrDefault()?.masterCharacterId ?? 0;
        player.weaponLevels = [.. master.UserWeaponLevel.DataList
            .Select(row => row.WeaponType).Distinct()
            .Select(type => new WeaponLevel { weaponType = (int)type, level = 1 })];
        player.tutorials = playsOpening ? [] : [.. Enum.GetValues<MasterTutorialIds>().Distinct()
            .Where(id => start != PlayerStart.Beginner || id <= MasterTutorialIds.DoneTutorial12)
            .Select(id => new Tutorial { masterTutorialId = (long)id })];
        if (start == PlayerStart.Veteran) VeteranAccount.Grow(player, master, rewards, random);
        if (start is PlayerStart.Home or PlayerStart.Veteran) player.gifts.Clear();
        AddParties(player, master, start);
        return player;
    }

    /// <summary>Without a name or belongings, and with the full stamina of his rank.</summary>
    public static Player Nobody(long userId, string region, long now, MasterUserLevel rank) => new()
    {
        userId = userId,
        region = region,
        status = new()
        {
            name = "",
            comment = "",
            userRank = new() { level = rank.Level, exp = rank.RequiredExp },
            stamina = new() { quantity = rank.MaxStamina, maxQuantity = rank.MaxStamina, lastUpdatedTime = now },
            eventStamina = new()
            {
                quantity = rank.MaxStaminaEvent, maxQuantity = rank.MaxStaminaEvent, lastUpdatedTime = now,
            },
            partyId = 1,
            multiPartyId = 1,
            registeredAt = now,
        },
    };

    /// <summary>A party's id is its place in the list, counted from 1. The first one is ready to go.</summary>
    /// <param name="start">What a tutorial is still to fill, the party or its bag, stays empty.</param>
    public static void AddParties(Player player, Masters master, PlayerStart start)
    {
        var strength = new PartyStrength(player, master);
        long[] bag = [.. player.items.Select(item => item.masterItemId)
            .Where(id => master.BattleItem.Find(id) is not null).Take(Slots)];
        for (var id = 1; id <= master.Define("PARTY_MAX_COUNT", 1); id++)
        {
            var members = Members(id, Slots * 2).Chunk(Slots).ToArray();
            if (id == 1 && start is PlayerStart.Opening or PlayerStart.Beginner)
            {
                members =
                [
                    [player.characters[0].characterId!, IdOf(Pell), start == PlayerStart.Beginner ? IdOf(Calder) : ""],
                    ["", "", ""],
                ];
            }
            player.parties.Add(new()
            {
                partyId = id,
                slots = [.. members[0].Zip(members[1],
                    (main, sub) => new PartySlot { mainCharacterId = main, subCharacterId = sub })],
                masterItemIds = id == 1 && start is not (PlayerStart.Opening or PlayerStart.Beginner) ? bag : [],
            });
        }
        for (var id = 1; id <= master.Define("PARTY_MULTI_MAX_COUNT", 1); id++)
        {
            player.multiParties.Add(new()
            {
                partyId = id,
                slots = [.. Members(id, Slots).Select(member => new MultiPartySlot { characterId = member })],
                masterItemIds = id == 1 ? bag : [],
            });
        }
        player.hasChosenFellows = false;
        player.supportParty.slots = [.. Enumerable.Range(0, SupportAttributes)
            .Select(attribute => new SupportPartySlot { attribute = attribute, characterId = "" })];
        player.supportParty.slots[0].characterId = Members(1, 1)[0];
        strength.WriteToParties();

        string IdOf(long person) => player.characters.Find(one => one.masterCharacterId == person)?.characterId ?? "";

        string[] Members(int party, int count) =>
            party == 1 ? [.. strength.Strongest(0, count).Select(best => best.Id)] : [.. Enumerable.Repeat("", count)];
    }
}
