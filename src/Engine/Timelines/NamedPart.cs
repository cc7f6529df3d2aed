namespace Tarnel.Engine.Timelines;

/// <summary>What a player means by a name: the object that a track acts on, or one that a clip asks for.</summary>
public sealed class NamedPart
{
    [Field] public string Name { get; set; } = "";

    /// <summary>A scene object, a component, or anything else that code puts here.</summary>
    public object? Value { get; set; }

    // As documents write it and copies of a player keep it.
    [Field]
    private SceneObject? Part
    {
        get => Value as SceneObject ?? (Value as Component)?.Object;
        set => Value = value;
    }

    /// <summary>It as that type, or a component of that type on its object; nothing once that is destroyed.</summary>
    internal static T? As<T>(object? value) where T : class
    {
        if (value is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true }) return null;
        if (value is T found) return found;
        var part = value as SceneObject ?? (value as Component)?.Object;
        return part as T ?? part?.Get<T>();
    }

    internal static object? Find(List<NamedPart> parts, string name)
    {
        foreach (var part in parts)
        {
            if (part.Name == name) return part.Value;
        }
        return null;
    }

    internal static void Set(List<NamedPart> parts, string name, object? value)
    {
        var part = parts.Find(p => p.Name == name);
        if (part is null) parts.Add(new NamedPart { Name = name, Value = value });
        else part.Value = value;
    }
}
