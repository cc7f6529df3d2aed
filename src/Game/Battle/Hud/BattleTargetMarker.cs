using System.Numerics;

namespace Tarnel.Battle;

/// <summary>
/// The ring on the ground under the unit that is aimed at; it looks otherwise while the aim is locked.
/// </summary>
public sealed class BattleTargetMarker : Component, INeedsParts
{
    /// <summary>How far from a body the ring runs, and its radius as it was drawn, in metres.</summary>
    private const float Gap = 0.2f, Radius = 0.7f;

    [Field] private readonly SceneObject _container = null!, _normalMaker = null!, _bossMaker = null!;
    [Field] private readonly SceneObject _lockMaker = null!;

    public enum MarkerType { NORMAL, BOSS }

    public MarkerType markerType { get; set; }

    public void SetVisible(bool isVisible)
    {
        _container.ActiveSelf = isVisible;
        if (isVisible) UpdateMakerTargetType();
    }

    /// <summary>Lays the ring round a body, however large the ground under it is.</summary>
    public void Fit(float halfWidth) =>
        _container.Transform.LocalScale = Vector3.One * ((halfWidth + Gap) / Radius) / Transform.WorldScale;

    public void SetLock(bool isLocked) => _lockMaker.ActiveSelf = isLocked;

    public void UpdateMakerTargetType() =>
        (_normalMaker.ActiveSelf, _bossMaker.ActiveSelf) =
            (markerType == MarkerType.NORMAL, markerType == MarkerType.BOSS);
}
