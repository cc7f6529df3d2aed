namespace Tarnel;

/// <summary>
/// A modal whose choice goes to the server. It closes when that has answered, and stays where it hasn't.
/// </summary>
public abstract class SavingModalState<TView> : ModalState<TView> where TView : UIClassBase
{
    /// <summary>The opener's own way of taking it away, where it has one.</summary>
    protected abstract Action? Remove { get; }

    protected void Close()
    {
        Remove?.Invoke();
        if (IsRunning) Exit();
    }

    protected void Save(Func<Task> request, Action? saved) => Act(async _ =>
    {
        await request();
        saved?.Invoke();
        if (IsRunning) Close();
    });
}
