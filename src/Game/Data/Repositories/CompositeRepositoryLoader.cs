namespace Tarnel.Repositories;

/// <summary>
/// One answer for all repositories that take rows from it. It is kept, as is a failure, until the reset.
/// </summary>
public class CompositeRepositoryLoader<TPayload>(Func<Task<TPayload?>> requestFactory) : IReset
    where TPayload : class
{
    private Task<TPayload?>? _request;

    [Spare] public bool Initialized => _request is { IsCompletedSuccessfully: true, Result: not null };

    /// <summary>The shared object itself. After a null answer the next call asks again.</summary>
    public async Task<TPayload?> GetOrLoadAsync()
    {
        var request = _request ??= requestFactory();
        var payload = await request;
        if (payload is null && request == _request) Reset();
        return payload;
    }

    public void Reset() => _request = null;
}
