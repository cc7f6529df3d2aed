namespace Tarnel;

/// <summary>Where jumps to the characters arrive.</summary>
public sealed class CharacterState : VkoStateBehaviour
{
    [Field] private readonly StateLink? characterCollectionState = null;

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        Follow(characterCollectionState);
    }
}
