namespace Tarnel.Tests.Screens;

/// <summary>
/// Somebody who spends what the game has given him on the party in front, by the screens alone: he presses whatever is
/// not locked, and never pays with gems.
/// </summary>
sealed class Trainer(Player player)
{
    private const string Missions = "UIHomeView/mission";

    private static readonly string[] Slots = ["head", "body", "arm", "necklace", "ring", "special"];

    public void Grow()
    {
        player.BackHome();
        Receive();
        player.Open("UIFormationTopView", "UIHomeView/formation/button");
        player.Open("UIPartyFormationView", "UIFormationTopView/item00/button");
        player.Take("UIPartyFormationView/autoFormationButton");
        player.Take("UIAutoFormationSettingModal/okButton");
        player.Exhaust();

        var parties = player.See<UIPartyFormationView>()!.entity.partySelection;
        var party = parties.partyList![parties.focusedIndex - 1];
        int[] levels = [.. new[] { party.team1, party.team2, party.team3 }
            .SelectMany(team => new[] { team.main, team.sub }).Select(member => member.character.level)
            .Where(level => level > 0)];
        player.Hold("UIPartyFormationView/team1/main/character");
        foreach (var level in levels)
        {
            Equip();
            CarryGem();
            if (player.TapOneOf(["UICharacterDetailsView/aumraBoardTab"]))
                player.Exhaust("UIAumraBoardUnlockConfirmModal/unlockButton", "aumraBoardContainer/bulkUnlockButton");
            if (level == levels.Min() && player.TapOneOf(["UICharacterDetailsView/refineTab"]))
                player.Exhaust("refineContainer/refineButton", "refineContainer/maxButton");
            player.Take("UICharacterDetailsView/rightButton");
        }
        player.BackHome();
    }

    private void Receive()
    {
        // For a new player it is too early for missions, as he is told.
        player.Take(Missions);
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
            var best = Array.FindIndex(pieces, piece => piece.isSelected || piece.equippingCharacter is null);
            if (best < 0 || pieces[best].isSelected) continue;
            player.Take($"UIEquipmentChangeView/equipments/cell{best}/button");
        }
        player.Exhaust("UIEquipmentChangeView/equipButton");
        player.Take("UIEquipmentChangeView/equippedItems/head");
        if (player.TapOneOf(["UIEquipmentChangeView/refineButton"]))
            player.Exhaust("UIBlacksmithEquipmentModal/refineButton", "UIBlacksmithEquipmentModal/maxButton");
        player.Open("UICharacterDetailsView", "UIFrontView/backButton");
    }

    private void CarryGem()
    {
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
