using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>One message at a time, in the colours of its kind.</summary>
public sealed partial class XIUIBattleCockpitMessageBar : XIUICustomBase, ILateUpdate
{
    private const float MIN_LINE_HEIGHT = 32, Air = 10;

    [Part] public readonly XIUIText message;
    [Field] private readonly List<BattleMessageBarColorData> _colorDataTable = [];
    [Field] private readonly Image _bg, _line1, _line2;
    [Field] private readonly float _padding = 10;
    private bool _isPlayingInAnimation;
    private float? _ownPlace;

    /// <summary>Seconds for which its owner lets a message stay.</summary>
    [Field] public float waitTime { get; set; } = 3;

    /// <summary>A window over the cockpit: while that is seen, the bar stands below it.</summary>
    public RectTransform? windowAbove { get; set; }

    public override void OnSet()
    {
        UpdateColor();
        var label = message.Label!;
        var height = label.PreferredHeight(label.Object.Rect.Size.X);
        if (height > MIN_LINE_HEIGHT) rectTransform.Size = rectTransform.Size with { Y = height + 2 * _padding };
    }

    public void UpdateColor()
    {
        if (_colorDataTable.FindLast(row => row.messageType == entity.messageType) is not { } colors) return;
        (_bg.Color, _line1.Color, _line2.Color) = (colors.bgColor, colors.lineColor, colors.lineColor);
    }

    public override void In()
    {
        _isPlayingInAnimation = true;
        this.PlayClip("In");
    }

    public void Out()
    {
        if (!_isPlayingInAnimation) return;
        _isPlayingInAnimation = false;
        this.PlayClip("Out");
    }

    void ILateUpdate.LateUpdate()
    {
        var (place, whole) = (rectTransform.AnchoredPosition, Object.Parent!.Rect);
        var top = _ownPlace ??= place.Y;
        if (windowAbove?.Object is { IsDestroyed: false, IsActive: true })
        {
            var edge = windowAbove.ToWorld(new Vector3(windowAbove.LocalRect.Min, 0)).AsVector2();
            top = MathF.Min(top, whole.FromPicture(edge).Y - whole.LocalRect.Max.Y - Air);
        }
        if (place.Y != top) rectTransform.AnchoredPosition = place with { Y = top };
    }

    [ClipEnd("Out")]
    public void OnCompletedOutAnimation() => entity.onCompleteOutAnimation?.Invoke();

    public partial class Entity
    {
        public MessageType messageType = MessageType.INFORMATION;
        public Action? onCompleteOutAnimation;
    }
}

public sealed record BattleMessageBarColorData(MessageType messageType, Color bgColor, Color lineColor);
