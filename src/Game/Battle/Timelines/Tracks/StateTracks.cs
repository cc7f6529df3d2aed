/*
 * Puts a state on a unit or an object while a clip runs and takes it back afterwards. The mixers
 * check in OnFrame whether a clip is active and reset in OnStop, while the clip behaviours switch
 * once in OnBegin and back in OnEnd. Where there is no unit, the unit's tracks do nothing.
 */
namespace Tarnel.Battle;

/// <summary>The object that it is "on" is there during its clips, and gone after them.</summary>
public sealed class ActivateBindSceneObjectTrack : CustomTrack<TrackClip, ActivateBindSceneObjectBehaviour>;

/// <summary>The object that it is "on" is gone during its clips, and there after them.</summary>
public sealed class DisableBindSceneObjectTrack : CustomTrack<TrackClip, DisableBindSceneObjectBehaviour>;

public abstract class BindSceneObjectBehaviour(bool isShownInside) : CustomMixer<TrackClip>
{
    private bool _isInside;

    protected override bool IsReusable => true;

    protected override void OnFrame()
    {
        // Acts only on entering or leaving a clip, so until the first one begins the object keeps
        // the state it had.
        if (_isInside != Active is not null) Set(!_isInside);
    }

    /// <summary>
    /// Also leaves _isInside false, so that on reuse the first clip counts as a change again.
    /// </summary>
    protected override void OnStop() => Set(false);

    private void Set(bool isInside)
    {
        _isInside = isInside;
        // With isShownInside false, being inside gives true == false and hides the object; being
        // outside gives false == false and shows it.
        if (Track.On != "") Bound<SceneObject>()?.ActiveSelf = isInside == isShownInside;
    }
}

public sealed class ActivateBindSceneObjectBehaviour() : BindSceneObjectBehaviour(isShownInside: true);

public sealed class DisableBindSceneObjectBehaviour() : BindSceneObjectBehaviour(isShownInside: false);

/// <summary>Hides an enemy's gauge.</summary>
public sealed class StatusDisableTrack : CustomTrack<StatusDisableClip>;

public sealed class StatusDisableClip : CustomClip<StatusDisableBehaviour>;

public sealed class StatusDisableBehaviour : CustomBehaviour<StatusDisableClip>
{
    protected override void OnBegin() => Set(true);
    protected override void OnEnd() => Set(false);

    private void Set(bool isDisabled)
    {
        if (Unit is not { IsEnemy: true } || BattleManager.Instance is not { } battle) return;
        battle.DisableEnemyStatus(Unit.Object, isDisabled);
        // Changes the gauge only if it isn't already as wanted, and doesn't bring it back for an
        // enemy that died during the clip.
        if (Unit.StatusVisible == isDisabled && (isDisabled || Unit.IsAlive))
            battle.VisibleEnemyStatus(Unit.Object, !isDisabled);
    }
}

/// <summary>The unit doesn't flinch.</summary>
public sealed class SuperArmorTrack : CustomTrack<TrackClip, SuperArmorMixerBehaviour>;

public sealed class SuperArmorMixerBehaviour : CustomMixer<TrackClip>
{
    protected override void OnFrame() => Unit?.SuperArmor = Active is not null;
    protected override void OnStop() => Unit?.SuperArmor = false;
}

/// <summary>Applies a group of efficacies; those without a duration end with the clip.</summary>
public sealed class EfficacyGroupTrack : CustomTrack<EfficacyGroupClip>;

public sealed class EfficacyGroupClip : CustomClip<EfficacyGroupBehaviour>
{
    [Refers(Referent.EfficacyGroup)] public long EfficacyGroupId { get; set; }
    [Refers(Referent.EfficacyLabel)] public string EfficacyLabel { get; set; } = "";
}

public sealed class EfficacyGroupBehaviour : CustomBehaviour<EfficacyGroupClip>
{
    /// <summary>
    /// Kept from OnBegin, so that OnEnd removes the group that was added, even if the label would
    /// by then give another.
    /// </summary>
    private long _efficacyGroupId;

    protected override void OnBegin()
    {
        _efficacyGroupId =
            Settings.EfficacyLabel == ""
                ? Settings.EfficacyGroupId
                : UnitLabels.Efficacy(Unit, Settings.EfficacyLabel, 0);
        Unit?.AddEfficacyGroup(_efficacyGroupId);
    }

    protected override void OnEnd()
    {
        if (_efficacyGroupId != 0) Unit?.RemoveEfficacyIfUnlimited(_efficacyGroupId, Unit);
    }
}
