using System.Collections.Concurrent;
using System.Reflection;

namespace Tarnel;

/// <summary>Makes the calls that other machines ask for.</summary>
internal static class RoomCalls
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, Dictionary<string, MethodInfo>> OfTypes = [];

    public static void Run(RoomView view, string method, object?[] arguments, int caller)
    {
        foreach (var part in view.Object.Components.ToArray())
        {
            if (!OfTypes.GetOrAdd(part.GetType(), Find).TryGetValue(method, out var called)) continue;
            var outer = view.CallerActorNumber;
            view.CallerActorNumber = caller;
            view.World.Guard(part, $"The call {called.Name}", () =>
                called.Invoke(part, BindingFlags.DoNotWrapExceptions, null, Fitted(called, arguments), null));
            view.CallerActorNumber = outer;
            return;
        }
    }

    private static Dictionary<string, MethodInfo> Find(Type type) =>
        type.GetMethods(Any).Where(method => method.IsDefined(typeof(RoomCallAttribute))).ToDictionary(m => m.Name);

    /// <summary>Enumerations travel as numbers.</summary>
    private static object?[] Fitted(MethodInfo method, object?[] arguments)
    {
        var parameters = method.GetParameters();
        if (parameters.Length != arguments.Length) throw new FormatException("It has other parameters");
        return [.. arguments.Zip(parameters, (argument, parameter) =>
            parameter.ParameterType.IsEnum && argument is int number
                ? Enum.ToObject(parameter.ParameterType, number)
                : argument)];
    }
}
