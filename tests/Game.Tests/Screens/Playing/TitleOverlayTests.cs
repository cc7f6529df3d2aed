/*
 * Presses buttons of the title's overlay and checks where the game goes from there: home, through
 * a recorded battle, or on to a new player. Press works the overlay and Player then walks home by
 * the screens. In the first two tests the server is stopped before the button is pressed, so the
 * whole way home runs without it.
 */
namespace Tarnel.Tests.Screens;

public sealed class TitleOverlayTests
{
    [Fact]
    public void Without_a_server_the_answers_of_the_content_lead_home_and_into_the_menu()
    {
        using var log = Log.Capture();
        using var game = TestGame.AtTitle();
        game.Server!.Condition = ServerCondition.Stopped;

        Press(game, "Start without a server");
        var player = new Player(game);
        player.GoHome(() => log.Errors.Any());

        Assert.Empty(log.Errors);
        game.OpenMenu();
    }

    [Fact]
    public void Without_a_server_the_recorded_quest_is_played_to_its_result()
    {
        using var battle = new Battle.TestBattle(TestGame.AtTitle());
        battle.Game.Server!.Condition = ServerCondition.Stopped;
        Press(battle.Game, "Start without a server");
        new Player(battle.Game).GoHome(() => battle.Errors.Any());

        battle.Start();

        Assert.True(battle.FightToEnd());
        battle.Game.Drive("wait UIQuestResultView 60");
        battle.AssertNoErrors();
    }

    [Fact]
    public void A_forgotten_player_is_followed_by_a_new_one()
    {
        using var game = TestGame.AtHome();
        // Read before the press, because the same key must hold another id at the end.
        var forgotten = game.Preferences.GetString("xuid");
        game.ReturnToTheTitle();

        Press(game, "Forget the player and all settings");
        game.WaitForScreen("Language");
        new Player(game).GoHome();

        Assert.NotEqual(forgotten, game.Preferences.GetString("xuid"));
    }

    private static void Press(TestGame game, string button)
    {
        game.World.Overlay.Listen();
        // The captions contain spaces, so this path stands in quotes inside its command.
        game.Drive("key F1", "click Overlay/Title", $"click \"Overlay/{button}\"", "key F1");
    }
}
