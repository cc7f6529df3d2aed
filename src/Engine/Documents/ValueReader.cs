using System.Collections;
using System.Collections.Immutable;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Documents;

/// <summary>Turns the values of documents into typed ones and sets them on fields marked with
/// <see cref="FieldAttribute"/>. A faulty value is an error with its place.</summary>
public class ValueReader
{
    private static readonly Dictionary<Type, Func<DataNode, object>> PlainReaders = new()
    {
        [typeof(string)] = node =>
            node.IsLoose || node.Kind == JsonValueKind.String ? node.Text : throw node.Error("a text is expected"),
        [typeof(bool)] = ReadSwitch,
        [typeof(int)] = ReadNumber<int>,
        [typeof(uint)] = ReadNumber<uint>,
        [typeof(long)] = ReadNumber<long>,
        [typeof(byte)] = ReadNumber<byte>,
        [typeof(float)] = ReadNumber<float>,
        [typeof(double)] = ReadNumber<double>,
        [typeof(Vector2)] = node => new Vector2(ReadNumbers(node, 2)),
        [typeof(Vector3)] = node => new Vector3(ReadNumbers(node, 3)),
        [typeof(Vector4)] = node => new Vector4(ReadNumbers(node, 4)),
        [typeof(Quaternion)] = ReadRotation,
        [typeof(KeyCurve)] = ReadCurve,
        [typeof(LayerMask)] = node => LayerMask.Read(node),
        [typeof(Rect)] = node =>
            ReadNumbers(node, 4) is [var x, var y, var width, var height] ? new Rect(x, y, width, height) : default,
        [typeof(Color)] = node => Color.TryParse(node.Text, out var color)
            ? color
            : throw node.Error($"\"{node.Text}\" is no colour; write \"#RRGGBB\" or \"#RRGGBBAA\""),
    };

    private readonly Dictionary<Type, Func<DataNode, object>> _readers = new(PlainReaders);
    private readonly HashSet<Type> _demanded = [];

    /// <summary>Adds a kind of value, such as a reference to something that only the caller can find.</summary>
    public ValueReader With<T>(Func<DataNode, T> read) where T : notnull
    {
        _readers[typeof(T)] = node => read(node);
        return this;
    }

    /// <summary>
    /// From now on it is an error to leave out a field of this type, or a record that has one, unless it is declared to
    /// be null at times.
    /// </summary>
    public ValueReader Demand<T>()
    {
        _demanded.Add(typeof(T));
        return this;
    }

    /// <summary>Sets on the target the marked fields that an object node names.</summary>
    /// <param name="skipped">A name that means something to the caller alone.</param>
    public void Fill(object target, DataNode node, string? skipped = null)
    {
        foreach (var (field, value) in FieldsOf(target.GetType(), node, skipped)) SetField(target, field, value);
    }

    /// <summary>Fails as <see cref="Fill"/> would on an object of that type.</summary>
    public void Check(Type type, DataNode node, string? skipped = null)
    {
        foreach (var (field, value) in FieldsOf(type, node, skipped)) Read(value, field.Type);
    }

    /// <summary>A value that the field itself refuses is an error of the document too.</summary>
    public void SetField(object target, MarkedField field, DataNode node)
    {
        var value = Read(node, field.Type);
        try
        {
            field.Set(target, value);
        }
        catch (ArgumentException e)
        {
            throw node.Error($"{field.Name}: {e.Message}");
        }
    }

    public T Read<T>(DataNode node) => (T)Read(node, typeof(T))!;

    /// <summary>Reads the fields of an object, also of a type that is otherwise referred to by address.</summary>
    internal T ReadRecord<T>(DataNode node) where T : class => (T)ReadRecord(node, typeof(T));

