/*
 * Starts a new game and a veteran one and checks that both reach the home screen without waiting
 * gifts, and that the veteran owns more than twice as many characters.
 */
namespace Tarnel.Tests;

public sealed class QuickStartTests
{
    [Fact]
    public void Both_starts_end_at_home_with_nothing_waiting()
    {
        int characters;
        using (var game = TestGame.StartedAtHome())
        {
            Assert.Equal("HomeScreen", game.Place);
            Assert.Empty(game.Get<UserGiftRepository>().GetsSync());
            characters = game.Get<CharacterRepository>().GetsSync().Count();
        }
        using var veteran = TestGame.Veteran("ja");
        Assert.Equal("HomeScreen", veteran.Place);
        Assert.Empty(veteran.Get<UserGiftRepository>().GetsSync());
        Assert.True(veteran.Get<CharacterRepository>().GetsSync().Count() > 2 * characters);
    }
}
