using System.Collections.Concurrent;
using System.Reflection;

namespace Tarnel;

/// <summary>Makes the calls that other machines ask for.</summary>
internal static class RoomCalls
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, Dictionary<string, Called>> OfTypes = [];

    public static bool OnlyShows(RoomView view, string method) =>
        Find(view, method) is { Method.OnlyShows: true };

    public static void Run(RoomView view, string method, object?[] arguments, int caller)
    {
        if (Find(view, method) is not var (part, (called, _))) return;
        var outer = view.CallerActorNumber;
        view.CallerActorNumber = caller;
        view.World.Guard(part, $"The call {called.Name}", () =>
            called.Invoke(part, BindingFlags.DoNotWrapExceptions, null, Fitted(called, arguments), null));
        view.CallerActorNumber = outer;
    }

    private static (Component Part, Called Method)? Find(RoomView view, string method)
    {
        foreach (var part in view.Object.Components)
        {
            if (OfTypes.GetOrAdd(part.GetType(), CallsOf).TryGetValue(method, out var called)) return (part, called);
        }
        return null;
    }

    private static Dictionary<string, Called> CallsOf(Type type) => (
        from method in type.GetMethods(Any)
        let call = method.GetCustomAttribute<RoomCallAttribute>()
        where call is not null
        select new Called(method, call.OnlyShows)).ToDictionary(called => called.Method.Name);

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

    private sealed record Called(MethodInfo Method, bool OnlyShows);
}
