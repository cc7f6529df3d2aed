namespace Tarnel;

/// <summary>Gets each pointer's record from the controller once a frame, from when it is booted.</summary>
public abstract class PointerInputClient : Component
{
    private InputController? _controller;

    /// <summary>Its name in the log.</summary>
    public string Key { get; private set; } = "Unknown";

    public abstract void Input(TarnelInput input);

    /// <summary>Connects it; touches that are under way end for all clients.</summary>
    public void BootInput()
    {
        InputController.Setup();
        _controller?.Disconnect(Input);
        _controller = InputController.Instance;
        DefaultLogger.Log($"[INPUT] ADD:{Key} /{Enabled}/");
        _controller?.ClearInput();
        _controller?.Connect(Input);
        InputController.ResetInputSystem();
    }

    public void ResetInput() => Disconnect("RES");

    protected override void OnCreate() => Key = Object.Parent?.Name ?? Key;

    protected override void OnDestroy() => Disconnect("DEL");

    private void Disconnect(string why)
    {
        if (_controller is null) return;
        DefaultLogger.Log($"[INPUT] {why}:{Key}");
        _controller.Disconnect(Input);
        _controller = null;
    }
}
