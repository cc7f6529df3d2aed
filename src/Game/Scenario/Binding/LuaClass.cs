/*
 * Binds C# classes to Lua by reflection, once for all scripts. The static constructor work builds
 * a LuaClass for each listed type, with its methods wrapped as Lua functions and its properties
 * kept for reading and writing. Offer puts the libraries and enumerations into a script's globals;
 * from then on LuaObject passes each member access to Get or Set. A call of a method goes through
 * Bind into Call, which picks the overload that fits the arguments and invokes it inside
 * LuaEnvironment.Serve.
 */
using System.Collections.Frozen;
using System.Reflection;
using Lua;
using LuaMethods;

namespace Tarnel;

/// <summary>A member that scripts may use on an object that they are given.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class ScriptedAttribute : Attribute;

/// <summary>
/// What scripts see of a class: all that is public of a library, and the marked members of any other.
/// </summary>
public sealed class LuaClass
{
    private static readonly Type[] Libraries =
    [
        typeof(LuaCoreMethod), typeof(LuaAsync), typeof(LuaTutorial), typeof(LuaAudio), typeof(LuaScene),
        typeof(LuaBackground), typeof(LuaNovel), typeof(LuaCharacter), typeof(LuaTimeline), typeof(LuaCamera),
        typeof(LuaEffect), typeof(LuaMethod), typeof(LuaProgress),
    ];

    /// <summary>
    /// A type must stand here or among the libraries for scripts to reach its members; marking them
    /// is not enough.
    /// </summary>
    private static readonly Type[] Objects =
        [typeof(LuaScript), typeof(LuaProxy), typeof(LuaAssetsProvider), typeof(LuaDictionary), typeof(
            LuaCharacterData)];

    private static readonly Type[] Enumerations =
    [
        typeof(LuaAvatarPosition), typeof(LuaNovelBackgroundLayer), typeof(LuaDictionary.LabelType),
        typeof(MasterTutorialIds),
    ];

    /// <summary>
    /// Static fields are initialised in the order of the text, so this must stay below Libraries
    /// and Objects, which would still be null above them.
    /// </summary>
    private static readonly FrozenDictionary<Type, LuaClass> All =
        Libraries.Concat(Objects).ToFrozenDictionary(type => type, type => new LuaClass(type));

    private readonly Dictionary<string, LuaFunction> _methods = [];
    private readonly Dictionary<string, PropertyInfo> _properties = [];
    private readonly string _name;

    private LuaClass(Type type)
    {
        _name = type.Name;
        const BindingFlags Own = BindingFlags.Public | BindingFlags.DeclaredOnly;
        // To reflection a static class is abstract, which lets it pass whole, while other classes
        // need the attribute. Inherited members are left out: of LuaCharacterData, scripts see
        // MasterId, IsEnemy and IsCharacter, but not Label.
        var members = type.GetMembers(Own | BindingFlags.Static | BindingFlags.Instance)
            .Where(member => type.IsAbstract || member.IsDefined(typeof(ScriptedAttribute))).ToList();
        foreach (var property in members.OfType<PropertyInfo>()) _properties[property.Name] = property;
        // Special names are the accessors of properties, which are reached through _properties
        // instead. Overloads share one function: both forms of LuaDictionary.GetLabel end up under
        // a single name.
        foreach (var forms in members.OfType<MethodInfo>().Where(m => !m.IsSpecialName).GroupBy(m => m.Name))
            _methods[forms.Key] = Bind([.. forms]);
    }

    /// <summary>The libraries by name, each with the names of its members.</summary>
    public static IReadOnlyDictionary<string, string[]> LibraryMembers =>
        Libraries.ToDictionary(type => type.Name, type => All[type].Names.ToArray());

    private IEnumerable<string> Names => _methods.Keys.Concat(_properties.Keys);

    /// <summary>
    /// Matches the exact type only; a class derived from a listed one gives null.
    /// </summary>
    internal static LuaClass? Of(Type type) => All.GetValueOrDefault(type);

