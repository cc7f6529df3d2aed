using Tarnel.Tests.Scenario;

namespace Tarnel.Tests.Screens;

/// <summary>Whoever double-clicks everything gets what one click gives.</summary>
public sealed class DoubleClickTests
{
    [Fact]
    public void It_chooses_and_takes_nothing_away_again()
    {
        using var game = TestGame.Veteran();
        game.Drive("set Jump FormationTop", "wait UIFormationTopView 20", "click UIFormationTopView/item00/button",
            "wait UIPartyFormationView 20", "click UIPartyFormationView/cell0/team2/main/character/button",
            "wait UIPartyBuildView 20");
        game.DoubleClick("UIPartyBuildView/characters/cell7/button");
        game.Drive("expect UIPartyBuildView/characters/cell7/changesLabel Remove", "click UIPartyBuildView/changeButton");
        game.DoubleClick("UIPartyBuildView/memoryGems/cell2/button");
        game.Drive("expect UIPartyBuildView/memoryGems/cell2/changesLabel Remove");

        game.JumpTo(UIIndex.Home);
        game.Drive("click UIHomeView/character/button", "click UICharacterCollectionView/characters/cell2/button",
            "wait UICharacterDetailsView 20", "click UICharacterDetailsView/equipmentButton", "wait UIEquipmentChangeView");
        game.DoubleClick("UIEquipmentChangeView/equipments/cell0/button");
        game.Drive("see equippedItems/head/equipment");
    }

    [Fact]
    public void It_opens_the_menu_of_a_story()
    {
        using var theatre = new Theatre();
        theatre.Begin("adventure_1_1_1");
        theatre.Game.Drive("wait UIAdvScreenTextView 30");
        theatre.Game.DoubleClick("UIAdvMenuView/menuButton");
        theatre.Game.Drive("click UIAdvMenuView/logButton", "wait UIAdvBacklogView");
    }
}
