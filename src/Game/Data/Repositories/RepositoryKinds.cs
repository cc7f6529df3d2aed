namespace Tarnel.Repositories;

/// <summary>A repository whose rows are in an answer that it shares with others.</summary>
public abstract class SharedResponseRepository<TKey, TPayload, TData, TModel>
    : Repository<TKey, TPayload, TData, TModel>
    where TKey : notnull
    where TPayload : class
{
    [Inject] private readonly CompositeRepositoryLoader<TPayload> _loader = null!;

    protected sealed override Task<TPayload?> RequestAsync() => _loader.GetOrLoadAsync();
}

/// <summary>A repository of something that the player owns: its rows are in the answer to "api/user/gets".</summary>
public abstract class UserRepository<TKey, TData, TModel>
    : SharedResponseRepository<TKey, Response.User.Gets, TData, TModel>
    where TKey : notnull;

/// <summary>A repository that asks the server nothing: its rows are master rows, or only come with updates.</summary>
public abstract class LocalRepository<TKey, TData, TModel> : Repository<TKey, string, TData, TModel>
    where TKey : notnull
{
    protected virtual IEnumerable<TData> Rows() => [];

    protected sealed override Task<string?> RequestAsync() => Task.FromResult<string?>("");
    protected sealed override IEnumerable<TData> Rows(string payload) => Rows();
}
