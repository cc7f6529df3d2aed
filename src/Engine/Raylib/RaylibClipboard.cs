/*
 * Passes text to and from the system's clipboard, with null read as empty.
 */
using Tarnel.Engine.Input;

namespace Tarnel.Engine.Raylib;

internal sealed class RaylibClipboard : IClipboard
{
    public string Text
    {
        get => Raylib_cs.Raylib.GetClipboardText_() ?? "";
        set => Raylib_cs.Raylib.SetClipboardText(value);
    }
}
