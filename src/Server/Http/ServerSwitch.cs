namespace Tarnel.Server.Http;

/// <summary>Set on one thread, read by all that serve requests.</summary>
public sealed class ServerSwitch
{
    private volatile ServerCondition _condition;

    /// <summary>For connections that last.</summary>
    public event Action? Stopped;

    public ServerCondition Condition
    {
        get => _condition;
        set
        {
            _condition = value;
            if (value == ServerCondition.Stopped) Stopped?.Invoke();
        }
    }

    public PlayerStart NewPlayers { get; set; }
    public int? NextRoomNumber { get; set; }
}
