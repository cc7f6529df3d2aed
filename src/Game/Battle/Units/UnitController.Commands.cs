namespace Tarnel.Battle;

public abstract partial class UnitController
{
    public CommandQueue Commands { get; } = new();

    /// <summary>Told of each further blow of a chain, for the other players.</summary>
    public Action<StateCommand>? OnChain { get; set; }

    public virtual void UpdateStateCommands()
    {
        if (Commands.Forced.TryDequeue(out var forced))
        {
            DefaultLogger.Log($"[EnterForceAction] f:{World.Frame} {forced.GetStateLog()}");
            (Commands.IsForced, Commands.Current) = (true, forced);
        }
        else if (!Commands.IsForced)
        {
            Commands.Current = this.GetTopPriorityCommand();
        }
    }

    /// <summary>Whether the current command may begin in the present state.</summary>
    public virtual bool CanExecuteStateCommand() => false;
}
