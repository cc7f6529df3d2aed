namespace Tarnel;

/// <summary>What the screens of the village tell each other besides jumps.</summary>
public sealed record OutGameMessage(OutGameMessage.MessageType MsgType)
{
    public enum MessageType { CLOSE_GLOBAL_MENU }
}
