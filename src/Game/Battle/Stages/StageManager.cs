using System.Numerics;

namespace Tarnel.Battle;

/// <summary>Keeps units on the stage's floor, and fits its look to the quality of graphics.</summary>
public sealed class StageManager : StaticBehaviour<StageManager>
{
    private const float WallOffset = 0.001f, SamplePositionSize = 10;

    private WalkableFloor? _floor;
    private SceneObject? _fieldVfxObject;

    public void Initialize()
    {
        _floor = Object.FindDeep("NavMeshBase")?.Get<WalkableFloor>();
        _fieldVfxObject = Object.FindDeep("FieldVFX");
        if (_floor is null) DefaultLogger.LogWarning($"{Object.Name}：ナビメッシュコライダーが登録されていません");
        SetFieldVFX();
    }

    public void SetFieldVFX()
    {
        if (_fieldVfxObject?.Get<FieldVFXQualityChanger>() is not { } quality) return;
        var isLow = DeviceSetting.CurrentGraphicsMode == DeviceSetting.GraphicsMode.Low;
        quality.EnableFieldVFX(!isLow);
        quality.EnableLowSpecMode(isLow);
        quality.EnableLighting(!isLow);
    }

    public void SetGlobalLighting(bool active) =>
        _fieldVfxObject?.Get<FieldVFXCollector>()?.SearchGlobalLightingManager()?.EnableLighting(active);

    public void SetFieldVFXObjectActive(bool active) => _fieldVfxObject?.ActiveSelf = active;
    public bool CheckNavMeshCollider(Vector3 position) => _floor?.Contains(position) ?? false;

    /// <summary>How far a unit gets on its way: up to a wall, and then along it.</summary>
    public Vector3 GetSafePosition(Vector3 source, Vector3 target)
    {
        if (_floor is null) return target;
        if (_floor.Contains(source))
            return _floor.Cast(source, target, out var wall)
                ? GetAlongWallPosition(target - wall.Position, wall)
                : target;
        if (_floor.Contains(target)) return target;
        return _floor.FindNearest(target, SamplePositionSize, out var nearest) ? nearest : target;
    }

    /// <summary>The nearest place on the floor, from however far away.</summary>
    public Vector3 GetNearestPosition(Vector3 position) =>
        _floor is not null && _floor.FindNearest(position, 10000, out var nearest) ? nearest : position;

    protected override void OnCreate()
    {
        base.OnCreate();
        Initialize();
    }

    /// <summary>What is left of the step keeps its length; a second wall ends it.</summary>
    private Vector3 GetAlongWallPosition(Vector3 rest, FloorHit wall)
    {
        rest.Y = 0;
        var along = rest - wall.Normal * Vector3.Dot(rest, wall.Normal);

        // Walking straight at a wall, rounding alone would choose a side.
        if (along.LengthSquared() < rest.LengthSquared() * 1e-4f) return wall.Position;
        var goal = wall.Position + along.Normalized() * rest.Length() + wall.Normal * WallOffset;
        return _floor!.Cast(wall.Position, goal, out var second) ? second.Position : goal;
    }
}