    public object? Read(DataNode node, Type type)
    {
        var inner = Nullable.GetUnderlyingType(type);
        if (node.Kind == JsonValueKind.Null)
            return inner is not null || !type.IsValueType ? null : throw node.Error("a value is expected");
        type = inner ?? type;
        if (_readers.TryGetValue(type, out var read)) return read(node);
        if (TryReadReference(node, type, out var found)) return found;
        if (type.IsEnum) return ReadName(node, type);
        if (type.IsArray) return ReadArray(node, type.GetElementType()!);
        if (type.IsAssignableTo(typeof(IList))) return ReadList(node, type);
        // A type that reads itself.
        if (type.GetConstructor([typeof(DataNode)]) is { } reading)
            return reading.Invoke(BindingFlags.DoNotWrapExceptions, null, [node], null);
        return ReadRecord(node, type);
    }

    /// <summary>Reads a value of a type that stands for something outside the value itself.</summary>
    protected virtual bool TryReadReference(DataNode node, Type type, out object? found)
    {
        found = null;
        return false;
    }

    private IEnumerable<(MarkedField, DataNode)> FieldsOf(Type type, DataNode node, string? skipped)
    {
        if (!node.IsLoose && node.Kind != JsonValueKind.Object)
            throw node.Error($"the fields of {type.Name} are expected in braces");
        foreach (var (name, value) in node.Fields)
        {
            if (name == skipped) continue;
            yield return (MarkedField.Find(type, name) ?? throw NoField(type, name, value), value);
        }
        if (_demanded.Count > 0 && MissingIn(type, node, []).FirstOrDefault() is { } missing)
            throw node.Error($"{type.Name} needs \"{missing.Name}\"");
    }

    private IEnumerable<MarkedField> MissingIn(Type type, DataNode? node, ImmutableStack<Type> around) =>
        MarkedField.Of(type).Where(field => node?.Find(field.Name) is null
            && (_demanded.Contains(field.Type) || HoldsDemanded(field.Type, around.Push(type))) && field.IsRequired);

    /// <param name="around">The types that hold this one. A record may contain others of its own type.</param>
    private bool HoldsDemanded(Type type, ImmutableStack<Type> around) =>
        type.IsClass && !type.IsArray && !around.Contains(type) && MissingIn(type, null, around).Any();

    internal static DocumentException NoField(
        Type type, string name, DataNode node, params IEnumerable<string> others) =>
        node.Error($"{type.Name} has no field \"{name}\""
            + NearMiss.Hint(name, MarkedField.Of(type).Select(field => field.Name).Concat(others)));

    private static object ReadSwitch(DataNode node) => node switch
    {
        { Kind: JsonValueKind.True } or { IsLoose: true, Text: "true" } => true,
        { Kind: JsonValueKind.False } or { IsLoose: true, Text: "false" } => false,
        _ => throw node.Error("true or false is expected"),
    };

    private static object ReadNumber<T>(DataNode node) where T : struct, ISpanParsable<T>
    {
        if (!node.IsLoose && node.Kind != JsonValueKind.Number) throw node.Error("a number is expected");
        if (T.TryParse(node.Text, CultureInfo.InvariantCulture, out var number)) return number;
        throw node.Error(double.TryParse(node.Text, CultureInfo.InvariantCulture, out _)
            ? $"{node.Text} is no value of the type {typeof(T).Name}"
            : $"\"{node.Text}\" is no number");
    }

