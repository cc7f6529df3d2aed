using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Text.Json;

namespace Tarnel.Engine.Documents;

/// <summary>
/// A field or property marked with <see cref="FieldAttribute"/>: what documents set, copies keep and the inspector
/// shows. Its name in documents is the member's without "_" or "m_" before it, beginning with a small letter.
/// </summary>
public sealed class MarkedField
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, MarkedField[]> Known = new();

    private readonly MemberInfo _member;
    private readonly ConcurrentDictionary<Type, Delegate> _accessors = [];

    private MarkedField(MemberInfo member)
    {
        _member = member;
        Name = NameOf(member.Name);
        Type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
    }

    public string Name { get; }
    public Type Type { get; }

    /// <summary>See <see cref="FieldAttribute.Owns"/>.</summary>
    public bool Owns => Mark.Owns;

    public FieldAttribute Mark => field ??= _member.GetCustomAttribute<FieldAttribute>()!;

    /// <summary>Whether it is a field that is declared never to be null.</summary>
    public bool IsRequired =>
        _member is FieldInfo info && new NullabilityInfoContext().Create(info).ReadState == NullabilityState.NotNull;

    /// <summary>Whether it refers to an object, its place or a component.</summary>
    public bool IsPart => PartReader.IsPart(Type);

    /// <summary>The marked fields of a type, private and inherited ones included; the base's come first.</summary>
    public static MarkedField[] Of(Type type) => Known.GetOrAdd(type, static type =>
    {
        var fields = new List<MarkedField>();
        for (var level = type; level is not null; level = level.BaseType)
        {
            var own = level.GetMembers(Declared).Where(member => member.IsDefined(typeof(FieldAttribute)))
                .Select(member => new MarkedField(member))
                .Where(field => !fields.Exists(derived => derived.Name == field.Name));
            fields.InsertRange(0, own.ToArray());
        }
        return [.. fields];
    });

    public static MarkedField? Find(Type type, string name) => Array.Find(Of(type), field => field.Name == name);

    public object? Get(object target) =>
        _member is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)_member).GetValue(target);

    public void Set(object target, object? value)
    {
        if (_member is FieldInfo field) field.SetValue(target, value);
        else ((PropertyInfo)_member).SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>What sets it without boxing, for values that change each frame. Numbers are converted.</summary>
    internal Action<object, T> WriterOf<T>() => (Action<object, T>)_accessors.GetOrAdd(typeof(Action<object, T>), _ =>
    {
        var (target, value) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(T)));
        return Expression.Lambda<Action<object, T>>(
            Expression.Assign(MemberOf(target), Expression.Convert(value, Type)), target, value).Compile();
    });

    internal Func<object, T> ReaderOf<T>() => (Func<object, T>)_accessors.GetOrAdd(typeof(Func<object, T>), _ =>
    {
        var target = Expression.Parameter(typeof(object));
        return Expression.Lambda<Func<object, T>>(Expression.Convert(MemberOf(target), typeof(T)), target).Compile();
    });

    public override string ToString() => $"{_member.DeclaringType?.Name}.{Name}";

    private MemberExpression MemberOf(Expression target) =>
        Expression.MakeMemberAccess(Expression.Convert(target, _member.DeclaringType!), _member);

    internal static string NameOf(string member) =>
        JsonNamingPolicy.CamelCase.ConvertName(
            member.StartsWith("m_", StringComparison.Ordinal) ? member[2..] : member.TrimStart('_'));
}
