namespace WyvSequences;

/// <summary>
/// A flow through the platform library, from its state "Start" on. It draws nothing: its host shows the dialogs. What
/// answers after it has been destroyed or ended moves nothing any more.
/// </summary>
public abstract class Sequence<TId>(TId start, TId error) : Component, IUpdate where TId : struct, Enum
{
    private FSM<TId>? m_fsm;
    private int? m_code;
    private string m_error = "";

    public TId State => m_fsm?.State ?? default;

    protected bool IsOver => IsDestroyed || m_fsm?.State is null;

    public void Term() => m_fsm?.Term();

    void IUpdate.Update() => m_fsm?.Proc();

    protected override void OnStart()
    {
        m_fsm = new FSM<TId>(this);
        m_fsm.Next(start);
    }

    /// <param name="code">Null for a failure that has none.</param>
    protected abstract void DialogError(int? code, string error, Action callback);

    /// <summary>A state whose entry throws has failed like any other.</summary>
    protected void Next(TId id)
    {
        if (IsOver) return;
        try
        {
            m_fsm!.Next(id);
        }
        catch (Exception e) when (!State.Equals(error))
        {
            Log.Error($"{GetType().Name} failed in {State}: {e.Message}", e);
            Fail(null, e.Message);
        }
    }

    protected void Fail(int code, string text) => Fail((int?)code, text);

    protected void Fail(int? code, string text)
    {
        (m_code, m_error) = (code, text);
        Next(error);
    }

    protected void ShowError(TId then) => DialogError(m_code, m_error, () => Next(then));
}
