using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Tarnel.Engine.Injection;

/// <summary>Makes objects and gives them what they need, by type. A child sees its parents' bindings and can hide
/// them with its own. For the main thread only.</summary>
public sealed class Container : IDisposable
{
    private static readonly object BeingMade = new();

    private readonly Container? _parent;
    private readonly InjectionChain _chain;
    private readonly Dictionary<Type, List<Binding>> _bindings = [];
    private readonly Dictionary<(Binding? Binding, Type Concrete), object> _shared = [];
    private readonly List<IDisposable> _disposables = [];

    public Container() : this(null) { }

    private Container(Container? parent)
    {
        _parent = parent;
        _chain = parent?._chain ?? new InjectionChain();
    }

    public Container CreateChild() => new(this);

    public Binding Bind<T>() where T : class => Bind(typeof(T));

    /// <summary>Binds a contract; an open generic ("typeof(Loader&lt;&gt;)") serves every closed form of it.</summary>
    public Binding Bind(Type contract) => Add(contract, [contract]);

    public Binding BindSelfAndInterfaces<T>() where T : class =>
        Add(typeof(T), [typeof(T), .. typeof(T).GetInterfaces()]);

    public Binding BindInstance<T>(T instance) where T : class => Bind<T>().ToInstance(instance);

    /// <summary>Removes this container's own bindings of a contract; those of its parents show again.</summary>
    public bool Unbind<T>() where T : class => Unbind(typeof(T));

    public bool Unbind(Type contract) => _bindings.Remove(contract);

    public void Install<T>() where T : Installer, new() => Install(new T());

    public void Install(Installer installer) => installer.InstallInto(this);

    public T Resolve<T>() where T : class => (T)Resolve(typeof(T));

    public object Resolve(Type contract) =>
        TryResolve(contract, out var found) ? found : throw _chain.Error($"Nothing is bound for {contract.Readable()}");

    /// <summary>All that is bound for a contract, in the order of binding, those of the parents first.</summary>
    public List<T> ResolveAll<T>() where T : class
    {
        var all = new List<T>();
        CollectAll(typeof(T), all);
        return all;
    }

    /// <summary>
    /// Makes an object that needs no binding. The given arguments go to constructor parameters of their type.
    /// </summary>
    public T Create<T>(params object[] arguments) where T : class => (T)Create(typeof(T), arguments);

    public object Create(Type type, params object[] arguments)
    {
        var made = Construct(type, arguments);
        Inject(made);
        return made;
    }

