using System.Reflection;

namespace Tarnel.Engine.Documents;

/// <summary>Finds the classes that documents call by name.</summary>
/// <typeparam name="T">What all of them derive from.</typeparam>
public sealed class TypeIndex<T>(params Assembly[] assemblies)
{
    private readonly Lazy<ILookup<string, Type>> _types = new(() => assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)))
        .ToLookup(type => type.Name));

    public Type Find(DataNode name)
    {
        Type[] found = [.. _types.Value[name.Text]];
        return found switch
        {
            [var type] => type,
            [] => throw name.Error($"there is no {typeof(T).Name} \"{name.Text}\""
                + NearMiss.Hint(name.Text, _types.Value.Select(types => types.Key))),
            _ => throw name.Error(
                $"\"{name.Text}\" names several types: {string.Join(", ", found.Select(type => type.FullName))}"),
        };
    }
}
