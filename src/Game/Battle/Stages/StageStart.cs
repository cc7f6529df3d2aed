/*
 * Runs a boss's entrance when the stage start event comes, and the task it returns lasts until the
 * entrance is over. It listens only while enabled. The camera and the title are taken at the
 * beginning and given back at the end, and a unit that may not enter leaves before touching
 * either.
 */
using static Tarnel.Battle.BattleUIEvent.EventType;

namespace Tarnel.Battle;

/// <summary>A boss's entrance: the camera finds it, it plays its animation, and the stage waits for that.</summary>
public sealed class StageStart : Component
{
    private const float LeastSeconds = 2.4f, MostSeconds = 8;

    /// <summary>
    /// No AnimationType stands for it, so it is asked for by name, and a unit without it just
    /// stands for the shortest time.
    /// </summary>
    [Field] private readonly string _animation = "Battle_Entrance";

    /// <summary>Of several bosses only the first has its entrance.</summary>
    [Field] private readonly bool _useBossPriority = true;

    private IDisposable? _listening;

    protected override void OnEnable() =>
        _listening = World.Messages.SubscribeAsync<StageStartEvent>(_ => EnterAsync());
    protected override void OnDisable() => _listening?.Dispose();

    private async Task EnterAsync()
    {
        if (Object.GetAbove<UnitController>() is not { } unit || BattleManager.Instance is not { } battle) return;
        if (_useBossPriority && unit is EnemyUnitController enemy && !battle.IsFirstPriorityBoss(enemy)) return;
        VirtualCameraManager.Instance?.SetFollower(unit.Object);
        EventDispatcher.I.RaiseEvent(new BattleUIEvent { Type = BATTLE_TITLE_IN_BOSS });
        var plays = unit.HasAnimation(_animation);
        if (plays) unit.PlayAnimation(_animation);
        // The limit is read anew each frame, and a paused timeline lowers it from 8 to 2.4
        // seconds. An animation that ends after 1.5 seconds is followed by idling up to 2.4; one
        // that ends after 5 lets the loop stop at once.
        for (var seconds = 0f; seconds < (plays ? MostSeconds : LeastSeconds); seconds += World.FrameTime)
        {
            await Wait.NextFrame(Object.Lifetime);
            if (!plays || !unit.TimelineAnimator.IsPaused) continue;
            plays = false;
            unit.PlayAnimation(AnimationType.Idle);
        }
        EventDispatcher.I.RaiseEvent(new BattleUIEvent { Type = BATTLE_TITLE_OUT });
        battle.ResetFollowTargetCam();
    }
}
