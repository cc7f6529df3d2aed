using Tarnel.Repositories;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>The screen on which a party is built, with a few characters and with very many.</summary>
internal static class PartyBuild
{
    private const int Few = 20, Many = 1000, Frames = 120, Row = 160;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (few, many) = (Measure(Few), Measure(Many));
        yield return ($"opening the party's build screen with {Many} characters (s)", many.Open / 1000, 0.3);
        yield return ($"scrolling it, against {Few} characters", many.Scroll / few.Scroll, 1.2);
    }

    private static (double Open, double Scroll) Measure(int count)
    {
        using var game = new VeteranGame();
        game.Drive("click UIHomeView/formation/button", "wait UIPartyFormationView 20", "pause 2");
        var (open, scroll) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < 4; round++)
        {
            Lend(game, count);
            open = Math.Min(open, Timing.BestOf(1, () => game.Drive(
                "click UIPartyFormationView/cell0/team1/main/character/button", "wait UIPartyBuildView")));
            var list = game.Find<UIPartyBuildView>()!.characters;
            scroll = Math.Min(scroll, Timing.BestOf(5, () => Scroll(list)));
            game.Drive("click UIFrontView/backButton", "wait UIPartyFormationView");
        }
        return (open, scroll);

        // A row down and up again, which the short list has room for too.
        void Scroll(XIUICharacterCollectionVirtualScrollView list)
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                list.scrollPositionY = frame % 2 * Row;
                game.World.Step();
            }
        }
    }

    /// <summary>Copies of which only the client knows fill the list up; the party's own six stay.</summary>
    private static void Lend(VeteranGame game, int count)
    {
        var characters = game.Get<CharacterRepository>();
        var fighters = characters.GetsSync(it => it.CharacterType == Master.CharacterType.Playable).ToArray();
        game.Await(characters.UpdateDataAsync([
            .. Enumerable.Range(0, Math.Max(0, count - fighters.Length)).Select(i =>
                fighters[i % fighters.Length].CreateUserData() with { characterId = $"lent{i}", memoryGemId = "" }),
        ]));
    }
}
