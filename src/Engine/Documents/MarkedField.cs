using System.Collections.Concurrent;
using System.Reflection;

namespace Tarnel.Engine.Documents;

/// <summary>A field or property that documents may set.</summary>
internal sealed class MarkedField
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Dictionary<string, MarkedField>> Known = new();

    private readonly MemberInfo _member;

    private MarkedField(MemberInfo member) => _member = member;

    public Type Type => _member is FieldInfo plain ? plain.FieldType : ((PropertyInfo)_member).PropertyType;

    /// <summary>The marked fields of a type by name, private and inherited ones included.</summary>
    public static IReadOnlyDictionary<string, MarkedField> Of(Type type) => Known.GetOrAdd(type, static type =>
    {
        var fields = new Dictionary<string, MarkedField>();
        for (var level = type; level is not null; level = level.BaseType)
        {
            foreach (var member in level.GetMembers(Declared))
            {
                if (member.IsDefined(typeof(FieldAttribute))) fields.TryAdd(member.Name, new MarkedField(member));
            }
        }
        return fields;
    });

    public void Set(object target, object? value)
    {
        if (_member is FieldInfo field) field.SetValue(target, value);
        else ((PropertyInfo)_member).SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }
}
