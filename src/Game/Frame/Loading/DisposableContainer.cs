namespace Tarnel;

/// <summary>Things that are disposed together; it can be filled again afterwards.</summary>
public sealed class DisposableContainer : IDisposable
{
    private readonly List<IDisposable?> _disposables = [];

    public void Add(IDisposable? disposable) => _disposables.Add(disposable);

    public void Dispose()
    {
        foreach (var disposable in _disposables)
        {
            if (disposable is not Component { IsDestroyed: true }) disposable?.Dispose();
        }
        _disposables.Clear();
    }
}
