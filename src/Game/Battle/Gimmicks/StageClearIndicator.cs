using System.Numerics;

namespace Tarnel.Battle;

/// <summary>
/// An arrow over the open exit; where that is out of the picture, it points there from the edge. The way to a boss has a
/// sign of its own.
/// </summary>
public sealed class StageClearIndicator : Component, ILateUpdate, INeedsParts
{
    private const float HeightOverExit = 2.4f;

    [Field] private readonly RectTransform _aim = null!;
    [Field] private readonly XIUIImageChanger _arrow = null!;

    /// <summary>The part of the picture that it stays in, clear of the cockpit.</summary>
    [Field] private readonly Vector2 _snapX = new(0, 1), _snapY = new(0, 1);

    private readonly EventListeners _listeners = new();
    private StageClearCollisionGimmick? _target;

    public void LateUpdate()
    {
        var camera = CameraHolder.Instance?.MainCamera?.Get<Engine.Graphics.Camera>();
        var isOpen = _target.Exists() && _target.IsActive;
        _aim.Object.ActiveSelf = isOpen && camera is not null && BattleManager.Instance is { InQuest: true };
        if (!_aim.Object.ActiveSelf) return;
        var exit = camera!.WorldToViewport(_target!.Transform.Position + Vector3.UnitY * HeightOverExit).AsVector2();
        var place = Vector2.Clamp(exit, new(_snapX.X, _snapY.X), new(_snapX.Y, _snapY.Y));
        var way = place == exit ? -Vector2.UnitY : (exit - place) * camera.PixelSize;
        _aim.AnchorMin = _aim.AnchorMax = place;
        _aim.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
    }

    protected override void OnCreate() => _listeners.Add<BattleGoToNextStageEvent>(open =>
    {
        if ((_target = open.PriorityClearGimmick) is { } exit)
            _arrow.Set(EnemyHolder.Instance?.IsBossBehind(exit) == true);
    });

    protected override void OnDestroy() => _listeners.Dispose();
}
