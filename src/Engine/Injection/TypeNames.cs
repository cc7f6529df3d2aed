/*
 * Writes types for messages, calling itself for array elements and generic arguments.
 */
namespace Tarnel.Engine.Injection;

internal static class TypeNames
{
    /// <summary>The name as it stands in code: "Loader&lt;Item&gt;", "Character.Factory".</summary>
    public static string Readable(this Type type)
    {
        if (type.IsArray) return type.GetElementType()!.Readable() + "[]";
        var name = type.Name;
        var tick = name.IndexOf('`');
        if (tick >= 0) name = $"{name[..tick]}<{string.Join(", ", type.GetGenericArguments().Select(Readable))}>";
        // A generic parameter has a declaring type too and so counts as nested; kept out here, T
        // stays T.
        return type.IsNested && !type.IsGenericParameter ? type.DeclaringType!.Name.Split('`')[0] + "." + name : name;
    }
}
