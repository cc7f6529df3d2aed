namespace Pelk.Animation;

/// <summary>Holds the line-up: each but the one at the start opens a prize.</summary>
public sealed class LotteryPauseMarker : Marker
{
    /// <summary>How far the line-up may run once that prize is open.</summary>
    [Field] public float NextHoldFrame { get; set; }
}

/// <summary>Has the director of the show do something.</summary>
public sealed class LotterySignal : Marker
{
    public enum Operation
    {
        SwitchMainScene, ActiveMainScene, NonActiveMainScene, SwitchResultScene, ActiveResultScene,
        NonActiveResultScene, ResumeResultScene, ResultAnimationComplete, SwitchResultDatailScene,
        ActiveResultDetailScene, NonActiveResultDetailScene, WaitForTapResultDetailScene, DisableSkipableResultDetail,
    }

    [Field] public Operation Call { get; set; }

    /// <summary>The scene, for those that take one.</summary>
    [Field] public int With { get; set; }
}

/// <summary>Stands beside a timeline of the show and hands its markers to the director above.</summary>
public sealed class LotteryPauseMarkerReceiver : Component, IMarkerReceiver
{
    private const double JustAfter = 0.001;

    public void OnNotify(TimelinePlayer origin, Marker notification, object? context)
    {
        var director = Object.GetAbove<LotteryManager>()!;
        if (notification is LotterySignal signal)
        {
            var method = typeof(LotteryManager).GetMethod($"{signal.Call}")!;
            method.Invoke(director, method.GetParameters() is [] ? null : [signal.With]);
        }
        if (notification is not LotteryPauseMarker pause) return;
        director.SetResultSceneNextHoldTime(pause.NextHoldFrame / 60.0 + JustAfter);
        if (pause.Time == 0) director.ResumeResultScene();
        else director.StartOpenItem();
    }
}
