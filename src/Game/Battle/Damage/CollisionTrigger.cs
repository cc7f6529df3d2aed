namespace Tarnel.Battle;

/// <summary>A unit's body: tells it which other bodies it touches.</summary>
public sealed class CollisionTrigger : UnitControllerTrigger, ITriggerEnter, ITriggerStay, IDebugVolume
{
    DebugVolumeKind IDebugVolume.Kind => DebugVolumeKind.Collision;

    public void OnTriggerEnter(Collider other) => Collide(other);
    public void OnTriggerStay(Collider other) => Collide(other);

    public void Collide(Collider other)
    {
        if (other.Get<CollisionTrigger>() is not { UnitController: { } unit } body) return;
        if (unit.IsCharacter || unit.IsEnemy || unit.IsObstacle) UnitController.AddCollision(body);
    }
}

/// <summary>An attack, and whom it has hit.</summary>
public sealed record Hit(MasterAttack Master, UnitController Receiver);
