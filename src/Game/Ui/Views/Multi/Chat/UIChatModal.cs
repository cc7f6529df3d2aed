namespace VkoUI;

/// <summary>What has been said in a room, and the window for answering.</summary>
public sealed partial class UIChatModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIChatDynamicSizeVirtualScrollView chatMessages;
    [Part] public readonly XIUIStampWindow stampWindow;

    [Field] private readonly XIUIButtonExtends _stampWindowButton;
    [Field] private readonly SceneObject _emptyMessage;

    /// <summary>Who was reading the end of the log is led to what is new.</summary>
    public override void OnSet()
    {
        var count = chatMessages.dataCount;
        _emptyMessage.ActiveSelf = count == 0;
        if (chatMessages.HasNews) chatMessages.ShowNewMessage();
    }

    protected override void OnFirstSet()
    {
        chatMessages.SetFocus(chatMessages.dataCount - 1, isAnimated: false);
        _stampWindowButton.OnClick = stampWindow.Toggle;
    }

    public partial class Entity
    {
        /// <summary>For a message that is typed.</summary>
        public int characterLimitNumber = 35;

        [Spare] public Action<string>? onSendMessage;

        /// <summary>Called by the waiting room when a message has been added to <see cref="chatMessages"/>.</summary>
        public Action? onAddMessage;
    }
}

public sealed class XIUIChatDynamicSizeVirtualScrollView
    : XIUIDynamicSizeVirtualScrollView<XIUIChatMessageCell.Entity, XIUIChatMessageCell>
{
    /// <summary>Whether the last Set brought a message to one who was reading the end of the log.</summary>
    public bool HasNews { get; private set; }

    /// <summary>Whether anything of the newest message is in view, or about to be.</summary>
    private bool ShowsEnd => dataCount == 0 || IsAutoScrolling
        || listItems.Any(cell => cell.dataIndex == dataCount - 1 && Offset + cell.item.rectTransform.Size.Y > scrollRange.Y);

    public override void Set(XIUIChatMessageCell.Entity[]? data)
    {
        var followed = initialized && ShowsEnd;
        var newest = dataList.LastOrDefault();
        base.Set(data);
        HasNews = followed && !ReferenceEquals(data?.LastOrDefault(), newest);
    }

    public void ShowNewMessage()
    {
        var newest = dataCount - 1;
        SetFocus(newest, isAnimated: true);
        foreach (var cell in listItems)
        {
            if (cell.dataIndex == newest) cell.item.ShowNewMessage();
        }
    }
}
