/*
 * Gives characters through Rewards to a player whose others stand at level 30, then checks the
 * level, the matching exp and the party suggestion of what came. The master tables come from a
 * started game; the player is made up here. Strongest is asked last, because it must see the new
 * characters.
 */
using Tarnel.Master;
using Tarnel.Server.Players;
using Tarnel.Server.Rules;

namespace Tarnel.Tests.Server;

public class NewcomerTests
{
    private const long Ysmay = 600210205001, Maud = 600210306001, Tobin = 600210309001, Doll = 600210901001;

    [Fact]
    public void Whoever_joins_late_keeps_up_with_the_others_and_is_suggested_at_once()
    {
        using var game = TestGame.StartedAtHome();
        var master = game.Get<Masters>();
        var player = new Player { characters = [.. master.Character.DataList.Where(IsOfTheStory).Select(Grown)] };
        var rewards = new Rewards(player, master, now: 0, new Random(1));

        // Ysmay comes twice: the first copy is raised to 30, the second stays at 1.
        foreach (var id in (long[])[Ysmay, Maud, Tobin, Doll, Ysmay]) rewards.Give(RewardType.Character, id, 1);

        // The rarity of one ends at 25, and only what is new is made up for.
        var came = player.characters[^5..];
        Assert.Equal([30, 30, 25, 1, 1], came.Select(character => character.level));
        Assert.All(came, character => Assert.Equal(
            character.level,
            new CharacterGrowth(master.Character.Require(character.masterCharacterId), master)
                .Levels.LevelAt(character.exp)));
        // The ids are those of the player's own copies, so came[0] is the raised Ysmay and not the
        // later one.
        var suggested = new PartyStrength(player, master).Strongest(attribute: 0, 6).Select(member => member.Id);
        Assert.Contains(came[0].characterId, suggested);
        Assert.Contains(came[1].characterId, suggested);

        static bool IsOfTheStory(MasterCharacter row) => row.CharacterType == CharacterType.Playable
            && row.MasterCharacterId is < Ysmay or 600210305001;

        static Struct.Character Grown(MasterCharacter row) => new()
        {
            characterId = $"{row.MasterCharacterId}", masterCharacterId = row.MasterCharacterId,
            rarity = (int)row.Rarity, level = 30,
        };
    }
}
