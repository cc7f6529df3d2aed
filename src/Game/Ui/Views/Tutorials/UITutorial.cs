using static VkoUI.XIUITutorialData;

namespace VkoUI;

/// <summary>
/// What a tutorial lays over a screen: four panels that leave one place free, frames and a pointer that follow their
/// controls, and a message on the far side.
/// </summary>
public sealed partial class UITutorial : UIClassBase, ILateUpdate
{
    private const float Air = 10, PointerRoom = 130, FadeSpeed = 6;

    /// <summary>How far the message stands from the middle: as a rule, and where it has to make way.</summary>
    private const float MessageOffset = 330, MostMessageOffset = 440;

    /// <summary>Where a hint's upper edge and middle stand: beside the counters, over what a fight announces.</summary>
    private const float HintTop = 8, HintMiddle = -120;

    [Part] public readonly XIUITutorialMessage messageContainer;
    [Field] private readonly CanvasGroup _guard;
    [Field] private readonly RectTransform touchDisableTop, touchDisableBottom, touchDisableLeft, touchDisableRight;
    [Field] private readonly RectTransform _pointer;
    [Field] private readonly XIUIFrame pointerType;
    [Field] private readonly List<RectTransform> focusList = [];

    private bool _isDark;

    public override void OnSet()
    {
        messageContainer.Out();
        Release();
    }

    /// <summary>Shows the entity's focus. Touches reach only its free place, or all where it is only a hint.</summary>
    public void SetFocus()
    {
        (_guard.BlocksTouches, _isDark) = (!entity.isHint, !entity.isTransparentFocus && !entity.isHint);
        // A hint stands through a fight, in which the pointer would cover other buttons.
        var needsPointer = entity.focusData.pointerArea is not null && !entity.isHint;
        pointerType.Set(needsPointer ? entity.focusData.pointerType : PointerType.None);
        Place();
    }

    /// <summary>No focus, and no touch gets through.</summary>
    public void ResetFocus()
    {
        Clear();
        _guard.BlocksTouches = true;
    }

    /// <summary>No focus, and the screen below is free.</summary>
    public void Release()
    {
        Clear();
        _guard.BlocksTouches = false;
    }

    /// <param name="name">Its window is called so meanwhile, for drives to wait for in any language.</param>
    public void SetMessage(string name = "messageContainer")
    {
        var data = entity.messageData;
        messageContainer.windowRect.Object.Name = name;
        messageContainer.Set(new()
        {
            thumb = data.talkerThumbnailPath, name = data.talker, message = data.messageText,
            onTouchScreen = data.useTouchScreen ? data.onTouchScreen : null, onFinished = data.onFinished,
        });
        messageContainer.windowRect.Object.Get<ClipPlayer>()?.Play(entity.isHint ? "OpenHint" : "Open");
        Place();
        SoundManager.Instance.PlaySystemSe(nameof(UISoundPlayer.SEList.SYS_TUTORIAL_NOTICE));
    }

    public void ResetMessage() => messageContainer.Out();

    void ILateUpdate.LateUpdate()
    {
        _guard.Alpha = Math.Clamp(_guard.Alpha + (_isDark ? FadeSpeed : -FadeSpeed) * World.FrameTime, 0, 1);
        if (messageContainer.touchPanel.Object.IsActive && World.Input.Actions.WasPressed("Advance"))
            messageContainer.OnTouchScreen();
        Place();
    }

    private void Clear()
    {
        (entity.focusData, _isDark) = (new(), false);
        pointerType.Set(PointerType.None);
        Place();
    }

