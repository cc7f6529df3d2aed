namespace VkoUI;

/// <summary>Waits a random time, then perhaps flickers for a random time, and so on.</summary>
public abstract class NoiseCycle : Component
{
    /// <summary>The least and the most seconds of a wait.</summary>
    [Field] public Vector2 delayRandom { get; set; }

    [Field] public Vector2 durationRandom { get; set; }

    /// <summary>Of a flicker after a wait, in percent.</summary>
    [Field] public int probability { get; set; } = 100;

    [Field] public bool autoRun { get; set; } = true;

    /// <summary>Ends the present wait or flicker.</summary>
    public void Init()
    {
        StopRoutines();
        EndFlicker();
    }

    public void StartNoise()
    {
        Init();
        StartRoutine(Cycle());
    }

    protected abstract void BeginFlicker(float seconds);
    protected abstract void EndFlicker();

    protected override void OnEnable()
    {
        if (autoRun) StartNoise();
    }

    protected override void OnDisable() => EndFlicker();

    private IEnumerator<Yield> Cycle()
    {
        while (true)
        {
            yield return Yield.Seconds(Within(delayRandom));
            if (World.Current.Chance.Next(100) >= probability) continue;
            var seconds = Within(durationRandom);
            BeginFlicker(seconds);
            yield return Yield.Seconds(seconds);
            EndFlicker();
        }
    }

    private static float Within(Vector2 range) => float.Lerp(range.X, range.Y, World.Current.Chance.NextSingle());
}

/// <summary>Flickers by playing tweens.</summary>
public sealed class NoiseController : NoiseCycle
{
    [Field] public SimpleTweenCanvasGroupAlpha[] tweenList { get; set; } = [];

    protected override void BeginFlicker(float seconds)
    {
        foreach (var tween in tweenList) tween.Play(tween.From, tween.To, seconds);
    }

    protected override void EndFlicker()
    {
        foreach (var tween in tweenList) tween.SetFrom();
    }
}
