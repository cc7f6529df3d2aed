/*
 * Finds by reflection what the container has to set, call and construct for a type, and keeps the
 * answer for later requests. For hands out the shared plan of a type, whose fields and methods are
 * read at once. The constructor is looked for only when one is asked for, so an object made
 * elsewhere can be filled even if its type offers no clear choice.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Tarnel.Engine.Injection;

/// <summary>What a type wants injected, read once by reflection: base classes before derived ones.</summary>
internal sealed class InjectionPlan
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, InjectionPlan> Plans = new();

    public readonly FieldInfo[] Fields;
    public readonly (MethodInfo Method, ParameterInfo[] Parameters)[] Methods;

    private readonly Type _type;

    // An object, not a pair: plans are shared by the worlds of all threads, and a pair can be seen half written.
    private Tuple<ConstructorInfo, ParameterInfo[]>? _constructor;

    private InjectionPlan(Type type)
    {
        _type = type;
        var fields = new List<FieldInfo>();
        var methods = new List<MethodInfo>();
        foreach (var level in LevelsFromBase(type))
        {
            // Reflection leaves out the private members of base classes when asked for a derived
            // type, so each level is read for itself.
            fields.AddRange(level.GetFields(Declared).Where(IsMarked));
            methods.AddRange(level.GetMethods(Declared).Where(IsMarked));
        }
        Fields = [.. fields];
        // A marked override of a marked method is the same slot: one call reaches both.
        Methods = [.. methods.DistinctBy(method => method.GetBaseDefinition())
            .Select(method => (method, method.GetParameters()))];
    }

    public bool IsEmpty => Fields.Length == 0 && Methods.Length == 0;

    /// <summary>
    /// A failed search stores nothing, so the next request searches again and its error names its
    /// own chain.
    /// </summary>
    public (ConstructorInfo Constructor, ParameterInfo[] Parameters) Constructor(InjectionChain chain) =>
        (_constructor ??= FindConstructor(chain).ToTuple()).ToValueTuple();

    public static InjectionPlan For(Type type) => Plans.GetOrAdd(type, static t => new InjectionPlan(t));

    private (ConstructorInfo, ParameterInfo[]) FindConstructor(InjectionChain chain)
    {
        if (_type.IsAbstract) throw chain.Error($"{_type.Readable()} is abstract: bind it to a concrete type");
        var all = _type.GetConstructors(Declared);
        var marked = all.Where(IsMarked).ToArray();
        // Marked constructors go first, then public ones, then the rest: one public and one
        // private, both unmarked, give the public one, but two public ones are an error.
        var candidates = marked.Length > 0 ? marked : all.Where(c => c.IsPublic).ToArray();
        if (candidates.Length == 0) candidates = all;
        return candidates.Length == 1
            ? (candidates[0], candidates[0].GetParameters())
            : throw chain.Error(
                $"{_type.Readable()} has {candidates.Length} constructors to choose from: mark one with [Inject]");
    }

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(InjectAttribute), false);

    private static IEnumerable<Type> LevelsFromBase(Type type)
    {
        var levels = new Stack<Type>();
        // The base is pushed last and so comes out first.
        for (var level = type; level != null && level != typeof(object); level = level.BaseType) levels.Push(level);
        return levels;
    }
}
