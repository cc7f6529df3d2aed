using static VkoUI.UIGestureRecognizer;

namespace VkoUI;

/// <summary>Listens for one kind of gesture on its own element, with the settings of its document.</summary>
public abstract class UIRecognizerBase(Gesture gesture) : Component
{
    public RectTransform rectTransform => Object.Rect;

    /// <summary>Replaces the listener before it.</summary>
    public void AddEventListener(GestureCallback callback) => Configure(AddGesture(gesture, callback, Object));

    public void RemoveEventListener() => RemoveGesture(Object, gesture);

    protected abstract void Configure(UIGestureData data);

    protected override void OnDestroy() => RemoveEventListener();
}
