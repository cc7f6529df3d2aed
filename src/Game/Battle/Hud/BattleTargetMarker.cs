using System.Numerics;

namespace Tarnel.Battle;

/// <summary>
/// The ring on the ground under the unit that is aimed at; it looks otherwise while the aim is locked.
/// </summary>
public sealed class BattleTargetMarker : Component, INeedsParts
{
    private const float SmallestScale = 0.7f;

    [Field] private readonly SceneObject _container = null!, _normalMaker = null!, _bossMaker = null!;
    [Field] private readonly SceneObject _lockMaker = null!;

    /// <summary>Half the width of what the ring goes round, in metres, at which it is as large as it was drawn.</summary>
    [Field] private readonly float _size = 0.62f;

    public enum MarkerType { NORMAL, BOSS }

    public MarkerType markerType { get; set; }

    public void SetVisible(bool isVisible)
    {
        _container.ActiveSelf = isVisible;
        if (isVisible) UpdateMakerTargetType();
    }

    /// <summary>Lays the ring round a body, however large its unit is.</summary>
    public void Fit(float halfWidth) => _container.Transform.LocalScale =
        Vector3.One * (MathF.Max(halfWidth / _size, SmallestScale) / MathF.Max(Transform.WorldScale.Y, 0.01f));

    public void SetLock(bool isLocked) => _lockMaker.ActiveSelf = isLocked;

    public void UpdateMakerTargetType() =>
        (_normalMaker.ActiveSelf, _bossMaker.ActiveSelf) =
            (markerType == MarkerType.NORMAL, markerType == MarkerType.BOSS);
}
