namespace Tarnel.Engine.Injection;

internal enum Lifetime { Cached, Single, Fresh }

/// <summary>What one or more contracts are served by. Without further words it makes the contract's own type,
/// once, at the first request.</summary>
public sealed class Binding
{
    private readonly Type[] _contracts;

    internal Binding(Type concrete, Type[] contracts)
    {
        Concrete = concrete;
        _contracts = contracts;
    }

    internal Type Concrete { get; private set; }
    internal Lifetime Lifetime { get; private set; }
    internal object? Instance { get; private set; }
    internal Func<Container, object>? Maker { get; private set; }

    public Binding To<T>() where T : class => To(typeof(T));

    public Binding To(Type concrete)
    {
        foreach (var contract in _contracts) RequireServes(contract, concrete);
        Concrete = concrete;
        return this;
    }

    /// <summary>Serves an object made elsewhere; the container neither fills nor disposes it.</summary>
    public Binding ToInstance(object instance)
    {
        To(instance.GetType());
        Instance = instance;
        return this;
    }

    public Binding ToMethod(Func<Container, object> maker)
    {
        Maker = maker;
        return this;
    }

    /// <summary>One instance for this binding.</summary>
    public Binding Cached() => With(Lifetime.Cached);

    /// <summary>One instance per concrete type, shared by all single bindings of the container.</summary>
    public Binding Single() => With(Lifetime.Single);

    /// <summary>A new instance for every request.</summary>
    public Binding Fresh() => With(Lifetime.Fresh);

    /// <summary>
    /// The type to build for a request; a binding of an open generic closes it with the request's arguments.
    /// </summary>
    internal Type ConcreteFor(Type request) =>
        Concrete.IsGenericTypeDefinition ? Concrete.MakeGenericType(request.GetGenericArguments()) : Concrete;

    private Binding With(Lifetime lifetime)
    {
        Lifetime = lifetime;
        return this;
    }

    private static void RequireServes(Type contract, Type concrete)
    {
        if (contract.IsAssignableFrom(concrete)) return;
        // Closing both with the same arguments is the only relation that an open binding can keep.
        if (contract.IsGenericTypeDefinition && concrete.IsGenericTypeDefinition && IsOpenForm(contract, concrete))
            return;
        throw new InjectionException($"{concrete.Readable()} is bound to {contract.Readable()} but is none.");
    }

    private static bool IsOpenForm(Type contract, Type concrete)
    {
        var arguments = concrete.GetGenericArguments();
        return contract.GetGenericArguments().Length == arguments.Length
            && contract.MakeGenericType(arguments).IsAssignableFrom(concrete.MakeGenericType(arguments));
    }
}
