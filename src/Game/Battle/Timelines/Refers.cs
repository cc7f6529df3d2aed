namespace Tarnel.Battle;

public enum Referent
{
    Effect, Bullet, Attack, Damage, EfficacyGroup, Message, DamageRate, Cue, Timeline,
    AttackLabel, BulletLabel, EfficacyLabel, VoiceLabel, MessageLabel,
}

/// <summary>A field of a marker or a clip that names something else, which the content check follows.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RefersAttribute(Referent to) : FieldAttribute
{
    public Referent To => to;
}
