namespace Tarnel.Battle;

/// <summary>Its clips are the times in which an attack hits, each with its own volume. Each hits a unit once.</summary>
public sealed class HitTrack : CustomTrack<HitClip>;

public sealed class HitClip : CustomClip<HitBehaviour>, INeedsOnUnit
{
    /// <summary>The object below a unit that has the volumes; scaling it scales them all.</summary>
    public const string RootName = "Attacks";

    [Refers(Referent.AttackLabel)] public string AttackLabel { get; set; } = "";
    [Refers(Referent.Attack)] public long AttackId { get; set; }

    /// <summary>Without one, that of the unit or of its skill.</summary>
    [Field] public AttributeType? AttributeType { get; set; }

    /// <summary>From the unit's feet; x is ahead.</summary>
    [Field] public Vector3 Center { get; set; }
    [Field] public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Above 0 it is a ball in place of a box.</summary>
    [Field] public float Radius { get; set; }

    public AttackTrigger? Trigger { get; private set; }

    public void Prepare(TimelineAnimator animator)
    {
        var root = animator.Object.Find(RootName) ?? new SceneObject(RootName, animator.Object);
        var volume = new SceneObject(Track!.Timeline!.Name, root) { ActiveSelf = false };
        if (Radius > 0) volume.Add(new SphereCollider { Center = Center, Radius = Radius });
        else volume.Add(new BoxCollider { Center = Center, Size = Size });
        Trigger = volume.Add(new AttackTrigger { AttackLabel = AttackLabel, MasterAttackId = AttackId });
    }
}

public sealed class HitBehaviour : CustomBehaviour<HitClip>
{
    protected override bool IsReusable => true;

    protected override void OnBegin()
    {
        if (Unit is null || Settings.Trigger is not { } trigger) return;
        Unit.ClearHit();
        trigger.ReplaceAttackId();
        trigger.AttributeType = Settings.AttributeType ?? Unit.AttackAttribute();
        trigger.Object.ActiveSelf = true;
    }

    protected override void OnEnd()
    {
        if (Settings.Trigger.Exists()) Settings.Trigger.Object.ActiveSelf = false;
    }
}
