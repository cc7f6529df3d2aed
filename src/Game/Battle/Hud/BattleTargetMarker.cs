namespace Tarnel.Battle;

/// <summary>
/// The ring on the ground under the unit that is aimed at; it looks otherwise while the aim is locked.
/// </summary>
public sealed class BattleTargetMarker : Component, INeedsParts
{
    [Field] private readonly SceneObject _container = null!, _normalMaker = null!, _bossMaker = null!;
    [Field] private readonly SceneObject _lockMaker = null!;

    public enum MarkerType { NORMAL, BOSS }

    public MarkerType markerType { get; set; }

    public void SetVisible(bool isVisible)
    {
        _container.ActiveSelf = isVisible;
        if (isVisible) UpdateMakerTargetType();
    }

    public void SetLock(bool isLocked) => _lockMaker.ActiveSelf = isLocked;

    public void UpdateMakerTargetType() =>
        (_normalMaker.ActiveSelf, _bossMaker.ActiveSelf) =
            (markerType == MarkerType.NORMAL, markerType == MarkerType.BOSS);
}
