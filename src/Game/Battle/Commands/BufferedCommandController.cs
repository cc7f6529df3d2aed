namespace Tarnel.Battle;

/// <summary>Keeps a command that came a moment too early until the character can take it.</summary>
public sealed class BufferedCommandController : Component, IUpdate
{
    private TargetState? _rule;
    private float _elapsedTime;

    [Field] public List<TargetState> TargetStates { get; private set; } = [];
    public StateCommand? BufferedCommand { get; set; }

    public bool HasCommand() => BufferedCommand is not null;
    public bool HasSwitchSpecialCommand() => BufferedCommand is { State: UnitState.Special, BoolValue: true };
    [Spare] public bool IsTargetState(UnitState state) => Find(state) is not null;
    public void Clear() => BufferedCommand = null;

    /// <summary>A command that can't be kept also takes the place of the one that was.</summary>
    public bool TryRegister(StateCommand command, UnitState unitState)
    {
        if (Find(command.State) is { } rule && (rule.CanContinuously || unitState != command.State)) Register(command);
        else Clear();
        return HasCommand();
    }

    public void Register(StateCommand command) =>
        (BufferedCommand, _rule, _elapsedTime) = (command, Find(command.State), 0);

    public bool TryPopCommand([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out StateCommand? command)
    {
        (command, BufferedCommand) = (BufferedCommand, null);
        return command is not null;
    }

    public void Update()
    {
        if (BufferedCommand is null || _rule is { IsUnlimited: true }) return;
        if (_elapsedTime < _rule?.Duration) _elapsedTime += BattleClocks.BattleDeltaTime * Object.Clock.Rate;
        else Clear();
    }

    private TargetState? Find(UnitState state)
    {
        foreach (var rule in TargetStates)
        {
            if (rule.State == state) return rule;
        }
        return null;
    }

    /// <param name="CanContinuously">It is also kept while the character is in that very state.</param>
    public sealed record TargetState(
        UnitState State, float Duration = 0, bool IsUnlimited = false, bool CanContinuously = false);
}
