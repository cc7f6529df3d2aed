namespace Tarnel.Battle;

/// <summary>
/// An enemy's charge: it repeats until its time is up, or until enough damage breaks it, and the enemy then plays
/// another attack. In a room the master's machine decides.
/// </summary>
public sealed class ChangeAIByDamageTrack : CustomTrack<ChangeAIByDamageClip>;

public sealed class ChangeAIByDamageClip : CustomClip<ChangeAIByDamageBehaviour>
{
    /// <summary>The percent of the enemy's health that break it the first time.</summary>
    [Field] public float Parcentage { get; set; } = 10;
    [Field] public int BreakAnimationNumber { get; set; }

    /// <summary>Seconds at most.</summary>
    [Field] public float Time { get; set; }
}

public sealed class ChangeAIByDamageBehaviour : RepeatingBehaviour<ChangeAIByDamageClip>
{
    /// <summary>How long a charge waits at most for a special attack that was begun in time.</summary>
    private const float SecondsOver = 3;

    private bool _hasEnded;

    protected override bool Repeats => Enemy is not null;

    protected override bool IsOver => _hasEnded || (Enemy?.BreakParam is { } charge
        && (charge.IsBreak || (Decides ? IsTimeOver : charge.IsChargeActionEnded)));

    /// <summary>A special attack takes a while until it lands. Whoever has begun it in time isn't cheated out of it.</summary>
    private bool IsTimeOver => ElapsedTime >= Settings.Time && (ElapsedTime >= Settings.Time + SecondsOver
        || BattleManager.Instance?.Party.Exists(static team =>
            team.ActiveMember.Ctrl is { UnitState: UnitState.Special or UnitState.UseMagicSpecial }) != true);

    private static bool Decides => !Roomnet.InRoom || Roomnet.IsMasterClient;
    private EnemyUnitController? Enemy => Unit as EnemyUnitController;

    protected override void OnStart() => (ElapsedTime, _hasEnded) = (0, false);

    protected override void OnBegin()
    {
        if (Decides && ElapsedTime == 0)
        {
            Enemy?.BreakParam.BeginChargeAction(
                (int)((double)Settings.Parcentage * Enemy.Steadiness.Factor * Enemy.Parameters.MaxHp / 100));
        }
    }

    protected override void BeforeFrame()
    {
        base.BeforeFrame();
        if (Enemy is { BreakParam.IsChargeAction: true } enemy)
            BattleManager.Instance?.ShowTimeToBreak(enemy.Object, Math.Max(0, 1 - ElapsedTime / Settings.Time));
    }

    protected override void OnOver()
    {
        if (_hasEnded || Enemy is not { BreakParam: var charge } enemy) return;
        _hasEnded = true;
        if (charge.IsBreak)
        {
            // Where nothing else stops a charge, this does.
            enemy.AddStateCommand(new StateCommand(
                UnitState.Attack, false, Settings.BreakAnimationNumber, 0, StateCommand.AllClips)
            {
                IsForceAction = enemy.IsForceAction,
            });
        }
        if (charge.IsBreak || Decides) charge.EndChargeAction();
        else charge.Clear();
    }

    // Left running, a charge that was cut off would break the next one before it has begun.
    protected override void OnStop()
    {
        if (!_hasEnded && ElapsedTime > 0) Enemy?.ClearBreakParam();
    }
}

/// <summary>
/// A broken enemy lies there for a time. A blow meanwhile has another track of its figure, one of the group "Change",
/// take over for as long as that lasts.
/// </summary>
public sealed class ChangeAnimationByDamageTrack : CustomTrack<ChangeAnimationByDamageClip>;

/// <inheritdoc cref="ChangeAnimationByDamageTrack"/>
public sealed class ChangeAnimationByDamage2Track : CustomTrack<ChangeAnimationByDamageClip>;

public sealed class ChangeAnimationByDamageClip : CustomClip<ChangeAnimationByDamageBehaviour>
{
    /// <summary>Left out, what the timeline plays.</summary>
    [Field] public string? DefaultAnimationTrackName { get; set; }
    [Field] public string ChangeAnimationTrackName { get; set; } = "";

    /// <summary>Seconds.</summary>
    [Field] public float DownTime { get; set; }
}

public sealed class ChangeAnimationByDamageBehaviour : RepeatingBehaviour<ChangeAnimationByDamageClip>
{
    private float _knockbackTime;
    private bool _isChanged;

    protected override bool Repeats => true;
    protected override bool IsOver => ElapsedTime >= Settings.DownTime;

    private EnemyUnitController? Enemy => Unit as EnemyUnitController;

    private double KnockbackLength =>
        Player.Timeline?.Find(Settings.ChangeAnimationTrackName) is { Clips: [var first, ..] } track
            ? track.End - first.Start
            : double.PositiveInfinity;

    protected override void OnBegin()
    {
        if (ElapsedTime == 0) Enemy?.BreakParam.DownTime = Settings.DownTime;
    }

    protected override void BeforeFrame()
    {
        base.BeforeFrame();
        if (IsOver || Enemy is not { BreakParam: { IsSpecialKnockback: true } down } enemy) return;
        if (!_isChanged)
        {
            if (KnockbackLength >= down.DownTime) return;
            Change(true);
            enemy.TimelineAnimator.CurrentAnimation?.GotoCurrentClipStart();
        }
        _knockbackTime += (float)Player.Delta;
        if (_knockbackTime < KnockbackLength) return;
        Change(false);
        down.IsSpecialKnockback = false;
    }

    protected override void OnOver() => Change(false);

    protected override void OnStop()
    {
        Change(false);
        Enemy?.BreakParam.Clear();
    }

    private void Change(bool isChanged)
    {
        if (_isChanged == isChanged || Enemy is not { TimelineAnimator.Animator: var figure } enemy) return;
        (_isChanged, _knockbackTime, enemy.IsChangeAnimationTrackBind) = (isChanged, 0, isChanged);
        Player.Bind(Settings.ChangeAnimationTrackName, isChanged ? figure : null);
        Player.Bind(Settings.DefaultAnimationTrackName ?? Player.Timeline!.Name, isChanged ? null : figure);
    }
}