    /// <summary>Controls move, and the window is resized.</summary>
    private void Place()
    {
        var data = entity.focusData;
        var whole = Object.Rect.LocalRect;
        var (min, max) = CornersOf(data.touchEnableArea) ?? default;
        Lay(touchDisableTop, new(whole.Min.X, max.Y), whole.Max);
        Lay(touchDisableBottom, whole.Min, new(whole.Max.X, min.Y));
        Lay(touchDisableLeft, new(whole.Min.X, min.Y), new(min.X, max.Y));
        Lay(touchDisableRight, new(max.X, min.Y), new(whole.Max.X, max.Y));
        for (var i = 0; i < focusList.Count; i++) PlaceFrame(focusList[i], data.focusList.ElementAtOrDefault(i)?.area);

        var (low, high) = CornersOf(data.pointerArea) ?? (min, max);
        var (middle, pointsUp) = ((low + high) / 2, high.Y + PointerRoom > whole.Max.Y);
        _pointer.AnchoredPosition = new(middle.X, pointsUp ? low.Y - Air : high.Y + Air);
        _pointer.LocalScale = new(1, pointsUp ? -1 : 1, 1);
        var isAbove = data.touchEnableArea is not null && (min.Y + max.Y) / 2 < -PointerRoom;
        var window = messageContainer.windowRect;
        window.AnchoredPosition = entity.messageData.data.posRect is { } place
            ? Object.Rect.FromPicture(place.Position.AsVector2())
            : entity.isHint ? PlaceOfHint(whole.Max.Y, window.LocalRect.Size / 2)
            : new(0, isAbove ? MessageOffset : -Math.Clamp(RoomBelow(min.Y), MessageOffset, MostMessageOffset));
    }

    /// <summary>At the top, or below what it would hide there.</summary>
    private Vector2 PlaceOfHint(float top, Vector2 half)
    {
        var place = new Vector2(HintMiddle, top - HintTop - half.Y);
        while (FindHidden(place - half, place + half) is var (min, _)) place.Y = min.Y - HintTop - half.Y;
        return place;
    }

    private (Vector2 Min, Vector2 Max)? FindHidden(Vector2 low, Vector2 high)
    {
        foreach (var part in entity.partsToSee)
        {
            if (part.Object is { IsDestroyed: false, IsActive: true } && CornersOf(part) is var (min, max)
                && min.X < high.X && max.X > low.X && min.Y < high.Y && max.Y > low.Y)
            {
                return (min, max);
            }
        }
        return null;
    }

    private float RoomBelow(float edge) => 2 * Air + messageContainer.windowRect.LocalRect.Size.Y / 2 - edge;

    private void PlaceFrame(RectTransform frame, RectTransform? area)
    {
        var corners = CornersOf(area);
        frame.Object.ActiveSelf = corners is not null;
        if (corners is var (min, max)) Lay(frame, min - new Vector2(Air), max + new Vector2(Air));
    }

    private (Vector2 Min, Vector2 Max)? CornersOf(RectTransform? area)
    {
        if (area?.Object is not { IsDestroyed: false }) return null;
        var (min, max) = (Corner(area, area.LocalRect.Min), Corner(area, area.LocalRect.Max));
        // A price hangs out of its button, and the name out of a round one.
        var below = area.Object.Get<XIUIQuestStartButton>()?.price ?? (area.Object.Get<UIButton>() is null
            ? null
            : area.Object.Children.FirstOrDefault(part => part.Get<TextLabel>() is not null)?.Rect);
        return below is { Object.IsActive: true }
            ? (Vector2.Min(min, Corner(below, below.LocalRect.Min)), Vector2.Max(max, Corner(below, below.LocalRect.Max)))
            : (min, max);
    }

    private Vector2 Corner(RectTransform area, Vector2 local) =>
        Object.Rect.FromPicture(area.ToWorld(new Vector3(local, 0)).AsVector2());

    private static void Lay(RectTransform part, Vector2 min, Vector2 max) =>
        (part.AnchoredPosition, part.SizeDelta) = ((min + max) / 2, Vector2.Max(Vector2.Zero, max - min));

    public sealed class MessageData
    {
        /// <summary>Where it stands; without a place, on the side that the focus leaves free.</summary>
        public XIUITutorialData.MessageData data = new();

        public string talker = "", messageText = "", talkerThumbnailPath = "";

        /// <summary>Whether it waits for a tap.</summary>
        public bool useTouchScreen;

        public Action? onTouchScreen, onFinished;
    }

    public sealed partial class Entity
    {
        public FocusData focusData = new();
        public MessageData messageData = new();

        /// <summary>Frames without the dark around them.</summary>
        public bool isTransparentFocus;

        /// <summary>The player may do anything meanwhile.</summary>
        public bool isHint;

        /// <summary>What a hint makes way for.</summary>
        public List<RectTransform> partsToSee = [];
    }
}
