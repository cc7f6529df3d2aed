namespace Tarnel.Battle;

/// <summary>An arrow over a place of the stage; where that is out of the picture, it points there from the edge.</summary>
public abstract class EdgeIndicator : Component, ILateUpdate, INeedsParts
{
    [Field] private readonly RectTransform _aim = null!;

    /// <summary>The part of the picture that it stays in, clear of the cockpit.</summary>
    [Field] private readonly Vector2 _snapX = new(0, 1), _snapY = new(0, 1);

    public void LateUpdate()
    {
        var camera = CameraHolder.Instance?.MainCamera?.Get<Camera>();
        var aim = camera is not null && BattleManager.Instance is { InQuest: true } battle ? Find(battle, camera) : null;
        _aim.Object.ActiveSelf = aim is not null;
        if (aim is not { } point) return;
        var target = camera!.WorldToViewport(point).AsVector2();
        var place = Vector2.Clamp(target, new(_snapX.X, _snapY.X), new(_snapX.Y, _snapY.Y));
        var way = place == target ? -Vector2.UnitY : (target - place) * camera.PixelSize;
        _aim.AnchorMin = _aim.AnchorMax = place;
        _aim.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
    }

    /// <summary>What it points at; nothing hides it.</summary>
    protected abstract Vector3? Find(BattleManager battle, Camera camera);
}

/// <summary>Tells of the enemies beyond one side of the picture: it points at a boss, else at the nearest.</summary>
public sealed class EnemyIndicator : EdgeIndicator
{
    [Field] private readonly XIUIImageChanger _arrow = null!;
    [Field] private readonly bool _isLeft = false;

    protected override Vector3? Find(BattleManager battle, Camera camera)
    {
        if (battle.Paused) return null;
        var (nearest, least, isBoss) = ((Vector3?)null, float.MaxValue, false);
        foreach (var enemy in battle.Enemies)
        {
            if (enemy is not { IsActive: true, CurrentHp: > 0, Ctrl: { IgnoreTarget: false } unit }) continue;
            var place = unit.GetCenter();
            var x = camera.WorldToViewport(place).X;
            var beyond = _isLeft ? -x : x - 1;
            if (beyond <= 0 || unit.IsBoss.CompareTo(isBoss) is var rank && (rank < 0 || (rank == 0 && beyond >= least)))
                continue;
            (nearest, least, isBoss) = (place, beyond, unit.IsBoss);
        }
        if (nearest is not null) _arrow.Set(isBoss);
        return nearest;
    }
}
