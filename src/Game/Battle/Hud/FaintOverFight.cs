namespace Tarnel.Battle;

/// <summary>
/// A part of the cockpit that turns faint while someone fights behind one of its buttons, and all but vanishes while the
/// view is with a boss who falls. Controls are gone while the others fight on without the player.
/// </summary>
public sealed class FaintOverFight : Component, IUpdate
{
    private const float FaintAlpha = 0.35f, AlphaAtFall = 0.1f, FadeSeconds = 0.25f;
    private const int FramesBetweenLooks = 6;

    /// <summary>It is read in the fight, and only makes way for the fall.</summary>
    [Field] private readonly bool _onlyAtFall = false;

    /// <summary>A boss's gauge takes its place.</summary>
    [Field] private readonly bool _goneAtBoss = false;

    private bool _isFaint, _isIdle;

    /// <summary>By a lesson, so it stays solid.</summary>
    public bool IsPointedAt { get; set; }

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();
    private VkoUIButton[] Buttons => field ??= [.. Object.GetBelow<VkoUIButton>()];

    public void Update()
    {
        if (!_onlyAtFall && World.Frame % FramesBetweenLooks == 0)
        {
            _isFaint = !IsPointedAt && IsFightBehind();
            _isIdle = BattleManager.Instance?.FindBattleTeamData(1) is { IsTeamDead: true, Main.MultiSetup: true };
        }
        var wanted = _isIdle || (_goneAtBoss && UIBattleController.Instance is { HasBossGauge: true }) ? 0
            : VirtualCameraManager.Instance is { Directors.Count: > 0 } ? AlphaAtFall : _isFaint ? FaintAlpha : 1;
        var gap = wanted - Group.Alpha;
        if (gap != 0) Group.Alpha += MathF.CopySign(MathF.Min(MathF.Abs(gap), World.FrameTime / FadeSeconds), gap);
    }

    private bool IsFightBehind()
    {
        if (UIBattleController.Instance is not { } hud) return false;
        foreach (var button in Buttons)
        {
            if (hud.IsUnitBehind(button.Object.Rect)) return true;
        }
        return false;
    }
}