    /// <summary>In text, one number stands for all parts.</summary>
    private static float[] ReadNumbers(DataNode node, int count)
    {
        if (!node.IsLoose)
        {
            return node.Items.Count == count
                ? [.. node.Items.Select(item => (float)ReadNumber<float>(item))]
                : throw node.Error($"{count} numbers in brackets are expected");
        }
        var parts = node.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != 1 && parts.Length != count)
            throw node.Error($"{count} numbers with spaces between them are expected, not \"{node.Text}\"");
        var numbers =
            Array.ConvertAll(parts, part => (float)ReadNumber<float>(DataNode.Of(part, node.File, node.Line)));
        return numbers.Length == count ? numbers : [.. Enumerable.Repeat(numbers[0], count)];
    }

    /// <summary>Degrees about x, y and z; one number in text turns about z, as pictures do.</summary>
    private static object ReadRotation(DataNode node)
    {
        if (node.IsLoose && !node.Text.Contains(' '))
            return Angles.ToRotation(new Vector3(0, 0, (float)ReadNumber<float>(node)));
        return Angles.ToRotation(new Vector3(ReadNumbers(node, 3)));
    }

    /// <summary>
    /// "0: 0, 0.4: 1.2, 1: 1 0 0": a time, a value and, unless it is level there, the slopes before and after.
    /// </summary>
    private static KeyCurve ReadCurve(DataNode node)
    {
        CurveKey[] keys = [.. node.Split().Select(ReadKey)];
        return keys.Length > 0
            ? new KeyCurve(keys)
            : throw node.Error("a curve is a text with keys, such as \"0: 0, 1: 1\"");

        static CurveKey ReadKey(DataNode key) => key.Text.Split([':', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(word => (float)ReadNumber<float>(DataNode.Of(word, key.File, key.Line))).ToArray() switch
        {
            [var time, var value] => new CurveKey(time, value),
            [var time, var value, var before, var after] => new CurveKey(time, value, before, after),
            _ => throw key.Error($"\"{key.Text}\" is no key; write a time and a value, such as \"0.3: 1\""),
        };
    }

    private static object ReadName(DataNode node, Type type) =>
        // A name must be written as declared: numbers and lists of names, which parsing takes too, are mistakes here.
        Enum.IsDefined(type, node.Text)
            ? Enum.Parse(type, node.Text)
            : throw node.Error($"\"{node.Text}\" is no {type.Name}{NearMiss.Hint(node.Text, Enum.GetNames(type))}");

    private Array ReadArray(DataNode node, Type itemType)
    {
        var items = ReadItems(node, itemType);
        var array = Array.CreateInstance(itemType, items.Length);
        items.CopyTo(array, 0);
        return array;
    }

    private IList ReadList(DataNode node, Type type)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var item in ReadItems(node, type.GetGenericArguments()[0])) list.Add(item);
        return list;
    }

    private object?[] ReadItems(DataNode node, Type itemType)
    {
        if (!node.IsLoose && node.Kind != JsonValueKind.Array) throw node.Error("a list in brackets is expected");
        var items = node.IsLoose && node.Items.Count == 0 ? node.Split().SelectMany(item => item.Spread()) : node.Items;
        return [.. items.Select(item => Read(item, itemType))];
    }

    private object ReadRecord(DataNode node, Type type)
    {
        var constructors = type.GetConstructors();
        if (type.IsAbstract || (constructors.Length == 0 && !type.IsValueType))
            throw node.Error($"a document can't hold a value of the type {type.Name}");
        if (constructors is [var constructor] && constructor.GetParameters() is [_, ..] parameters)
            return ReadByConstructor(node, constructor, parameters);
        var made = Activator.CreateInstance(type)!;
        Fill(made, node);
        return made;
    }

    /// <summary>
    /// A record has a field for each parameter of its constructor; one with a default may be left out.
    /// </summary>
    private object ReadByConstructor(DataNode node, ConstructorInfo constructor, ParameterInfo[] parameters)
    {
        var type = constructor.DeclaringType!;
        var names = Array.ConvertAll(parameters, parameter => MarkedField.NameOf(parameter.Name!));
        foreach (var (name, value) in node.Fields)
        {
            if (!names.Contains(name))
                throw value.Error($"{type.Name} has no field \"{name}\"{NearMiss.Hint(name, names)}");
        }
        return constructor.Invoke([.. parameters.Select(parameter => ReadParameter(node, type, parameter))]);
    }

    private object? ReadParameter(DataNode node, Type type, ParameterInfo parameter)
    {
        var name = MarkedField.NameOf(parameter.Name!);
        if (node.Find(name) is { } value) return Read(value, parameter.ParameterType);
        return parameter.HasDefaultValue ? parameter.DefaultValue : throw node.Error($"{type.Name} needs \"{name}\"");
    }
}
