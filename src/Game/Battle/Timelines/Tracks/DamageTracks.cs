namespace Tarnel.Battle;

/// <summary>
/// Says how the unit's main box takes hits. Outside its clips, and after it, nothing hits the unit: a set that has it
/// in one timeline needs it in each.
/// </summary>
public sealed class DamageTrack : CustomTrack<DamageClip, DamageMixerBehaviour>;

public sealed class DamageClip : TrackClip
{
    [Refers(Referent.Damage)] public int DamageId { get; set; }
}

public sealed class DamageMixerBehaviour : CustomMixer<DamageClip>
{
    protected override void OnFrame() => Unit?.SetDamageId(Active?.DamageId ?? 0);
    protected override void OnStop() => Unit?.ResetDamageId();
}

/// <summary>Sums up what a character deals to each enemy, and shows the sums at the end.</summary>
public sealed class DamageTotalizerTrack : CustomTrack<TrackClip, DamageTotalizerMixerBehaviour>;

public sealed class DamageTotalizerMixerBehaviour : CustomMixer<TrackClip>
{
    protected override void OnFrame()
    {
        if (Active is null) OnStop();
        else if (Unit is CharacterUnitController { DamageTotalizers.Count: 0 } character)
            character.CreateDamageTotalizers();
    }

    protected override void OnStop() => (Unit as CharacterUnitController)?.ClearDamageTotalizers();
}

/// <summary>Plays an effect when a clip is cut off, and if wished when it has run out.</summary>
public sealed class CanceledEffectTrack : CustomTrack<CanceledEffectClip, CanceledEffectMixerBehaviour>;

public sealed class CanceledEffectClip : TrackClip
{
    [Refers(Referent.Effect)] public long SystemEffectId { get; set; }
    [Field] public bool PlayFinished { get; set; } = true;
}

public sealed class CanceledEffectMixerBehaviour : CustomMixer<CanceledEffectClip>
{
    private CanceledEffectClip? _last;

    protected override void OnFrame()
    {
        if (Active is null && _last is { PlayFinished: true }) PlayEffect();
        _last = Active;
    }

    protected override void OnStop() => PlayEffect();

    private void PlayEffect()
    {
        if (_last is { SystemEffectId: not 0 and var id }) Unit?.PlayVfx(id);
        _last = null;
    }
}

/// <summary>On a bullet's timeline: each of its hits fires a further bullet, from the one who was hit.</summary>
public sealed class HitCallBulletTrack : CustomTrack<HitCallBulletClip>;

public sealed class HitCallBulletClip : CustomClip<HitCallBulletBehaviour>, IBullet
{
    [Field] public BulletSignal Shot { get; set; } = new();

    public IEnumerable<long> BulletIds(UnitController unit) => Shot.BulletIds(unit);
}

public sealed class HitCallBulletBehaviour : CustomBehaviour<HitCallBulletClip>
{
    protected override void OnBegin() => (Unit as BulletController)?.AddHitCallBullet(Settings.Shot);
    protected override void OnEnd() => (Unit as BulletController)?.RemoveHitCallBullet(Settings.Shot);
}
