namespace VkoUI;

/// <summary>What the cells of episodes and of chapters share: they slide in, are pressed, and may be locked.</summary>
public abstract class QuestListCell : XIUICustomBase, IScalingScrollCell
{
    private const float SlideDistance = 50, SlideSeconds = 0.4f, FadeSeconds = 0.2f;

    [Field] protected readonly RectTransform _container = null!;
    [Field] private readonly UIButton _touchArea = null!;
    [Field] private readonly SceneObject _disable = null!;

    private Tween _slide;

    /// <summary>Of its record in the list.</summary>
    public int index { get; set; }
    public bool isLocked { get; private set; }
    public Action<QuestListCell>? onClickCell { get; set; }
    public Action<QuestListCell>? onLongTapCell { get; set; }

    /// <summary>It is let go after a long tap, or taken along by a drag.</summary>
    public Action? onUpCell { get; set; }

    /// <summary>Whether a tap on it, once it is in focus, is told.</summary>
    public virtual bool CanConfirm => !isLocked;

    /// <summary>Whether a tap brings it into focus.</summary>
    public virtual bool CanFocus => true;

    protected ClipPlayer Clips => Object.GetOrAdd<ClipPlayer>();
    private CanvasGroup Group => field ??= _container.Object.GetOrAdd<CanvasGroup>();

    public virtual void SetScale(float scale) { }
    public void SetSelect(bool isSelected) => _touchArea.IsSelected = isSelected;
    public virtual void SetEnable(bool isEnabled) => _disable.ActiveSelf = isLocked = !isEnabled;

    public void OnPressed()
    {
        UISoundPlayer.Play(isLocked ? UISoundPlayer.SEList.SYS_TAP_ERROR : UISoundPlayer.SEList.SYS_TAP_DECISION);
        if (!isLocked) Clips.Play("Press");
    }

    /// <summary>Also ends a slide.</summary>
    public void SetAlpha(float alpha)
    {
        _slide.End();
        (Group.Alpha, _container.AnchoredPosition) = (alpha, Vector2.Zero);
    }

    /// <param name="place">Each waits two frames longer than the one above it.</param>
    public void SlideIn(int place)
    {
        SetAlpha(0);
        _slide = World.Tweens.Run(this, 0f, SlideSeconds, SlideSeconds, static (cell, time) => cell.ShowSlide(time))
            .With(Ease.Linear).After(place / 30f);
    }

    protected override void OnFirstSet()
    {
        _touchArea.onClick += () => onClickCell?.Invoke(this);
        _touchArea.onLongTap += () => onLongTapCell?.Invoke(this);
        _touchArea.onLongTapEnd += () => onUpCell?.Invoke();
    }

    /// <summary>It may come back for another record, when the others have long arrived.</summary>
    protected override void OnDisable() => SetAlpha(1);

    private void ShowSlide(float time)
    {
        Group.Alpha = Math.Min(1, time / FadeSeconds);
        _container.AnchoredPosition = Vector2.UnitY * SlideDistance * MathF.Pow(1 - time / SlideSeconds, 4);
    }
}
