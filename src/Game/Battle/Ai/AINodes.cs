namespace Tarnel.Battle;

// The nodes with which a unit's first tree follows its AI and reports back.

public abstract class AIDecorator : OwnerDecorator<AIController>;

public class AIStateDecorator : AIDecorator
{
    [Field] public AIController.State State { get; set; }

    protected override bool Holds(AIController ai) => ai.CurrentState == State;
}

public class AIStepDecorator : AIDecorator
{
    [Field] public AIController.Step Step { get; set; }

    protected override bool Holds(AIController ai) => ai.CurrentStep == Step;
}

// Trees may name a condition that they use as a value so.
public sealed class AIControllerStateConditionCalculator : AIStateDecorator;
public sealed class AIControllerStepConditionCalculator : AIStepDecorator;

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
