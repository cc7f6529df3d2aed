namespace Tarnel.Battle;

// The nodes with which a unit's first tree follows its AI and reports back.

public abstract class AIDecorator : TreeDecorator
{
    protected AIController? AiController => field ??= Object.GetAbove<AIController>();
}

public sealed class AIStateDecorator : AIDecorator
{
    [Field] public AIController.State State { get; set; }

    protected override bool OnConditionCheck() => AiController?.CurrentState == State;
}

public sealed class AIStepDecorator : AIDecorator
{
    [Field] public AIController.Step Step { get; set; }

    protected override bool OnConditionCheck() => AiController?.CurrentStep == Step;
}

public sealed class AIControllerStateConditionCalculator : UnitConditionCalculator
{
    [Field] public AIController.State State { get; set; }

    protected override bool Holds(UnitController unit) => unit.AIController?.CurrentState == State;
}

public sealed class AIControllerStepConditionCalculator : UnitConditionCalculator
{
    [Field] public AIController.Step Step { get; set; }

    protected override bool Holds(UnitController unit) => unit.AIController?.CurrentStep == Step;
}

public sealed class AiChangeModeAction : InstantAction
{
    [Field] public AIMode.Mode TargetMode { get; set; }

    protected override void OnStart() => AiController?.QueueNextMode(TargetMode);
}

public sealed class AiChangeStateAction : InstantAction
{
    [Field] public AIController.State State { get; set; }

    protected override void OnStart() => AiController?.ChangeState(State);
}

public sealed class AiChangeStepAction : InstantAction
{
    [Field] public AIController.Step Step { get; set; }

    protected override void OnStart() => AiController?.ChangeStep(Step);
}
