namespace VkoUI;

/// <summary>Swallows the touches on what is below, and reports a clean tap. It may hold the picture still.</summary>
public sealed partial class XIUITouchCover : XIUICustomBase, IPointerDown, IPointerUp, IPointerExit, IDrag, IBackKeyTarget
{
    [Field] private readonly RawImage? _snapshot;
    [Field] private float _fadeSeconds = 0.15f;
    private RenderTarget? _picture;
    private Tween _fade;
    private bool _isClean;

    [Field] public bool useSnapShot { get; set; }

    public bool IsShow { get; private set; }

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    public override void In()
    {
        IsShow = true;
        SetTouchCover(true);
        Group.Alpha = 0;
        DropSnapshot();
        if (useSnapShot && _snapshot is not null)
        {
            _picture = World.Cameras.Capture();
            (_snapshot.Texture, _snapshot.Enabled) = (_picture.Texture, true);
        }
        FadeTo(1);
    }

    public void Out() => FadeTo(0).Then(() =>
    {
        IsShow = false;
        SetTouchCover(false);
        DropSnapshot();
        entity.onOutCallback?.Invoke();
    });

    public void SetTouchCover(bool isBlock) => Group.BlocksTouches = isBlock;

    public bool TakesDrag(PointerEvent e) => UIGestureData.IsSwipe(e, Object.Rect);

    public void OnPointerDown(PointerEvent e) => _isClean = true;
    public void OnDrag(PointerEvent e) => _isClean = false;
    public void OnPointerExit(PointerEvent e) => _isClean = false;

    public void OnPointerUp(PointerEvent e)
    {
        if (_isClean && !e.IsCancelled) entity.onClick?.Invoke();
    }

    bool IBackKeyTarget.TryPress()
    {
        if (!IsShow || entity.onClick is not { } press) return false;
        press();
        return true;
    }

    protected override void OnCreate() => _snapshot?.Enabled = _picture is not null;

    protected override void OnDestroy() => _picture?.Dispose();

    private Tween FadeTo(float alpha)
    {
        _fade.End();
        return _fade = World.Tweens.Run(Group, Group.Alpha, alpha, _fadeSeconds, static (group, a) => group.Alpha = a);
    }

    private void DropSnapshot()
    {
        if (_snapshot is not null) (_snapshot.Texture, _snapshot.Enabled) = (null, false);
        _picture?.Dispose();
        _picture = null;
    }

    public partial class Entity
    {
        public Action? onClick;
        public Action? onOutCallback;
    }
}
