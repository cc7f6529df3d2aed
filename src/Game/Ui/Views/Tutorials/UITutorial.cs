using System.Numerics;

namespace VkoUI;

/// <summary>
/// What a tutorial lays over a screen: four panels that leave one control free, a frame and an arrow that follow it,
/// and a message on the far side.
/// </summary>
public sealed partial class UITutorial : UIClassBase, ILateUpdate
{
    private const float Air = 10, PointerRoom = 130, MessageOffset = 330;

    [Part] public readonly XIUIText message;
    [Part] public readonly XIUIButton touchPanel;
    [Field] private readonly CanvasGroup _guard;
    [Field] private readonly RectTransform _touchDisableTop, _touchDisableBottom, _touchDisableLeft, _touchDisableRight;
    [Field] private readonly RectTransform _focus, _pointer, _messageContainer;
    [Field] private readonly SceneObject _feedIcon;

    private RectTransform? _area;
    private bool _isDark;

    /// <summary>Where the message stands, in place of the side that the frame leaves free.</summary>
    public RectTransform? MessagePlace { get; set; }

    public override void OnSet()
    {
        base.OnSet();
        touchPanel.Set(new(() => entity.onRead?.Invoke()));
        Guard(false);
    }

    /// <summary>Shows nothing, and lets either no touch or every touch through.</summary>
    public void Guard(bool isShut)
    {
        (_area, _isDark, _guard.BlocksTouches) = (null, false, isShut);
        touchPanel.Object.ActiveSelf = _pointer.Object.ActiveSelf = false;
        ResetMessage();
        Place();
    }

    public void SetFocus(RectTransform? area, TutorialStepKind kind)
    {
        _area = area;
        _guard.BlocksTouches = _isDark = kind != TutorialStepKind.Hint;
        touchPanel.Object.ActiveSelf = _feedIcon.ActiveSelf = kind == TutorialStepKind.Read;
        _pointer.Object.ActiveSelf = area is not null && kind != TutorialStepKind.Read;
        Place();
    }

    /// <param name="name">Its window is called so meanwhile, for drives to wait for in any language.</param>
    public void SetMessage(string text, string name = "messageContainer")
    {
        _messageContainer.Object.Name = name;
        _messageContainer.Object.ActiveSelf = true;
        message.Set(text);
        SoundManager.Instance.PlaySystemSe(nameof(UISoundPlayer.SEList.SYS_TUTORIAL_NOTICE));
    }

    public void ResetMessage() => _messageContainer.Object.ActiveSelf = false;

    void ILateUpdate.LateUpdate()
    {
        const float FadeSpeed = 6;
        _guard.Alpha = Math.Clamp(_guard.Alpha + (_isDark ? FadeSpeed : -FadeSpeed) * World.FrameTime, 0, 1);
        if (touchPanel.Object.ActiveSelf && World.Input.Actions.WasPressed("Advance")) entity.onRead?.Invoke();
        Place();
    }

    private void Place()
    {
        var (whole, hasArea) = (Object.Rect.LocalRect, _area?.Object is { IsDestroyed: false });
        var (min, max) = hasArea ? (Corner(_area!.LocalRect.Min), Corner(_area.LocalRect.Max)) : (default, default);
        Lay(_touchDisableTop, new(whole.Min.X, max.Y), whole.Max);
        Lay(_touchDisableBottom, whole.Min, new(whole.Max.X, min.Y));
        Lay(_touchDisableLeft, new(whole.Min.X, min.Y), new(min.X, max.Y));
        Lay(_touchDisableRight, new(max.X, min.Y), new(whole.Max.X, max.Y));
        _focus.Object.ActiveSelf = hasArea;
        Lay(_focus, min - new Vector2(Air), max + new Vector2(Air));

        var (middle, pointsUp) = ((min + max) / 2, max.Y + PointerRoom > whole.Max.Y);
        _pointer.AnchoredPosition = new(middle.X, pointsUp ? min.Y - Air : max.Y + Air);
        _pointer.LocalScale = new(1, pointsUp ? -1 : 1, 1);
        var isAbove = !_isDark || (hasArea && middle.Y < -PointerRoom);
        _messageContainer.AnchoredPosition = MessagePlace is { } place
            ? Object.Rect.FromPicture(place.Position.AsVector2())
            : new(0, isAbove ? MessageOffset : -MessageOffset);
    }

    private Vector2 Corner(Vector2 local) => Object.Rect.FromPicture(_area!.ToWorld(new Vector3(local, 0)).AsVector2());

    private static void Lay(RectTransform part, Vector2 min, Vector2 max) =>
        (part.AnchoredPosition, part.SizeDelta) = ((min + max) / 2, Vector2.Max(Vector2.Zero, max - min));

    public sealed partial class Entity
    {
        /// <summary>The player has read a message that only waits for that.</summary>
        public Action? onRead;
    }
}
