namespace Tarnel.Server.Http;

/// <summary>Set on one thread, read by all that serve requests.</summary>
public sealed class ServerSwitch
{
    public volatile ServerCondition Condition;

    public PlayerStart NewPlayers { get; set; }
}
