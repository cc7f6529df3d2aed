/*
 * Plays a character's skill, item, special and element attack as states. OnStart copies what the
 * command asks for to the controller and starts the animation, and OnEnd clears what the action
 * leaves behind. Skill, item and special begin at once and rely on the inherited OnExecute. The
 * element attack may begin without firing: in a room it asks for a reservation, and its own
 * OnExecute polls until that is granted, cancelled or overdue.
 */
namespace Tarnel.Battle;

public sealed class CharacterUseSkillStateAction : CharacterStateAction
{
    protected override void OnStart()
    {
        var unit = Controller;
        unit.OnBeginAction();
        if (Command is not { } command || unit.GetSkillData(command.IntValue) is not { } skill)
        {
            unit.SetIdleState();
            return;
        }
        (unit.UseSkillSlotId, unit.UseSkillTargetTeamId) = (command.IntValue, (int)command.FloatValue);
        TakeAim();
        unit.UseSkill();
        unit.SetAttackAttributeTypes(skill.AttributeType);
        unit.PlayAnimation(skill.AnimationName, 0, MotionSpeed);
        TellBegun(AttackGroup.Skill);
    }

    protected override void OnEnd()
    {
        Controller.ResetSkillEffects();
        // OnStart replaced the character's own attribute with the skill's, and later attacks would
        // keep that one if it weren't put back.
        Controller.SetAttackAttributeTypes(Controller.AttributeType);
        Controller.OnEndAction(UnitState.UseSkill);
    }
}

public sealed class CharacterUseItemStateAction : CharacterStateAction
{
    protected override void OnStart()
    {
        var unit = Controller;
        unit.OnBeginAction();
        if (Command is not { } command)
        {
            unit.SetIdleState();
            return;
        }
        (unit.UseItemSlotId, unit.UseItemTargetTeamId) = (command.IntValue, (int)command.FloatValue);
        TakeAim();
        unit.PlayAnimation(AnimationType.UseItem, 0, MotionSpeed);
    }

    protected override void OnEnd() => Controller.OnEndAction(UnitState.UseItem);
}

/// <summary>On coming in, it skips its first clip.</summary>
public sealed class CharacterSpecialStateAction : CharacterStateAction
{
    protected override void OnStart()
    {
        var (unit, isSwitch) = (Controller, Command is { BoolValue: true });
        if (unit.SpecialAttackData is null) DefaultLogger.LogError("No specialAttackData");
        TakeAim();
        unit.SwitchSpecial?.UseSwitchTrack(isSwitch);
        // One that switches in leaves its change state with alpha 0, so the special has to make it
        // visible.
        unit.SetAlpha(1);
        unit.SetShadow(true, 0);
        unit.PlayAnimation(unit.SpecialAnimationName, isSwitch ? 1 : 0, MotionSpeed);
        unit.UseSpecialAttack();
        TellBegun(AttackGroup.Special);
        // The special spends the whole charge, except in a lottery trial battle, where the points
        // stay.
        if (BattleManager.Instance is { IsLotteryTrialBattle: false } battle) battle.SetChargePoint(unit.Object, 0);
    }

    protected override void OnEnd()
    {
        Controller.ClearAttackTriggers();
        Controller.ResetSkillEffects();
    }
}

/// <summary>The party's element attack. In a room only one team may fire it, so the master is asked first.</summary>
public sealed class CharacterUseMagicSpecialStateAction : CharacterStateAction
{
    /// <summary>
    /// Once the summed frame time passes this without an answer, the attack fires anyway, so that a
    /// lost reply can't hold the character here for good.
    /// </summary>
    private const float LongestWait = 5;

    private bool _hasFired;
    private float _waitElapsedTime;

    private int TeamId => Controller.BattleTeamData?.TeamId ?? 0;

    protected override void OnStart()
    {
        if (Command is { } command)
        {
            (Controller.MagicSpecialLevel, Controller.MagicSpecialAttribute) =
                (command.IntValue, (AttributeType)command.FloatValue);
        }
        (_hasFired, _waitElapsedTime) = (false, 0);
        // The reset above must come first: outside a room FireMagicSpecial sets _hasFired right
        // here, and a later reset would make OnExecute fire a second time.
        if (Roomnet.InRoom && BattleManager.Instance is { ElementAttack: var attack }) RequestMagicSpecial(attack);
        else FireMagicSpecial();
    }

    protected override void OnExecute()
    {
        // Until it has fired, the inherited update is held back. A cancellation is looked at
        // before the grant and the time limit, so it wins over both.
        if (_hasFired || BattleManager.Instance is not { ElementAttack: var attack }) base.OnExecute();
        else if (attack.IsCancelMagicSpecial(TeamId)) Controller.SetIdleState();
        else if (attack.CanUseMagicSpecialReservation(TeamId) || (_waitElapsedTime += FrameTime) > LongestWait)
        {
            FireMagicSpecial();
        }
    }

    protected override void OnEnd()
    {
        // The zoom is left alone only when the animation has run out and the unit is in Wait; an
        // attack that is cut off resets it.
        if (!Animator.IsPaused || Controller.UnitState != UnitState.Wait) VirtualCameraManager.Instance?.ResetZoom();
        Controller.ResetSkillEffects();
    }

    /// <summary>
    /// Only the player's own character asks; for others the state just polls. A client sends its
    /// wish to the master, while the master checks and reserves directly, then tells the room.
    /// Nothing fires here, as OnExecute sees the result.
    /// </summary>
    private void RequestMagicSpecial(ElementAttack attack)
    {
        if (!Controller.IsPlayerCharacter) return;
        if (!Roomnet.IsMasterClient)
        {
            RaiseEventSender.SendBattleReserveMagicSpecialEvent(TeamId, attack.MagicSpecialId);
        }
        else if (Controller.CanUseMagicSpecial() && attack.CanReserveMagicSpecial(attack.MagicSpecialId))
        {
            attack.ReserveMagicSpecial(TeamId, attack.MagicSpecialId);
            RaiseEventSender.SendBattleFireMagicSpacialEvent(TeamId, attack.MagicSpecialId);
        }
    }

    private void FireMagicSpecial()
    {
        _hasFired = true;
        Controller.UseMagicSpecial();
        Controller.ClearHit();
        MuteCameraTracks(Roomnet.InRoom && !Controller.IsPlayerCharacter);
        Controller.PlayAnimation(AnimationType.UseMagicSpecial, 0, MotionSpeed);
        TellBegun(AttackGroup.MagicSpecial);
    }

    /// <summary>Another player's element attack doesn't move this player's camera.</summary>
    private void MuteCameraTracks(bool muted)
    {
        if (Animator.GetAnimation(AnimationName.Battle_UseMagicSpecial) is not { } animation) return;
        var inner =
            animation.SubTimelines.OfType<MagicSpecialPlayableAsset>().FirstOrDefault()?.GetCurrentTimeline(Controller);
        foreach (var track in animation.Timeline.Tracks.Concat(inner?.Tracks ?? []))
        {
            if (track is CameraZoomTrack or CameraFramingTrack or ShakeTrack or CameraTargetWeightTrack)
            {
                // Written in both directions, so the player's own attack also unmutes tracks that
                // another player's attack has muted before.
                track.Muted = muted;
            }
        }
    }
}
