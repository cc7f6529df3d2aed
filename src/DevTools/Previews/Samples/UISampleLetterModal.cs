/*
 * Shows a letter with a gift in a modal, and previews that view twice: with its document and from
 * its class alone. The shared abstract preview builds the record and the operations, so the two
 * controllers differ only in view type and About text. A press on receiveButton runs Receive,
 * which changes the record and calls Set; OnSet then locks the button from isReceived.
 */
namespace VkoUI;

/// <summary>A whole view in small: its parts, a field of its own in the record, and what is special about it.</summary>
public partial class UISampleLetterModal : UIClassBase
{
    [Part] private readonly XIUIText title, message;
    [Part<int>] private readonly XIUIText daysLeft;
    [Part] private readonly XIUIVisible isNew;
    [Part] private readonly XIUISampleParts gift;
    [Part] private readonly RarityStarController rarity;
    [Part] private readonly XIUIGage friendship;
    [Part] private readonly XIUIButton closeButton, receiveButton;

    /// <summary>
    /// The lock follows the record at every set, so a record that comes with isReceived true opens
    /// with the button locked already.
    /// </summary>
    public override void OnSet() => receiveButton.isLock = entity.isReceived;

    public partial class Entity
    {
        public bool isReceived;
    }
}

/// <summary>The same view without a document.</summary>
public sealed class UISamplePlainLetterModal : UISampleLetterModal;

public abstract class SampleLetterPreview<TView> : SamplePreview<TView, UISampleLetterModal.Entity>
    where TView : UISampleLetterModal
{
    /// <summary>
    /// receiveButton is private to the view, so the last check takes the last entry of GetButtons;
    /// a button that came after it there would be tested in its place.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Press the gift", "click gift/button"),
        CheckLogged("gift.button.onClick"),
        Step("Receive it", "click receiveButton", "gone window/isNew"),
        Check("It can't be received twice", () => view.GetButtons()[^1].isLock),
    ];

    protected override UISampleLetterModal.Entity CreateEntity() => new()
    {
        title = "A letter from Suvi",
        message = "The river is high tonight, and the ferry stays at the landing. Light the lamp by the willows "
            + "for me, will you? I found this in my nets and thought of you.",
        daysLeft = 12,
        isNew = true,
        gift = { thumb = "Icon/gem", label = "River glass × 30" },
        rarity = 4,
        friendship = { value = 7, max = 10 },
        receiveButton = { onClick = Receive },
    };

    /// <summary>
    /// The record is changed before Set, because the view takes the new flags from it: isReceived
    /// locks the button and isNew hides the mark.
    /// </summary>
    private void Receive()
    {
        (entity.isReceived, entity.isNew) = (true, false);
        Set();
    }
}

public sealed class UISampleLetterModalTestController : SampleLetterPreview<UISampleLetterModal>
{
    protected override string About => "A view with its document.";
}

public sealed class UISamplePlainLetterModalTestController : SampleLetterPreview<UISamplePlainLetterModal>
{
    protected override string About => "The same view from its class alone: the plain layout.";
}
