namespace Tarnel;

/// <summary>Who is still in a room, as after a battle, goes back into it.</summary>
public sealed class MultiRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink _multiSortieState = null!, _multiTopState = null!;
    [Inject] private readonly MultiInfo _multi = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        if (Roomnet.InRoom) _multi.roomEntryMode = MultiRoomEntryMode.Join;
        Follow(Roomnet.InRoom ? _multiSortieState : _multiTopState);
        return Task.CompletedTask;
    }
}
