namespace VkoUI;

/// <summary>
/// Asks a player to become a friend, or says that he has been asked or is one. It is on its button's object.
/// </summary>
public sealed partial class XIUIFriendRequestButton : XIUICustomBase
{
    [Field] private readonly TextLabel _label;

    private UIButton Button => field ??= Object.GetOrAdd<UIButton>();

    public void UpdateRequestState(UIConstant.FriendRequestState state)
    {
        _label.SetTerm($"Friend.State.{state}");
        Button.IsEnabled = state == UIConstant.FriendRequestState.NONE;
    }

    protected override void OnFirstSet() => Button.onClick += () => entity.onClick?.Invoke();

    public partial class Entity
    {
        public Action? onClick;
    }
}
