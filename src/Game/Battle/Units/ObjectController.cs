namespace Tarnel.Battle;

/// <summary>
/// Something in a battle that steps itself: from its initialisation on, in every frame in which the units' clock runs.
/// </summary>
public abstract class ObjectController : Component, IUpdate, ILateUpdate
{
    public bool IsInitialized { get; protected set; }

    /// <summary>Never outside a battle, whatever the clock says.</summary>
    public bool IsPaused => BattleClocks.Controller.Paused && BattleManager.Instance is not null;

    /// <summary>The three steps run all or none, also if one of them pauses the battle.</summary>
    public void Update()
    {
        if (!IsInitialized || IsPaused) return;
        OnPreUpdate();
        OnUpdate();
        OnPostUpdate();
    }

    public void LateUpdate()
    {
        if (IsInitialized && !IsPaused) OnLateUpdate();
    }

    protected virtual void OnPreUpdate() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnPostUpdate() { }
    protected virtual void OnLateUpdate() { }
}
