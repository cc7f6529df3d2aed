/*
 * Shows a chat line whose row grows with its text, and can slide it in from below. The first set
 * stores the row's own height and the container's place; later sets and the slide are reckoned
 * from these, so a reused cell doesn't add up old sizes.
 */
namespace VkoUI;

/// <summary>A line of a chat that is as high as its words need.</summary>
public sealed partial class XIUISampleChat : XIUICustomBase
{
    private const float PADDING = 10;
    private const float MIN_HEIGHT = 32;
    private const string SELF = "SELF ";
    private const string MEMBER = "MEMBER ";

    [Part] private readonly XIUIText text;
    [Field] private readonly RectTransform _container;

    private Vector2 _containerPosition;
    private float _height;

    public override void OnSet()
    {
        // The text is set before its preferred height is read. Up to 32 adds nothing; a needed
        // height of 50 adds 50 - 32 + 20 = 38 to the first height.
        text.Text = (entity.isSelf ? SELF : MEMBER) + entity.text;
        var needed = text.textObject!.preferredHeight;
        var more = needed > MIN_HEIGHT ? needed - MIN_HEIGHT + 2 * PADDING : 0;
        rectTransform.Size = rectTransform.Size with { Y = _height + more };
    }

    public void Hide() => _container.Object.ActiveSelf = false;

    /// <summary>
    /// Undoes Hide, then starts one row height and 20 more below the stored place: 80 below for a
    /// row of 60.
    /// </summary>
    public void ShowNewMessage()
    {
        _container.Object.ActiveSelf = true;
        var below = _containerPosition - new Vector2(0, _height + 20);
        World.Tweens.Run(_container, below, _containerPosition, 0.25f, static (rect, at) => rect.AnchoredPosition = at)
            .With(Ease.QuadOut);
    }

    /// <summary>
    /// Must run before OnSet changes the size, or the grown height would count as the base.
    /// </summary>
    protected override void OnFirstSet() =>
        (_containerPosition, _height) = (_container.AnchoredPosition, rectTransform.Size.Y);

    public partial class Entity
    {
        public bool isSelf;
    }
}

public sealed class XIUISampleChatVirtualScrollView
    : XIUIDynamicSizeVirtualScrollView<XIUISampleChat.Entity, XIUISampleChat>;
