namespace VkoUI;

/// <summary>One entry of a menu, with a badge and, where there is one, a message under it.</summary>
public sealed partial class XIUIBlacksmithTopMenu : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUIText message, badgeText;

    [Field] private readonly SceneObject _messageContainer;

    public override void OnSet() => _messageContainer.ActiveSelf = !string.IsNullOrEmpty(entity.message);
}