    /// <summary>Fills the marked fields of an object made elsewhere and calls its marked methods.</summary>
    public void Inject(object target)
    {
        var plan = InjectionPlan.For(target.GetType());
        if (plan.IsEmpty) return;
        foreach (var field in plan.Fields) field.SetValue(target, Serve(field.FieldType, field));
        foreach (var (method, parameters) in plan.Methods)
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, ServeAll(parameters, []), null);
    }

    /// <summary>Gives an object that is filled already another instance, where it has marked fields of its type.</summary>
    public static void Refill<T>(object target, T instance) where T : class
    {
        foreach (var field in InjectionPlan.For(target.GetType()).Fields)
            if (field.FieldType == typeof(T)) field.SetValue(target, instance);
    }

    /// <summary>Fills every component of an object and of all below it, hidden ones included. Done before the object is
    /// activated, they have what they need when they are created.</summary>
    public void InjectTree(SceneObject root)
    {
        foreach (var component in root.GetBelow<Component>().ToArray()) Inject(component);
    }

    /// <summary>Disposes the shared objects that this container made, the last made first.</summary>
    public void Dispose()
    {
        for (var i = _disposables.Count - 1; i >= 0; i--) _disposables[i].Dispose();
        _disposables.Clear();
        _shared.Clear();
        _bindings.Clear();
    }

    private Binding Add(Type concrete, Type[] contracts)
    {
        var binding = new Binding(concrete, contracts);
        foreach (var contract in contracts)
        {
            if (!_bindings.TryGetValue(contract, out var list)) _bindings[contract] = list = [];
            list.Add(binding);
        }
        return binding;
    }

    private bool TryResolve(Type contract, [NotNullWhen(true)] out object? found)
    {
        found = null;
        for (var container = this; container != null && found == null; container = container._parent)
        {
            if (container.BindingsOf(contract) is not { } bindings) continue;
            if (bindings.Count > 1)
                throw _chain.Error($"{bindings.Count} bindings serve {contract.Readable()}: ask for a list of them");
            found = container.Provide(bindings[0], contract);
        }
        if (found == null && contract == typeof(Container)) found = this;
        if (found == null && ListElement(contract) is { } element)
        {
            var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
            CollectAll(element, list);
            found = list;
        }
        return found != null;
    }

    private List<Binding>? BindingsOf(Type contract) =>
        _bindings.TryGetValue(contract, out var bindings)
        || (contract.IsConstructedGenericType
            && _bindings.TryGetValue(contract.GetGenericTypeDefinition(), out bindings))
            ? bindings
            : null;

    private void CollectAll(Type contract, IList into)
    {
        _parent?.CollectAll(contract, into);
        if (BindingsOf(contract) is not { } bindings) return;
        // By index: making one of them may bind another.
        for (var i = 0; i < bindings.Count; i++) into.Add(Provide(bindings[i], contract));
    }

    private static Type? ListElement(Type contract)
    {
        if (!contract.IsConstructedGenericType
            || contract.GetGenericArguments() is not [{ IsValueType: false } element]) return null;
        return contract.IsAssignableFrom(typeof(List<>).MakeGenericType(element)) ? element : null;
    }

    private object Provide(Binding binding, Type contract)
    {
        if (binding.Instance != null) return binding.Instance;
        var concrete = binding.ConcreteFor(contract);
        if (binding.Lifetime == Lifetime.Fresh)
            return binding.Maker == null ? Create(concrete) : Make(binding.Maker, concrete);

        var key = (binding.Lifetime == Lifetime.Single ? null : binding, concrete);
        if (!_shared.TryGetValue(key, out var shared)) return MakeShared(key, binding.Maker);
        return shared != BeingMade
            ? shared
            : throw _chain.Error($"{concrete.Readable()} is needed to construct itself");
    }

    private object MakeShared((Binding? Binding, Type Concrete) key, Func<Container, object>? maker)
    {
        _shared[key] = BeingMade;
        try
        {
            var made = maker == null ? Construct(key.Concrete, []) : Make(maker, key.Concrete);
            // Known before its fields are filled, so that objects can hold each other.
            _shared[key] = made;
            if (maker == null) Inject(made);
            if (made is IDisposable disposable) _disposables.Add(disposable);
            return made;
        }
        catch
        {
            _shared.Remove(key);
            throw;
        }
    }

    private object Make(Func<Container, object> maker, Type concrete) =>
        maker(this) ?? throw _chain.Error($"The method bound for {concrete.Readable()} gave nothing");

    private object Construct(Type type, object[] given)
    {
        var (constructor, parameters) = InjectionPlan.For(type).Constructor(_chain);
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, ServeAll(parameters, given), null);
    }

    private object?[] ServeAll(ParameterInfo[] parameters, object[] given)
    {
        if (parameters.Length == 0 && given.Length == 0) return [];
        var left = given.ToList();
        var arguments = new object?[parameters.Length];
        for (var i = 0; i < parameters.Length; i++)
        {
            var own = left.FindIndex(parameters[i].ParameterType.IsInstanceOfType);
            arguments[i] = own >= 0 ? left[own] : Serve(parameters[i].ParameterType, parameters[i]);
            if (own >= 0) left.RemoveAt(own);
        }
        return left.Count == 0
            ? arguments
            : throw _chain.Error($"No parameter takes the given {left[0].GetType().Readable()}");
    }

    private object? Serve(Type contract, ICustomAttributeProvider site)
    {
        _chain.Enter(site);
        try
        {
            if (TryResolve(contract, out var found)) return found;
            if (site is ParameterInfo { HasDefaultValue: true } parameter) return parameter.DefaultValue;
            throw _chain.Error($"Nothing is bound for {contract.Readable()}");
        }
        finally
        {
            _chain.Leave();
        }
    }
}
