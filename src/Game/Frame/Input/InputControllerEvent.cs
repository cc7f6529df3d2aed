namespace Tarnel;

/// <summary>INPUT_REMOVE asks the controller to forget all touches; INPUT_RESET says that it has.</summary>
public sealed record InputControllerEvent(InputControllerEvent.EventType eventType)
{
    public enum EventType { NONE, INPUT_SETUP, INPUT_REMOVE, INPUT_RESET }
}
