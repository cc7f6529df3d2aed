namespace Tarnel.Battle;

/// <summary>Keeps units on the stage's floor, and fits its look to the quality of graphics.</summary>
public sealed class StageManager : StaticBehaviour<StageManager>
{
    private const float WallOffset = 0.001f, SamplePositionSize = 10;

    /// <summary>How much longer the way round a thing may be.</summary>
    private const float LongestDetour = 3.2f;

    /// <summary>How far beyond a thing in the way it looks, and beyond several side by side.</summary>
    private static readonly float[] LooksBeyond = [2.2f, 3.4f, 4.6f];

    private readonly List<Vector3> _way = [];
    private WalkableFloor? _floor;
    private List<Puddle> _puddles = [];
    private SceneObject? _fieldVfxObject;

    public void Initialize()
    {
        _floor = Object.FindDeep("NavMeshBase")?.Get<WalkableFloor>();
        _fieldVfxObject = Object.FindDeep("FieldVFX");
        _puddles = [.. Object.GetBelow<Puddle>()];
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

    [Spare] public void SetGlobalLighting(bool active) =>
        _fieldVfxObject?.Get<FieldVFXCollector>()?.SearchGlobalLightingManager()?.EnableLighting(active);

    [Spare] public void SetFieldVFXObjectActive(bool active) => _fieldVfxObject?.ActiveSelf = active;
    public bool CheckNavMeshCollider(Vector3 position) => _floor?.Contains(position) ?? false;

    public bool IsWet(Vector3 position) => _puddles.Exists(puddle => puddle.Contains(position));

    /// <summary>Puddles have a rim where water does something to those who fight.</summary>
    public void ShowRims(bool isWaterBad) => _puddles.ForEach(puddle => puddle.HasRim = isWaterBad);

    /// <summary>How far a unit gets on its way: round a barrel or a crate, or up to a wall and then along it.</summary>
    public Vector3 GetSafePosition(Vector3 source, Vector3 target)
    {
        if (_floor is null) return target;
        if (_floor.Contains(source))
            return _floor.Cast(source, target, out var wall)
                ? GetRoundPosition(source, target) ?? GetAlongWallPosition(target - wall.Position, wall)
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

    /// <summary>A step round what is in the way, on the side that is shorter; none where it can't be passed soon.</summary>
    private Vector3? GetRoundPosition(Vector3 source, Vector3 target)
    {
        var step = (target - source) with { Y = 0 };
        foreach (var look in LooksBeyond)
        {
            var goal = source + step.Normalized() * look;
            if (!_floor!.Contains(goal) || !_floor.FindWay(source, goal, _way)) continue;
            var length = 0f;
            for (var i = 1; i < _way.Count; i++) length += Vector3.Distance(_way[i - 1], _way[i]);
            if (length > look + LongestDetour) continue;
            var corner = _floor.NextCorner(source, goal);
            var next = source + ((corner - source) with { Y = 0 }).Normalized() * step.Length();
            return _floor.Cast(source, next, out var wall) ? wall.Position : next;
        }
        return null;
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
