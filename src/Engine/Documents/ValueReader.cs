using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Text.Json;

namespace Tarnel.Engine.Documents;

/// <summary>Turns the values of documents into typed ones and sets them on fields marked with
/// <see cref="FieldAttribute"/>. A faulty value is an error with its place.</summary>
public sealed class ValueReader
{
    private readonly Dictionary<Type, Func<DataNode, object>> _readers = new()
    {
        [typeof(string)] = node => node.Kind == JsonValueKind.String ? node.Text : throw node.Error("a text is expected"),
        [typeof(bool)] = ReadSwitch,
        [typeof(int)] = ReadNumber<int>,
        [typeof(long)] = ReadNumber<long>,
        [typeof(float)] = ReadNumber<float>,
        [typeof(double)] = ReadNumber<double>,
        [typeof(Vector2)] = node => new Vector2(ReadNumbers(node, 2)),
        [typeof(Vector3)] = node => new Vector3(ReadNumbers(node, 3)),
        [typeof(Vector4)] = node => new Vector4(ReadNumbers(node, 4)),
        [typeof(Color)] = node => Color.TryParse(node.Text, out var color)
            ? color
            : throw node.Error($"\"{node.Text}\" is no colour; write \"#RRGGBB\" or \"#RRGGBBAA\""),
    };

    /// <summary>Adds a kind of value, such as a reference to something that only the caller can find.</summary>
    public ValueReader With<T>(Func<DataNode, T> read) where T : notnull
    {
        _readers[typeof(T)] = node => read(node);
        return this;
    }

    /// <summary>Sets on the target the marked fields that an object node names.</summary>
    /// <param name="skipped">A name that means something to the caller alone.</param>
    public void Fill(object target, DataNode node, string? skipped = null)
    {
        foreach (var (field, value) in FieldsOf(target.GetType(), node, skipped)) field.Set(target, Read(value, field.Type));
    }

    /// <summary>Fails as <see cref="Fill"/> would on an object of that type.</summary>
    public void Check(Type type, DataNode node, string? skipped = null)
    {
        foreach (var (field, value) in FieldsOf(type, node, skipped)) Read(value, field.Type);
    }

    public object? Read(DataNode node, Type type)
    {
        var inner = Nullable.GetUnderlyingType(type);
        if (node.Kind == JsonValueKind.Null)
            return inner is not null || !type.IsValueType ? null : throw node.Error("a value is expected");
        type = inner ?? type;
        if (_readers.TryGetValue(type, out var read)) return read(node);
        if (type.IsEnum) return ReadName(node, type);
        if (type.IsArray) return ReadArray(node, type.GetElementType()!);
        if (type.IsAssignableTo(typeof(IList))) return ReadList(node, type);
        return ReadObject(node, type);
    }

    private static IEnumerable<(MarkedField, DataNode)> FieldsOf(Type type, DataNode node, string? skipped)
    {
        if (node.Kind != JsonValueKind.Object) throw node.Error($"the fields of {type.Name} are expected in braces");
        var marked = MarkedField.Of(type);
        foreach (var (name, value) in node.Fields)
        {
            if (name == skipped) continue;
            if (!marked.TryGetValue(name, out var field))
                throw value.Error($"{type.Name} has no field \"{name}\"; it has: {string.Join(", ", marked.Keys.Order())}");
            yield return (field, value);
        }
    }

    private static object ReadSwitch(DataNode node) => node.Kind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw node.Error("true or false is expected"),
    };

    private static object ReadNumber<T>(DataNode node) where T : struct, ISpanParsable<T>
    {
        if (node.Kind != JsonValueKind.Number) throw node.Error("a number is expected");
        return T.TryParse(node.Text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw node.Error($"{node.Text} is no value of the type {typeof(T).Name}");
    }

    private static float[] ReadNumbers(DataNode node, int count) =>
        node.Items.Count == count
            ? [.. node.Items.Select(item => (float)ReadNumber<float>(item))]
            : throw node.Error($"{count} numbers in brackets are expected");

    private static object ReadName(DataNode node, Type type) =>
        // A name must be written as declared: numbers and lists of names, which parsing takes too, are mistakes here.
        Enum.IsDefined(type, node.Text)
            ? Enum.Parse(type, node.Text)
            : throw node.Error($"\"{node.Text}\" is no {type.Name}; those are: {string.Join(", ", Enum.GetNames(type))}");

    private Array ReadArray(DataNode node, Type itemType)
    {
        var items = ReadItems(node, itemType);
        var array = Array.CreateInstance(itemType, items.Count);
        items.CopyTo(array, 0);
        return array;
    }

    private IList ReadList(DataNode node, Type type)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var item in ReadItems(node, type.GetGenericArguments()[0])) list.Add(item);
        return list;
    }

    private IList ReadItems(DataNode node, Type itemType) =>
        node.Kind == JsonValueKind.Array
            ? node.Items.Select(item => Read(item, itemType)).ToArray()
            : throw node.Error("a list in brackets is expected");

    private object ReadObject(DataNode node, Type type)
    {
        if (type.IsAbstract || type.GetConstructor([]) is null)
            throw node.Error($"a document can't hold a value of the type {type.Name}");
        var made = Activator.CreateInstance(type)!;
        Fill(made, node);
        return made;
    }
}
