namespace Tarnel.Battle;

/// <summary>
/// The one source of chance for all that decides a battle: the same seed and the same inputs give the same battle.
/// Effects and the user interface must not draw from it.
/// </summary>
public static class BattleRandom
{
    private const int Steps = 1 << 24;

    /// <summary>The seed of every stage from now on; without one, each stage gets a new one.</summary>
    public static int? FixedSeed
    {
        get => Own.FixedSeed;
        set => Own.FixedSeed = value;
    }

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => Own.Random.Next(Steps + 1) / (float)Steps;

    private static Source Own => World.Current.Only<Source>();

    /// <summary>Both ends are included.</summary>
    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>The upper end is left out, unless it is the lower one too.</summary>
    public static int Range(int min, int max) => max <= min ? min : Own.Random.Next(min, max);

    public static void Shuffle<T>(IList<T> list) => list.Shuffle(Own.Random);

    /// <summary>The seed goes to the log, so that a battle that went wrong can be played again.</summary>
    public static void BeginStage(int stageIndex)
    {
        var seed = FixedSeed ?? Random.Shared.Next();
        Log.Info($"Stage {stageIndex + 1} is fought with the seed {seed}");
        Own.Random = new Random(unchecked(seed + stageIndex * 7919));
    }

    private sealed class Source
    {
        // Tests and benches have the same battles each time.
        public int? FixedSeed = World.Current.IsSteppedByHand ? 1 : null;
        public Random Random = new(0);
    }
}
