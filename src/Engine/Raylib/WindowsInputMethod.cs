using System.Runtime.InteropServices;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// The input method of the open window on Windows. What it uses it keeps to itself, also the keys of a fight: so the window
/// only has it while a text field has the keyboard. All calls belong on the window's thread.
/// </summary>
internal sealed unsafe class WindowsInputMethod
{
    private readonly nint _own = OperatingSystem.IsWindows() ? ImmAssociateContext((nint)Lib.GetWindowHandle(), 0) : 0;
    private SceneObject? _field;

    public void Follow(SceneObject? field)
    {
        if (_field == field || !OperatingSystem.IsWindows()) return;
        const uint Composition = 0x15, Cancel = 4;
        // What is being written must not go on in the next field.
        if (_field is not null) _ = ImmNotifyIME(_own, Composition, Cancel, 0);
        _ = ImmAssociateContext((nint)Lib.GetWindowHandle(), field is null ? 0 : _own);
        _field = field;
    }

    [DllImport("imm32.dll")]
    private static extern nint ImmAssociateContext(nint window, nint method);

    [DllImport("imm32.dll")]
    private static extern int ImmNotifyIME(nint method, uint action, uint index, uint value);
}
