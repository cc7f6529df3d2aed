/*
 * Spends a player's goods through the screens: it strengthens the party, buys, collects what lies
 * ready and draws. What there is to spend is read from the entities of the open views, and each
 * choice becomes a path that Player presses. Grow opens the suggested party and goes through its
 * members on the details screen; Read, Evolve, CarryGem and Equip each do one part there. Those
 * that open another screen come back to the details, as the next part and the step to the next
 * member start from there. Each public method ends at home.
 */
namespace Tarnel.Tests.Screens;

/// <summary>
/// Somebody who spends what the game has given him on the party in front, by the screens alone: he presses whatever is
/// not locked. Gems he keeps for lanterns.
/// </summary>
sealed class Trainer(Player player)
{
    public const int PriceOfTen = 1500;

    private const string Missions = "UIHomeView/mission";

    private static readonly string[] Slots = ["head", "body", "arm", "necklace", "ring", "special"];

    public void Grow()
    {
        OpenSuggestedParty("all");
        var parties = player.See<UIPartyFormationView>()!.entity.partySelection;
        // The focused index counts from one, the list from zero.
        var party = parties.partyList![parties.focusedIndex - 1];
        // Empty places have level 0 and are left out, as they would pull down the average. The
        // levels are taken once, before anybody reads, so what is gained on the way doesn't change
        // who counts as behind.
        int[] levels = [.. new[] { party.team1, party.team2, party.team3 }
            .SelectMany(team => new[] { team.main, team.sub }).Select(member => member.character.level)
            .Where(level => level > 0)];
        // Whoever is behind the others reads, each his share.
        var readers = levels.Count(level => level <= levels.Average());
        // The walk starts at the first team's main member and goes on by the right button. It
        // relies on that order being the one of the levels above: main, then sub, team by team.
        player.Hold("UIPartyFormationView/team1/main/character");
        foreach (var level in levels)
        {
            if (player.TapOneOf(["UICharacterDetailsView/aumraBoardTab"]))
                player.Exhaust("UIAumraBoardUnlockConfirmModal/unlockButton", "aumraBoardContainer/bulkUnlockButton");
            // With levels 10, 20, 30 and 40 the average is 25, so two read: the first calls
            // Read(2), the second Read(1). The number falls only when the tab could be tapped, and
            // it is at least 1 at each call, which the division in Read needs.
            if (level <= levels.Average() && player.TapOneOf(["UICharacterDetailsView/refineTab"])) Read(readers--);
            Evolve();
            // The smith takes all the gold that one has.
            CarryGem();
            Equip();
            player.Take("UICharacterDetailsView/rightButton");
        }
        player.BackHome();
    }

    /// <summary>Puts the strongest in front, those of an element first.</summary>
    /// <param name="element">As its box is called; "all" for none.</param>
    public void TakeSuggestedParty(string element)
    {
        OpenSuggestedParty(element);
        player.BackHome();
    }

    /// <summary>One of each of these at the shop that takes gold, as long as so much is left.</summary>
    /// <returns>How many he could buy.</returns>
    public int Buy(IEnumerable<string> goods, Func<int> gold, int keeps)
    {
        var bought = 0;
        player.Open("UIShopTopView", "UIHomeView/shop/button");
        player.Open("UIExchangeShopView", "UIShopTopView/item02/button");
        foreach (var name in goods)
        {
            // Searched anew for each name, since every purchase changes the gold. The price must
            // leave the reserve untouched: with 5000 gold and 3000 to keep, 2000 is still paid,
            // 2001 isn't.
            var line = Array.FindIndex(player.See<UIExchangeShopView>()!.entity.itemScrollView!,
                it => !it.isLock && it.itemName!.Contains(name) && gold() - it.exchangeButton.amount >= keeps);
            // Locked, too dear or not on sale: he goes on to the next name, and this one isn't
            // counted.
            if (line < 0) continue;
            player.ScrollTo($"UIExchangeShopView/cell{line}/exchangeButton");
            player.Take($"UIExchangeShopView/cell{line}/exchangeButton");
            player.Take("UIItemExchangeModal/exchangeButton");
            player.Take("UIItemExchangeConfirmModal/exchangeButton");
            player.Exhaust();
            bought++;
        }
        player.BackHome();
        return bought;
    }

    /// <summary>What lies ready for him at home.</summary>
    public void Receive()
    {
        player.BackHome();
        // For a new player it is too early for missions, as he is told.
        player.Take(Missions);
        // Either the missions open or the message that refuses them does; waiting for the missions
        // alone would never end for a new player.
        player.Follow(() => player.See<UIMissionView>() is not null || player.See<UIGenericModal>() is not null);
        if (player.See<UIMissionView>() is not null)
        {
            player.Open("UIMissionView", Missions);
            foreach (var tab in new[] { "tabDaily", "tabNormal", "tabLimited" })
            {
                if (player.TapOneOf([$"UIMissionView/{tab}"])) player.Exhaust("UIMissionView/btnGetAll");
            }
        }
        player.BackHome();
        player.Open("UIPresentBoxTopVIew", "UIHomeView/gift");
        player.Exhaust("UIPresentBoxTopVIew/collectiveReceiptButton");
        player.BackHome();
    }