    internal static void Offer(LuaTable globals)
    {
        var libraries = new LuaTable();
        // There is no target, as the members of a static class need none.
        foreach (var type in Libraries) libraries[type.Name] = new LuaValue(new LuaObject(All[type], null));
        globals[nameof(LuaMethods)] = libraries;
        foreach (var type in Enumerations)
        {
            // Made anew for each environment, so a script that writes into it changes only its own
            // copy.
            var members = new LuaTable();
            foreach (var member in Enum.GetValues(type)) members[member.ToString()!] = LuaValues.From(member);
            globals[type.Name] = members;
        }
    }

    /// <summary>
    /// A method is handed out as a function without being called, whereas a property is read at
    /// once. An unknown name throws in Property.
    /// </summary>
    internal object? Get(object? target, string member) =>
        _methods.TryGetValue(member, out var method) ? method : Invoke(Property(member).GetMethod!, target, []);

    internal void Set(object? target, string member, LuaValue value)
    {
        var property = Property(member);
        // A private setter counts as none: scripts can read LuaDictionary.CharacterDatas but not
        // replace it.
        if (property.SetMethod is not { IsPublic: true } setter)
            throw new ArgumentException($"{_name}.{member} can't be changed");
        if (!LuaValues.TryRead(value, property.PropertyType, out var read))
            throw new ArgumentException($"{_name}.{member} can't be a {value.TypeToString()}");
        Invoke(setter, target, [read]);
    }

    /// <summary>
    /// Without this flag a fault would arrive wrapped in a TargetInvocationException, and Serve
    /// could not recognise a LuaRuntimeException.
    /// </summary>
    private static object? Invoke(MethodInfo method, object? target, object?[] arguments) =>
        method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    private static bool TryRead(ParameterInfo[] parameters, ReadOnlySpan<LuaValue> given, out object?[] read)
    {
        read = new object?[parameters.Length];
        // Surplus arguments rule a form out instead of being dropped, which tells overloads of
        // different length apart.
        if (given.Length > parameters.Length) return false;
        for (var i = 0; i < parameters.Length; i++)
        {
            // Nil takes the default where there is one. Without a default, a nil that was passed
            // goes to LuaValues.TryRead, but an argument that is absent makes the form unfit.
            var isLeftOut = i >= given.Length || given[i].Type == LuaValueType.Nil;
            if (isLeftOut && parameters[i].HasDefaultValue) read[i] = parameters[i].DefaultValue;
            else if (i >= given.Length || !LuaValues.TryRead(given[i], parameters[i].ParameterType, out read[i]))
                return false;
        }
        return true;
    }

    private PropertyInfo Property(string member) => _properties.GetValueOrDefault(member)
        ?? throw new ArgumentException($"{_name} has no {member}{NearMiss.Hint(member, Names)}");

    private LuaFunction Bind(MethodInfo[] forms) => new(forms[0].Name, (call, _) =>
    {
        // The functions are shared by all scripts, so the environment is looked up at the time of
        // the call, not when binding.
        var result = LuaEnvironment.Running.Serve(call.State, () => Call(forms, call.Arguments));
        return new(call.Return(LuaValues.From(result)));
    });

    /// <summary>The first form that the arguments fit.</summary>
    private object? Call(MethodInfo[] forms, ReadOnlySpan<LuaValue> arguments)
    {
        object? target = null;
        // The first form decides for all, so overloads of one name must be either all static or
        // all instance methods.
        if (!forms[0].IsStatic)
        {
            if (arguments.IsEmpty || !LuaValues.TryRead(arguments[0], forms[0].DeclaringType!, out target))
                throw new ArgumentException($"{_name}:{forms[0].Name} is called with a colon");
            // With a colon, Lua passes the object first: dictionary:GetLabel("Qvx") arrives as two
            // arguments, and one is left to match against the forms.
            arguments = arguments[1..];
        }
        foreach (var form in forms)
        {
            // Reflection promises no order of the forms, so no two overloads should accept the
            // same arguments.
            if (TryRead(form.GetParameters(), arguments, out var read)) return Invoke(form, target, read);
        }
        // Lists the parameter names of each form, such as "(label) or (label, type)".
        var expected = forms.Select(form => $"({string.Join(", ", form.GetParameters().Select(p => p.Name))})");
        throw new ArgumentException($"{_name}.{forms[0].Name} takes {string.Join(" or ", expected)}");
    }
}
