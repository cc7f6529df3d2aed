namespace VkoUI;

/// <summary>One message, as high as it needs: the player's own on the right, those of others on the left.</summary>
public sealed partial class XIUIChatMessageCell : XIUICustomBase
{
    public const float CELL_MIN_HEIGHT = 136, STAMP_HEIGHT = 200;
    public const float TEXT_ONE_LINE = 32, MESSAGE_MIN_HEIGHT = 73;
    public const float MESSAGE_POS_X = 154, THUMBNAIL_POS_X = 73;

    private const float SlideSeconds = 1 / 6f;

    /// <summary>What a balloon is wider than its words.</summary>
    private const float BalloonPadding = 64;

    [Part] public readonly XIUICharacterThumbnail character;
    [Part] public readonly XIUIText message;
    [Part] public readonly XIUILoadAssetImage stamp;

    [Field] private readonly CanvasGroup _container;
    [Field] private readonly RectTransform _thumbs, _messageBlock, _balloon, _stampBlock;
    [Field] private readonly RectTransform _tail;
    [Field] private readonly ChatTextSizeFitter _selfNameFitter, _memberNameFitter;
    [Field] private readonly XIUIText _selfName, _selfPostTime, _memberName, _memberPostTime;
    [Field] private readonly SceneObject _hostIcon;

    private Vector2 _containerPosition;

    public override void OnSet()
    {
        ChangeLayout();
        SetUserInfo();
        var isStamp = !string.IsNullOrEmpty(entity.stamp);
        _messageBlock.Object.ActiveSelf = !isStamp;
        _stampBlock.Object.ActiveSelf = isStamp;
        ChangeSize(isStamp);
    }

    /// <summary>Lets it come up from below.</summary>
    public void ShowNewMessage()
    {
        Rise(0);
        this.Stopped().Run(this, 0f, 1f, SlideSeconds, static (cell, share) => cell.Rise(share)).With(Ease.QuadOut);
    }

    protected override void OnFirstSet() => _containerPosition = _container.Object.Rect.AnchoredPosition;

    private void Rise(float share)
    {
        _container.Alpha = share;
        _container.Object.Rect.AnchoredPosition =
            _containerPosition - new Vector2(0, (1 - share) * (rectTransform.Size.Y + 20));
    }

    private void ChangeLayout()
    {
        var side = entity.isSelf ? Vector2.One : Vector2.UnitY;
        var sign = entity.isSelf ? -1 : 1;
        _thumbs.AnchorMin = _thumbs.AnchorMax = side;
        _thumbs.SetAnchoredPositionX(sign * THUMBNAIL_POS_X);
        _stampBlock.AnchorMin = _stampBlock.AnchorMax = _stampBlock.Pivot = side;
        _stampBlock.SetAnchoredPositionX(sign * MESSAGE_POS_X);
        _messageBlock.SetAnchoredPositionX(entity.isSelf ? 0 : MESSAGE_POS_X);
        _balloon.AnchorMin = _balloon.AnchorMax = _balloon.Pivot = side;
        _tail.AnchorMin = _tail.AnchorMax = side;
        _tail.LocalScale = new Vector3(sign, 1, 1);
    }

    private void SetUserInfo()
    {
        var (name, time, fitter) = entity.isSelf
            ? (_selfName, _selfPostTime, _selfNameFitter)
            : (_memberName, _memberPostTime, _memberNameFitter);
        name.Set(entity.userName);
        time.Set(entity.sendTime);
        (_selfNameFitter.Object.ActiveSelf, _memberNameFitter.Object.ActiveSelf) = (entity.isSelf, !entity.isSelf);
        _hostIcon.ActiveSelf = entity.isHost;
        fitter.SetSize();
    }

    private void ChangeSize(bool isStamp)
    {
        var height = STAMP_HEIGHT - MESSAGE_MIN_HEIGHT + CELL_MIN_HEIGHT;
        if (!isStamp)
        {
            var (label, room) = (message.Label!, _messageBlock.Size.X - BalloonPadding);
            var more = Math.Max(0, label.PreferredHeight(room) - TEXT_ONE_LINE);
            _balloon.Size = new(Math.Min(label.PreferredWidth, room) + BalloonPadding, MESSAGE_MIN_HEIGHT + more);
            height = CELL_MIN_HEIGHT + more;
        }
        rectTransform.Size = rectTransform.Size with { Y = height };
    }

    public partial class Entity
    {
        public bool isHost, isSelf, isFixedPhrase;

        /// <summary>How long ago it was sent, in words.</summary>
        public string? sendTime;

        public string? userName;

        /// <summary>When it was sent, by the clock of the rooms.</summary>
        public int sendTimeInt;

        public long masterMultiPhraseId;
    }
}
