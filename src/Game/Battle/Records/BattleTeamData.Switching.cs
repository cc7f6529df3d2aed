/*
 * Swaps the active member of a team with a waiting one, and revives the active member where it
 * fell. SwitchMember exchanges the two in _order, then BringIn and SendOut give their units a
 * Change command through Change. WaitWhileSwitching follows each unit until it has arrived. A
 * revival fades the unit in with a tween instead. Both ways raise _underWay at the start and lower
 * it at the end, and as long as it is above 0 no new switch begins.
 */
namespace Tarnel.Battle;

public sealed partial class BattleTeamData
{
    /// <summary>
    /// Times the incoming unit's StepForwardSpeed, this is how far behind the replaced unit it
    /// appears: a speed of 0.1 gives 2.4.
    /// </summary>
    private const int StepInFrames = 24;
    private const float RevivalSeconds = 0.5f;

    /// <summary>How many members are still on their way in or out.</summary>
    private int _underWay;

    public bool IsSwitching => _underWay > 0;
    /// <summary>
    /// Nothing has to reset the stored flag after a switch: it reads as false once _underWay is
    /// back at 0.
    /// </summary>
    public bool IsInvincibleSwitching { get => field && IsSwitching; private set; }

    /// <summary>A member that is leaving the field can't be hit any more.</summary>
    public bool IsLeaveSwitching(UnitController ctrl) => IsSwitching && ctrl != ActiveMember.Ctrl;

    /// <summary>
    /// False means that nothing was changed: the target isn't a waiting place, a switch is under
    /// way, the waiting member is absent or dead, or one of the two has no unit.
    /// </summary>
    public bool SwitchMember(ActiveType targetType, bool isInvincible, float invincibleTime)
    {
        if (targetType is not (ActiveType.InActive1 or ActiveType.InActive2) || IsSwitching) return false;
        // Both are taken before the swap in _order, after which the same places hold the other
        // member.
        var (outgoing, incoming) = (ActiveMember, GetByActiveType(targetType));
        if (incoming is not { IsDead: false, Ctrl: { } coming } || outgoing.Ctrl is not { } going) return false;

        // Has to be read before the swap too, while the old member is still the active one.
        PrevActiveMemberType = ActiveMemberType;
        (_order[0], _order[(int)targetType]) = (_order[(int)targetType], _order[0]);
        if (IsMultiMyParty) ResetInput();
        incoming.AICtrl?.Pause();
        outgoing.AICtrl?.Pause();
        IsInvincibleSwitching = isInvincible;
        if (isInvincible) coming.SetInvincible(invincibleTime);

        // Sets the outgoing unit to height 0 first, because BringIn and SendOut both work from its
        // position.
        AdjustPosition(going);
        BringIn(incoming, coming, going);
        if (!outgoing.IsDead) SendOut(outgoing, going);
        return true;
    }

    /// <summary>The fallen active member gets up where it lay.</summary>
    public void RecoverActiveMember()
    {
        var member = ActiveMember;
        if (member.Ctrl is not { } unit) return;
        BattleLogger.LogFormat("[PlayerHolder] アクティブメンバー復活: スロット={0}, {1}", SlotId, unit);
        if (IsMultiMyParty) member.ActiveInput(true);
        member.AICtrl?.Pause();
        // Counts as a switch, so SwitchMember refuses until the fade is over.
        _underWay++;
        IsInvincibleSwitching = true;
        unit.SetInvincible(BattleManager.Instance?.BattleSettings.CharaInvincibleTimeAfterDead ?? 1);
        member.Visible(true);
        unit.MaterialController?.SetAlpha(0);
        unit.SetIdleState();

        // On this clock it stands still with the battle.
        _ = unit.World.Tweens.Run(this, 0f, 1f, RevivalSeconds, (_, alpha) => unit.MaterialController?.SetAlpha(alpha))
            .With(Ease.QuartOut).On(BattleClocks.Root).Then(() =>
            {
                _underWay--;
                OnEndMemberIn(member);
            });
    }

    /// <summary>
    /// Ends the pause that a switch or revival put on the AI. An AI with DisableAutoResumeForSwitch
    /// stays paused, and in the player's own party of a room SetupAiMode decides instead.
    /// </summary>
    public void OnEndMemberIn(BattleCharacterData member)
    {
        if (IsMultiMyParty) member.SetupAiMode();
        else if (member.AICtrl is { DisableAutoResumeForSwitch: true } ai) ai.Pause();
        else member.AICtrl?.Resume();
    }

    /// <summary>Brings a revival that is under way to its end.</summary>
    public void Finish() => World.Current.Tweens.EndOf(this, TweenEnd.Complete);

    private static void AdjustPosition(UnitController unit) => unit.SetPosition(unit.Position with { Y = 0 });

    private static Vector3 CalcAppearancePosition(UnitController from, float distance) =>
        from.Position - from.DirectionVector * distance;

    private void BringIn(BattleCharacterData member, CharacterUnitController unit, CharacterUnitController replaced)
    {
        var stepsBack = replaced.UnitState == UnitState.Step
            && replaced.TimelineAnimator?.CurrentAnimation?.Id == "Battle_StepBackward";
        member.Visible(true);
        unit.MaterialController?.SetAlpha(0);

        // The height has no use here, and carries whether it comes out of a step back.
        var place = CalcAppearancePosition(replaced, unit.StepForwardSpeed * StepInFrames);
        // A member that died on its way in keeps its AI paused.
        Change(unit, isComing: true, replaced, place with { Y = stepsBack ? 1 : 0 }, () =>
        {
            if (!member.IsDead) OnEndMemberIn(member);
        });
    }

    /// <summary>
    /// The unit leaves from where it stands. It is hidden on arrival, unless its member has become
    /// the active one again by then.
    /// </summary>
    private void SendOut(BattleCharacterData member, CharacterUnitController unit) =>
        Change(unit, isComing: false, unit, unit.Position, () =>
        {
            if (member != ActiveMember) member.Visible(false);
        });

    private void Change(
        CharacterUnitController unit, bool isComing, CharacterUnitController replaced, Vector3 place, Action done)
    {
        var (facing, replacesFallen) = ((int)replaced.Direction, replaced.IsDead ? 1 : 0);
        unit.AddStateCommand(
            new StateCommand(UnitState.Change, isComing, facing, replacesFallen, place) { IsForceChange = true });
        // Raised before the wait begins, so the switch counts as running by the time SwitchMember
        // returns. A switch between two living members goes from 0 to 2; a dead outgoing one isn't
        // sent out, and it goes to 1.
        _underWay++;
        WaitWhileSwitching(unit, done).Forget("Switching a member");
    }

    /// <summary>A unit that falls or is hidden on its way has arrived too: nothing else would end the switch.</summary>
    private async Task WaitWhileSwitching(CharacterUnitController unit, Action done)
    {
        // The command may not have taken effect yet, so the first wait lasts until the unit leaves
        // its old state, and is skipped if that is already Change. The second lasts as long as
        // Change does, the third until a unit in Wait is idle.
        var before = unit.UnitState;
        await While(() => unit.UnitState == before && before != UnitState.Change);
        await While(() => unit.UnitState == UnitState.Change);
        await While(() => unit is { UnitState: UnitState.Wait, IsIdleState: false });
        // Lowered before done runs, so for the last unit to arrive done already finds IsSwitching
        // false.
        _underWay--;
        done();

        Task While(Func<bool> holds) =>
            Wait.Until(() => !unit.Object.IsActive || unit.IsDead || !holds(), unit.Object.Lifetime);
    }
}