    /// <summary>As long as he has tickets, or gems for ten at once.</summary>
    public void SetLanternsAfloat(Func<int> gems)
    {
        player.Open("UILotteryTopView", "UIHomeView/lottery");
        // Looks only at the first shop and takes the first way that can be paid, in the order of
        // the buttons. The view is opened again after each draw, so amounts are read afresh; the
        // loop ends when nothing can be paid.
        while (player.See<UILotteryTopView>()?.entity.shops![0].drawButtons is { } ways
            && Array.FindIndex(ways, CanPay) is >= 0 and var best)
        {
            player.Take($"UILotteryTopView/drawButtons/cell{best}/button");
            player.Take("UILotteryDrawConfirmModal/okButton");
            player.Follow(() => player.Standing.Contains("UILotteryResultView"),
                "UILotterySkipView/skipButton", "UILotterySkipView/touchScreenButton");
            player.Open("UILotteryTopView", "UILotteryResultView/backButton");
        }
        player.BackHome();

        // Tickets need only suffice. Gems are spent only on ways that cost PriceOfTen or more: at
        // 1500 exactly 1500 gems are enough, while a way for 300 is refused even with 9000. Any
        // other means of payment is refused.
        bool CanPay(XIUILotteryDrawButton.Entity way) => way.consumeType switch
        {
            XIUILotteryDrawButton.ConsumeType.TICKET => way.possessionAmount >= way.consumeAmount,
            XIUILotteryDrawButton.ConsumeType.GEM => way.consumeAmount >= PriceOfTen && gems() >= way.consumeAmount,
            _ => false,
        };
    }

    /// <summary>
    /// Each share is rounded up: of five books the first of two readers takes (5 + 1) / 2 = 3, and
    /// the last one, dividing by 1, takes all that are left. With no books the result is 0 and
    /// nothing is tapped.
    /// </summary>
    private void Read(int readers)
    {
        var books = player.See<UICharacterDetailsView>()!.entity.refineContainer.materials ?? [];
        foreach (var (line, book) in books.Index())
        {
            for (var i = 0; i < (book.possessionAmount + readers - 1) / readers; i++)
                player.TapOneOf([$"refineContainer/cell{line}/incButton"]);
        }
        player.Exhaust("refineContainer/refineButton");
    }

    private void OpenSuggestedParty(string element)
    {
        player.Open("UIPartyFormationView", "UIHomeView/formation/button");
        player.Take("UIPartyFormationView/autoFormationButton");
        if (element != "all") player.Take($"UIAutoFormationSettingModal/attributeMultiCheckBox/{element}");
        player.Take("UIAutoFormationSettingModal/okButton");
        player.Exhaust();
    }

    /// <summary>The lists begin with the best: he takes the first that nobody wears.</summary>
    private void Equip()
    {
        player.Take("UICharacterDetailsView/detailsTab");
        if (!player.TapOneOf(["UICharacterDetailsView/equipmentButton"])) return;
        player.Open("UIEquipmentChangeView", "UICharacterDetailsView/equipmentButton");
        foreach (var slot in Slots)
        {
            player.Take($"UIEquipmentChangeView/equippedItems/{slot}");
            var pieces = player.See<UIEquipmentChangeView>()!.entity.equipments ?? [];
            // Stops at the first piece that he wears himself or nobody wears. If it is his own,
            // nothing better is free and the slot stays as it is; pieces worn by others are never
            // taken away.
            var best = Array.FindIndex(pieces, piece => piece.isSelected || piece.equippingCharacter is null);
            if (best < 0 || pieces[best].isSelected) continue;
            player.Take($"UIEquipmentChangeView/equipments/cell{best}/button");
        }
        // Pressed once the slots have been gone through, so the choices are put on together.
        player.Exhaust("UIEquipmentChangeView/equipButton");
        // Back to the head, so it is this slot's piece that goes to the smith.
        player.Take("UIEquipmentChangeView/equippedItems/head");
        if (player.TapOneOf(["UIEquipmentChangeView/refineButton"]))
            player.Exhaust("UIBlacksmithEquipmentModal/refineButton", "UIBlacksmithEquipmentModal/maxButton");
        player.Open("UICharacterDetailsView", "UIFrontView/backButton");
    }

    /// <summary>Whoever can win a star says so.</summary>
    private void Evolve()
    {
        // The tab is tapped only if the cell carries its message; otherwise he stays where he is.
        if (!player.See<UICharacterDetailsView>()!.entity.evolutionContainer.evolutionCell.isMessage
            || !player.TapOneOf(["UICharacterDetailsView/evolutionTab"])) return;
        player.Open("UICharacterEvolutionView", "evolutionContainer/evolutionCell/button");
        player.Exhaust("UICharacterEvolutionView/autoSelectButton");
        player.Exhaust("UICharacterEvolutionView/evolutionButton", "UICharacterEvolutionConfirmModal/evolutionButton");
        player.Open("UICharacterDetailsView", "UIFrontView/backButton");
    }

    /// <summary>
    /// Chooses as Equip does, his own gem or the first free one. The change comes before the
    /// refining, so that the materials go into the gem he will carry and not into the one he lays
    /// down.
    /// </summary>
    private void CarryGem()
    {
        player.Take("UICharacterDetailsView/detailsTab");
        player.Open("UIMemoryGemDetailsView", "UICharacterDetailsView/memoryGem/button");
        var gems = player.See<UIMemoryGemDetailsView>()!.entity.detailsContainer.materials ?? [];
        var best = Array.FindIndex(gems, gem => gem.isSelect || gem.memoryGem.equippingCharacter is null);
        if (best >= 0 && !gems[best].isSelect)
        {
            player.Take($"UIMemoryGemDetailsView/materials/cell{best}");
            player.Take("UIMemoryGemDetailsView/memoryGemChangeButton");
            player.Exhaust();
        }
        if (player.TapOneOf(["UIMemoryGemDetailsView/refineTab"]))
            player.Exhaust("refineContainer/refineButton", "refineContainer/maxButton");
        player.Open("UICharacterDetailsView", "UIFrontView/backButton");
    }
}
