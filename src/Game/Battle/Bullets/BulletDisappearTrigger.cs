namespace Tarnel.Battle;

/// <summary>Ends a returning bullet when it reaches the body of its owner.</summary>
public sealed class BulletDisappearTrigger : UnitControllerTrigger, ITriggerEnter
{
    public void OnTriggerEnter(Collider other)
    {
        if (UnitController is not BulletController bullet || other.Get<DamageTrigger>() is not { } body) return;
        if (body.UnitController != bullet.Owner) return;
        Object.ActiveSelf = false;
        bullet.ForceDead();
    }
}
