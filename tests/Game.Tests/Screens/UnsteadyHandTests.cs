using Tarnel.Engine.Driving;

namespace Tarnel.Tests.Screens;

/// <summary>Whose hand slips in a click gets what the click gives, and turns to nobody else.</summary>
public sealed class UnsteadyHandTests : IDisposable
{
    private readonly TestGame _game = TestGame.Veteran();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void It_presses_what_it_is_on()
    {
        _game.Drive("click UIFrontView/menuButton", "wait UIGlobalMenuModal", "pause 0.5");
        Slip(1088, 290);
        _game.Drive("wait UIPartyFormationView", "pause 0.5");
        Slip(840, 450);
        _game.Drive("wait UIPartyBuildView");
        _game.JumpTo(UIIndex.Friend);
        _game.Drive("pause 0.5");
        Slip(1740, 390);
        _game.Drive("wait UIGenericModal");
    }

    [Fact]
    public void It_turns_a_page_only_by_a_swipe()
    {
        _game.JumpTo(UIIndex.PartyFormation);
        Turn(840, 250, () => TextOf("UIPartyFormationView/partyNumber"), "1", "2");
        _game.JumpTo(UIIndex.MultiTop);
        Turn(860, 560, () => TextOf("UIMultiTopView/partyNumber"), "Party 1", "Party 2");
        _game.JumpTo(UIIndex.Lottery);
        var shops = _game.World.Scenes.All<XIUILotteryShopCarouselRect>().Single();
        Turn(700, 560, () => $"{shops.GetCurrentPageIndex()}", "0", "1");

        // Else what has been chosen for the one would be lost.
        _game.JumpTo(UIIndex.Home);
        _game.Drive("click UIHomeView/character/button", "click UICharacterCollectionView/characters/cell10/button",
            "wait UICharacterDetailsView 20", "click refineTab", "click refineContainer/materials/cell0/incButton");
        Turn(480, 600, () => TextOf("refineContainer/materials/cell0/chosen"), "1", "0");
    }

    private void Turn(int x, int y, Func<string?> shown, string before, string after)
    {
        _game.Drive("pause 0.5");
        Slip(x, y);
        _game.Drive("pause 1");
        Assert.Equal(before, shown());
        _game.Drive($"press {x} {y}", $"drag {x - 50} {y}", "release", "pause 1");
        Assert.Equal(after, shown());
    }

    /// <summary>As far as 12 pixels are in a window of 1280 x 720.</summary>
    private void Slip(int x, int y) => _game.Drive($"press {x} {y}", $"drag {x - 16} {y + 8}", "release");

    private string? TextOf(string path)
    {
        var stage = new ObjectStage(_game.World);
        return stage.TextOf(stage.Find(path)!);
    }
}
