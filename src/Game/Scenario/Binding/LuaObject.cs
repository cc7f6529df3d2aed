using Lua;

namespace Tarnel;

/// <summary>
/// Something of the game in a script's hands. Without a class, such as a routine, it can only be passed on.
/// </summary>
internal sealed class LuaObject(LuaClass? kind, object? target) : ILuaUserData
{
    private static readonly LuaTable Shared = new()
    {
        // All scripts share it, so none may get hold of it.
        ["__metatable"] = false,
        ["__index"] = Hook(static (self, given) => self.Kind.Get(self.Target, given.GetArgument<string>(1))),
        ["__newindex"] = Hook(static (self, given) =>
        {
            self.Kind.Set(self.Target, given.GetArgument<string>(1), given.Arguments[2]);
            return null;
        }),
        // A library has no state: constructing one gives the library itself.
        ["__call"] = Hook(static (self, _) => self),
    };

    public object? Target => target;

    LuaTable? ILuaUserData.Metatable { get => Shared; set { } }

    private LuaClass Kind => kind ?? throw new ArgumentException("this can only be awaited or passed on");

    private static LuaFunction Hook(Func<LuaObject, LuaFunctionExecutionContext, object?> serve) => new((call, _) =>
    {
        var result = LuaEnvironment.Running.Serve(call.State, () => serve(call.GetArgument<LuaObject>(0), call));
        return new(call.Return(LuaValues.From(result)));
    });
}
