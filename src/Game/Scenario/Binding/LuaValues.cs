using System.Globalization;
using Lua;

namespace Tarnel;

/// <summary>
/// Values between scripts and the game. Vectors are tables with x, y and z, colours with r, g, b and a; a member of an
/// enumeration is its number or its name.
/// </summary>
internal static class LuaValues
{
    public static LuaValue From(object? value) => value switch
    {
        null => LuaValue.Nil,
        bool flag => flag,
        string text => text,
        LuaFunction function => function,
        LuaObject known => new LuaValue(known),
        int or long or float or double or Enum => Convert.ToDouble(value, CultureInfo.InvariantCulture),
        Vector3 vector => new LuaTable { ["x"] = vector.X, ["y"] = vector.Y, ["z"] = vector.Z },
        Action action => new LuaFunction((call, _) =>
            new(call.Return(From(LuaEnvironment.Running.Serve(call.State, () => action.DynamicInvoke()))))),
        Task task => From(Routines.Await(task)),
        System.Collections.IList list => ToTable(list),
        _ => new LuaValue(new LuaObject(LuaClass.Of(value.GetType()), value)),
    };

    public static bool TryRead(LuaValue value, Type type, out object? read)
    {
        read = value.Type switch
        {
            LuaValueType.Nil when type == typeof(string) => "",
            LuaValueType.Boolean when type == typeof(bool) => value.ToBoolean(),
            LuaValueType.Number => ReadNumber(value.Read<double>(), type),
            LuaValueType.String => ReadText(value.Read<string>(), type),
            LuaValueType.Function when type == typeof(Action) =>
                LuaEnvironment.Running.ToAction(value.Read<LuaFunction>()),
            LuaValueType.Table => ReadTable(value.Read<LuaTable>(), type),
            LuaValueType.UserData when value.TryRead(out LuaObject held) && type.IsInstanceOfType(held.Target) =>
                held.Target,
            _ => null,
        };
        return read is not null;
    }

    private static LuaTable ToTable(System.Collections.IList list)
    {
        var table = new LuaTable();
        for (var i = 0; i < list.Count; i++) table[i + 1] = From(list[i]);
        return table;
    }

    private static object? ReadNumber(double number, Type type) =>
        !float.IsFinite((float)number) ? null
        : type.IsEnum ? Enum.ToObject(type, (long)number)
        : type == typeof(float) ? (float)number
        : type == typeof(int) ? (int)number
        : type == typeof(long) ? (object)(long)number
        : null;

    private static object? ReadText(string text, Type type) =>
        type == typeof(string) ? text : type.IsEnum && Enum.TryParse(type, text, out var member) ? member : null;

    private static object? ReadTable(LuaTable table, Type type)
    {
        if (type == typeof(Vector2)) return new Vector2(Part("x"), Part("y"));
        if (type == typeof(Vector3)) return new Vector3(Part("x"), Part("y"), Part("z"));
        if (type == typeof(Color)) return new Color(Part("r"), Part("g"), Part("b"), Part("a", 1));
        if (type.GetElementType() is not { } element) return null;
        var items = Array.CreateInstance(element, table.ArrayLength);
        for (var i = 0; i < items.Length; i++)
        {
            if (!TryRead(table[i + 1], element, out var item)) return null;
            items.SetValue(item, i);
        }
        return items;

        float Part(string name, float missing = 0) =>
            table[name].TryRead(out double part) && float.IsFinite((float)part) ? (float)part : missing;
    }
}
