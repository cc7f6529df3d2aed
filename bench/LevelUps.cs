/*
 * Plays the same chapter with six beginners and with one, and yields by how many decibels the
 * growth of six is louder. Loudest prepares a player's folder, runs the game without drawing and
 * defeats enemies until the result screen shows the growth. From then on it gathers the power that
 * the ear hears, frame by frame. The ear listens once after each step of the world, so sound and
 * game stay together.
 */
using Tarnel.Engine.Content;
using Tarnel.Engine.Sound;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>Whether a party that has grown together is louder than one of them alone.</summary>
internal static class LevelUps
{
    /// <summary>It takes beginners to level 5.</summary>
    private const long Chapter = 210010002201;

    // Of growing, in frames; and what the ear takes for one moment of it.
    private const int Length = 240, Moment = 12;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (six, one) = (Loudest(beginners: 6), Loudest(beginners: 1));
        Console.Error.WriteLine($"on small speakers, the loudest moment when six have grown: {six:0.0} dB, and one: {one:0.0} dB");
        // A difference in decibels is a ratio of powers: the bound of 1 allows six about 1.26
        // times the power of one.
        yield return ("decibels by which six who grow are louder than one", six - one, 1);
    }

    private static double Loudest(int beginners)
    {
        using var folder = new TemporaryFolder();
        VeteranGame.Prepare(folder.Path, player =>
        {
            var party = player.parties.Find(party => party.partyId == player.status.partyId)!;
            // The order is main, then sub, slot by slot, so with one beginner only the first
            // slot's main character starts from level 1.
            var members = party.slots!.SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId });
            foreach (var id in members.Take(beginners))
            {
                var member = player.characters.Find(member => member.characterId == id)!;
                (member.level, member.exp) = (1, 0);
            }
        });
        using var game = new VeteranGame(folder.Path);
        var ear = new SmallSpeaker.Ear(new Mixer(SmallSpeaker.Rate));
        using var player = new Engine.Sound.SoundPlayer(game.World, ear.Mixer);
        // It holds on to the volumes of the player before.
        SoundManager.Dispose();
        game.Await(game.Container.Create<QuickBattle>().StartAsync(Chapter));
        var powers = new List<double>();
        for (var frame = 0; powers.Count < Length; frame++)
        {
            // Ten minutes of frames without enough growth recorded end in an exception instead of
            // an endless loop.
            if (frame > 60 * 60 * 10) throw new TimeoutException("Nobody grows");
            if (frame % 30 == 0) BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
            game.World.Step(draw: false);
            ear.Listen();
            // Once the first power is in, recording goes on for all 240 frames, even if the growth
            // is hidden again meanwhile.
            if (powers.Count > 0 || game.Find<UIQuestResultView>() is { playerStats.growthParty.Object.IsActive: true })
                powers.Add(ear.Power.Sum());
        }
        // Slides a window of 12 frames over the 240, with starts from 0 to 227, and takes the one
        // with the highest mean. Powers are averaged before the logarithm, since decibels can't be
        // averaged as energy.
        return 10 * Math.Log10(Enumerable.Range(0, Length - Moment).Max(at => powers.Skip(at).Take(Moment).Average()));
    }
}
