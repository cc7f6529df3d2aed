namespace Tarnel.Engine.Injection;

/// <summary>Makes a new <typeparamref name="T"/> on every call. Derive a nested class from it and bind that.</summary>
public class Factory<T> where T : class
{
    [Inject] private readonly Container _container = null!;

    public virtual T Create() => _container.Create<T>();
}

/// <summary>As <see cref="Factory{T}"/>, with one constructor argument given by the caller.</summary>
public class Factory<TArgument, T> where T : class where TArgument : notnull
{
    [Inject] private readonly Container _container = null!;

    public virtual T Create(TArgument argument) => _container.Create<T>(argument);
}
