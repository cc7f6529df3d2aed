namespace Tarnel;

/// <summary>Recurring work of a screen: loading its view, its data, hosting a dialog.</summary>
public interface IStateModule : IDisposable
{
    /// <summary>Whether it still loads; the state's own work waits for it.</summary>
    bool isBusy { get; }

    /// <summary>Its own, below the state's.</summary>
    Container? container { get; set; }

    void Init(VkoStateBehaviour state);
    void OnStateBegin();
    void Update();
    void OnStateLateUpdate();

    /// <summary>Called once a visit, when no module of the state is busy any more.</summary>
    void OnLoadComplete();

    /// <summary>Also called when the module is removed; it must bear being called again.</summary>
    void OnStateEnd();
}

/// <summary>A module that does nothing yet.</summary>
public class StateModule : IStateModule
{
    protected VkoStateBehaviour parent { get; private set; } = null!;

    public virtual bool isBusy => false;
    public Container? container { get; set; }

    public virtual void Init(VkoStateBehaviour state) => parent = state;
    public virtual void OnStateBegin() { }
    public virtual void Update() { }
    public virtual void OnStateLateUpdate() { }
    public virtual void OnLoadComplete() { }
    public virtual void OnStateEnd() { }

    public virtual void Dispose()
    {
        OnStateEnd();
        GC.SuppressFinalize(this);
    }
}
