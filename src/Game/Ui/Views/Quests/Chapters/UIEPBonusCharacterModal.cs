/*
 * Declares the modal that lists bonus characters, the row for one character and the scroll view
 * that binds the two; the only logic is the row's mark for a character that is not available.
 */
namespace VkoUI;

/// <summary>The characters who find more of an event's points.</summary>
public sealed partial class UIEPBonusCharacterModal : UIModalBase
{
    [Part] public readonly XIUITextExtends eventName, notice;
    [Part] public readonly XIUIEPBonusCharacterThumbnailVirtualScrollView bonusCharacterList;
    [Part] public readonly XIUIButtonExtends closeButton;
}

public sealed partial class XIUIEPBonusCharacterThumbnail : XIUICustomBase
{
    [Part] public readonly XIUICharacterThumbnail characterThumb;
    [Part<int>] public readonly XIUITextExtends value;
    [Field] private readonly SceneObject _notOwned;

    /// <summary>
    /// availableCharacter is false unless it is set, so a row shows the mark by default.
    /// </summary>
    public override void OnSet() => _notOwned.ActiveSelf = !entity.availableCharacter;

    public partial class Entity
    {
        public bool availableCharacter;
    }
}

public sealed class XIUIEPBonusCharacterThumbnailVirtualScrollView
    : XIUIVirtualScrollView<XIUIEPBonusCharacterThumbnail.Entity, XIUIEPBonusCharacterThumbnail>;
