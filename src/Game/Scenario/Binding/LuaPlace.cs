using Lua.Runtime;

namespace Tarnel;

/// <summary>A line of a script's file.</summary>
public readonly record struct LuaPlace(string File, int Line)
{
    public override string ToString() => $"{File}:{Line}";

    /// <summary>The innermost line of a story: one of the foundation only where no story has called it.</summary>
    /// <param name="isBrokenOff">A loop is, just before its first instruction.</param>
    internal static LuaPlace? Of(Traceback? calls, bool isBrokenOff = false)
    {
        // Not from the library's text of it: making that throws for a loop that was broken off.
        var frames = calls is null ? [] : calls.StackFrames;
        LuaPlace? innermost = null;
        for (var i = frames.Length - 1; i >= 0; i--)
        {
            if ((i > 0 ? frames[i - 1].Function : calls!.RootFunc) is not LuaClosure { Proto: var code }) continue;
            var at = frames[i].CallerInstructionIndex + (isBrokenOff && i == frames.Length - 1 ? 1 : 0);
            var line = code.LineInfo[Math.Clamp(at, 0, code.LineInfo.Length - 1)];
            var place = new LuaPlace(code.ChunkName.TrimStart('@'), line);
            if (!place.File.Contains(LuaGlobalAssetsProvider.Folder)) return place;
            innermost ??= place;
        }
        return innermost;
    }
}
