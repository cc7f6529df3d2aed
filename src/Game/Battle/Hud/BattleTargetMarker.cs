namespace Tarnel.Battle;

/// <summary>The ring on the ground under the unit that is aimed at: one for bosses, one for all others.</summary>
public sealed class BattleTargetMarker : Component, INeedsParts
{
    private const float SmallestScale = 0.7f;

    [Field] private readonly SceneObject _container = null!;
    [Field] private readonly UITargetMaker _normalMaker = null!, _bossMaker = null!;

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

    public void SetLock(bool isLocked) => (markerType == MarkerType.BOSS ? _bossMaker : _normalMaker).SetLock(isLocked);

    public void UpdateMakerTargetType()
    {
        Show(_normalMaker, MarkerType.NORMAL);
        Show(_bossMaker, MarkerType.BOSS);
    }

    private void Show(UITargetMaker maker, MarkerType type)
    {
        maker.Object.ActiveSelf = markerType == type;
        maker.SetVisible(markerType == type);
    }
}
