/*
 * Turns the method names in clips into reflection calls on the components of a player's object.
 * Call runs an event's method on the components that have a match, and CallEnd runs the methods
 * marked with ClipEndAttribute. Both go through the private Call, which reports an exception to
 * the world and returns, so that one failing method doesn't keep the next from running. Lookups
 * are kept: an event's methods and arguments in its ClipCall, the marked methods in Ends.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Clips;

/// <summary>Finds and calls the methods that clips name, on all components of the player's object.</summary>
internal static class ClipMethods
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Filled by EndsOf once per component type. A method with two marks has two entries, and a
    /// null Clip stands for a mark that names no clip.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, (string? Clip, MethodInfo Method)[]> Ends = [];
    private static readonly ValueReader Values = new();

    public static bool Exists(SceneObject on, ClipCall call) =>
        on.Components.Any(component => Find(component.GetType(), call) is not null);

    public static IEnumerable<string> NamesOn(SceneObject on) =>
        on.Components.SelectMany(component => MethodsOf(component.GetType()))
            .Where(method => !method.IsSpecialName).Select(method => method.Name);

    public static void Call(ClipPlayer player, ClipCall call)
    {
        var components = player.Object.Components;
        // What a call adds isn't called.
        for (int i = 0, count = components.Count; i < Math.Min(count, components.Count); i++)
        {
            // A type without a match is kept as null, so it isn't searched again.
            var method = call.Methods.GetOrAdd(components[i].GetType(), Find, call);
            if (method is not null) Call(components[i], method, call);
        }
    }

    /// <summary>Calls the methods marked for the end of a clip that the clip doesn't call itself.</summary>
    public static void CallEnd(ClipPlayer player, string name, Clip? clip)
    {
        foreach (var component in player.Object.Components.ToArray())
        {
            foreach (var (wanted, method) in EndsOf(component.GetType()))
            {
                // A mark without a name fits whichever clip ends.
                if (wanted is not null && wanted != name) continue;
                if (clip is null || !Array.Exists(clip.Calls, call => call.Method == method.Name))
                {
                    Call(component, method, null);
                }
            }
        }
    }

    private static void Call(Component component, MethodInfo method, ClipCall? call)
    {
        try
        {
            // The argument is read once per method, by the type of its parameter; later calls pass
            // the same array and value again.
            var values = call?.Argument is { } argument ? call.Values.GetOrAdd(method, ReadArgument, argument) : null;
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, values, null);
        }
        catch (Exception e)
        {
            component.World.Report(component, $"{method.Name}, called by a clip,", e);
        }
    }

    private static object?[] ReadArgument(MethodInfo method, DataNode argument) =>
        [Values.Read(argument, method.GetParameters()[0].ParameterType)];

    /// <summary>
    /// The number of parameters must fit too: one if the event has an argument, else none. Among
    /// several matches the most derived type's wins, by the order of MethodsOf.
    /// </summary>
    private static MethodInfo? Find(Type type, ClipCall call) => MethodsOf(type).FirstOrDefault(method =>
        method.Name == call.Method && method.GetParameters().Length == (call.Argument is null ? 0 : 1));

    private static (string?, MethodInfo)[] EndsOf(Type type) => Ends.GetOrAdd(type, static type =>
    [
        .. from method in MethodsOf(type)
           from mark in method.GetCustomAttributes<ClipEndAttribute>()
           select (mark.Clip, method),
    ]);

    private static IEnumerable<MethodInfo> MethodsOf(Type type)
    {
        // Reflection doesn't return a base type's private methods for a derived type, so each
        // level is asked for its own. Component itself is left out.
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
        {
            foreach (var method in level.GetMethods(Declared)) yield return method;
        }
    }
}
