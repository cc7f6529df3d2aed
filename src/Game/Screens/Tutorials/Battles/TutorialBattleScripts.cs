/*
 * Plays a tutorial script in the current battle and maps its event names to actions on time, AI,
 * camera, input and the command ring. PlayAsync stops the script when the visit is cancelled, the
 * battle object ends or StageEnd is published, and then releases what was held. Two flags record
 * whether time and the ring were held, because releasing those has effects of its own. They belong
 * to the instance and not to a call, so lessons are meant to run one at a time.
 */
namespace Tarnel;

/// <summary>
/// Runs a lesson in the battle that is being fought. It ends with its stage at the latest, and gives back whatever it
/// has held.
/// </summary>
public sealed class TutorialBattleScripts(TutorialScriptPlayer player)
{
    /// <summary>Published when a stage is over.</summary>
    public const string StageEnd = "tutorial_stage_end";

    /// <summary>
    /// Set by StopTime and LockRing, read by GiveBack and cleared at the end of PlayAsync.
    /// </summary>
    private bool _hasStoppedTime, _hasLockedRing;

    private static TutorialBattleManager? Controls => TutorialBattleManager.Instance;

    /// <summary>False where the battle was over first.</summary>
    public async Task<bool> PlayAsync(
        string script, CancellationToken visit, params IEnumerable<(string Key, Action Work)> more)
    {
        if (BattleManager.Instance is not { } battle) return false;
        using var camera = new PlaceCamera();
        // Either the visit or the battle's end stops the script; the two are told apart after it
        // has returned.
        using var left = CancellationTokenSource.CreateLinkedTokenSource(visit, battle.Object.Lifetime);
        using var stop = left.Token.Register(player.Stop);
        try
        {
            var isHeard = await player.PlayAsync(script, [.. ControlsOf(battle, camera), .. more]);
            // A cancelled visit surfaces as an exception here, while a battle that merely ended
            // returns the player's result.
            visit.ThrowIfCancellationRequested();
            return isHeard;
        }
        finally
        {
            if (battle.Exists() && !battle.World.IsClosing) GiveBack(battle);
            // Cleared even when GiveBack was skipped, or the next battle's lesson would release
            // things it never held.
            _hasStoppedTime = _hasLockedRing = false;
        }
    }

    /// <summary>
    /// StageEnd is among the script's events, so the publishes of TutorialBattleHandler at Cleared,
    /// Lost or an interruption end the script.
    /// </summary>
    private IEnumerable<(string, Action)> ControlsOf(BattleManager battle, PlaceCamera camera) =>
    [
        (StageEnd, player.Stop),
        ("begin_time_stop_event", () => StopTime(battle, true)),
        ("end_time_stop_event", () => StopTime(battle, false)),
        ("pause_ai_event", () => PauseAi(true)),
        ("resume_ai_event", () => PauseAi(false)),
        ("move_camera_event", () => camera.MoveTo("TutorialCameraTarget1")),
        ("move_camera_2_event", () => camera.MoveTo("TutorialCameraTarget2")),
        ("begin_swipe_move_only_event", () => Controls?.IsSwipeMoveOnly = true),
        ("end_swipe_move_only_event", () => Controls?.IsSwipeMoveOnly = false),
        ("reserve_disable_input_event", () => Controls?.ReserveDisableInput = true),
        ("disable_input_event", () => Controls?.IsDisableInput = true),
        ("cancel_reserve_disable_input_event", FreeInput),
        ("button_disable_event", () => Controls?.IsButtonDisable = true),
        ("attack_button_disable_event", () => Controls?.IsAttackButtonDisable = true),
        ("ring_command_tap_lock", () => LockRing(areSlotsLocked: true, isAttackLocked: true)),
        ("enable_skill_button", () => LockRing(areSlotsLocked: false, isAttackLocked: true)),
        ("ring_command_tap_unlock", () => LockRing(areSlotsLocked: false, isAttackLocked: false)),
        ("special_gauge_max_event", () => Controls?.ChargePointMax()),
        ("element_attack_gauge_max_event", () => Controls?.ChargeMagicSpecialMax()),
    ];

    /// <summary>No other pause ends this one.</summary>
    private void StopTime(BattleManager battle, bool isStopped)
    {
        _hasStoppedTime = isStopped;
        // Without a TutorialBattleManager the battle's own flag carries the stop. Stop and release
        // must take the same branch to cancel out.
        if (Controls is { } controls) controls.TimeStop(isStopped);
        else battle.IsStoppedByLesson = isStopped;
    }

    /// <summary>The page of items stays locked: who is taught this has none yet.</summary>
    private void LockRing(bool areSlotsLocked, bool isAttackLocked)
    {
        if (BattleCache.Instance.UiBattleCockpitView?.commandMenu is not { } ring) return;
        // Follows the attack lock: ring_command_tap_lock sets it, enable_skill_button frees the
        // slots but keeps it, and ring_command_tap_unlock clears it.
        _hasLockedRing = isAttackLocked;

        // One who had turned to it already would have no way back.
        ring.SwitchCommandType(UIBattleConstant.CommandType.SKILL);
        ring.SetLock(areSlotsLocked);
        ring.SetLockSwitchButton(true);
        ring.SetAttackButtonEnabled(!isAttackLocked);
    }

    /// <summary>
    /// Time and ring are released only if held: LockRing would otherwise turn the ring's page and
    /// lock its switch button in a lesson that never touched it. The remaining flags are simply
    /// cleared.
    /// </summary>
    private void GiveBack(BattleManager battle)
    {
        PauseAi(false);
        if (_hasStoppedTime) StopTime(battle, false);
        if (_hasLockedRing) LockRing(false, false);
        FreeInput();
        if (Controls is { } controls)
            controls.IsSwipeMoveOnly = controls.IsButtonDisable = controls.IsAttackButtonDisable = false;
    }

    /// <summary>
    /// Clears the reservation as well as the lock itself, since either may be set without the
    /// other.
    /// </summary>
    private static void FreeInput()
    {
        Controls?.IsDisableInput = false;
        Controls?.ReserveDisableInput = false;
    }

    private static void PauseAi(bool isPaused)
    {
        if (AIManager.Instance is { } ai) ai.IsPauseCharacter = ai.IsPauseEnemy = isPaused;
        // Set even where there is no AIManager, so the battle still learns that a lesson holds it.
        BattleManager.Instance?.IsHeldByLesson = isPaused;
    }
}
