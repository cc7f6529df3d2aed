namespace Tarnel;

/// <summary>Where jumps to the characters arrive.</summary>
public sealed class CharacterState : VkoStateBehaviour
{
    [Field] private readonly StateLink characterCollectionState = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        Follow(characterCollectionState);
        return Task.CompletedTask;
    }
}
