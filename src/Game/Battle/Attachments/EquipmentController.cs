using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>
/// The weapon in the hands of a unit's figure. A thrown one leaves the hand: its bullet carries a copy meanwhile.
/// </summary>
public sealed class EquipmentController : Component
{
    private bool _isShown = true;
    private bool _isAway;

    public Action? OnFollowTarget { get; set; }
    public Action? OnUnFollowTarget { get; set; }
    public Action? OnDestroyAction { get; set; }

    /// <summary>Keeps the weapon in sight also where it would be put away.</summary>
    public bool ForceVisible { get; set; }

    /// <summary>What stays when the weapon is changed, such as a lantern, is no weapon.</summary>
    public IEnumerable<Gear> Weapons => Holder.GetBelow<Gear>().Where(gear => !gear.IsKept);

    private SceneObject Holder => Object.GetAbove<UnitController>()?.Object ?? Object;

    public void Show(bool isShown)
    {
        if (_isShown == isShown) return;
        _isShown = isShown;
        SyncVisibleMesh();
    }

    public void SyncVisibleMesh()
    {
        foreach (var weapon in Weapons) weapon.Object.ActiveSelf = (_isShown || ForceVisible) && !_isAway;
    }

    public void FollowTarget(Transform target)
    {
        CopyBelow(target.Object);
        _isAway = true;
        SyncVisibleMesh();
        OnFollowTarget?.Invoke();
    }

    public void UnFollowTarget()
    {
        _isAway = false;
        SyncVisibleMesh();
        OnUnFollowTarget?.Invoke();
    }

    /// <summary>Puts a copy of the weapon there, in the place of another unit's.</summary>
    public void CopyBelow(SceneObject carrier)
    {
        if (Weapons.FirstOrDefault() is not { } weapon) return;
        if (carrier.Children is [var carried, ..])
        {
            if (carried.Name == weapon.Object.Name) return;
            carried.DestroyNow();
        }
        weapon.Object.Copy(carrier).ActiveSelf = true;
    }

    protected override void OnDestroy() => OnDestroyAction?.Invoke();
}
