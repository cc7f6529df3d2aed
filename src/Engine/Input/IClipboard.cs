namespace Tarnel.Engine.Input;

/// <summary>What the player copied, shared with other programs where there is a window.</summary>
public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>A clipboard of this program alone.</summary>
public sealed class PrivateClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
