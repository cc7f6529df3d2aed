using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>One message at a time, in the colours of its kind.</summary>
public sealed partial class XIUIBattleCockpitMessageBar : XIUICustomBase
{
    private const float MIN_LINE_HEIGHT = 32;

    [Part] public readonly XIUIText message;
    [Field] private readonly List<BattleMessageBarColorData> _colorDataTable = [];
    [Field] private readonly Image _bg, _line1, _line2;
    [Field] private readonly float _padding = 10;
    private bool _isPlayingInAnimation;

    /// <summary>Seconds for which its owner lets a message stay.</summary>
    [Field] public float waitTime { get; set; } = 3;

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

    [ClipEnd("Out")]
    public void OnCompletedOutAnimation() => entity.onCompleteOutAnimation?.Invoke();

    public partial class Entity
    {
        public MessageType messageType = MessageType.INFORMATION;
        public Action? onCompleteOutAnimation;
    }
}

public sealed record BattleMessageBarColorData(MessageType messageType, Color bgColor, Color lineColor);
