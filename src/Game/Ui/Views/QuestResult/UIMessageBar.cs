/*
 * Queues texts and shows them one at a time from a single loop, then takes the bar out and reports
 * that it has finished. OnSet fills the queue, In starts the loop, and ShowAsync carries one text
 * from entrance to exit. The message type picks the clips, the sound and whether a tap counts. The
 * tap handler talks to the loop only through _isTapped.
 */
using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>A band across the screen that shows short texts one after the other, and then goes by itself.</summary>
public sealed partial class UIMessageBar : UIClassBase
{
    private const double HoldSeconds = 1.5, NORMAL_MESSAGE_WAIT_TIME = 0.2;

    /// <summary>All but Normal slide in with a sound, and a tap goes on to the next.</summary>
    public enum MessageType { Normal, Proficiency, Bond }

    [Field] private readonly TextLabel _message;
    [Field] private readonly XIUIFrame _effect;
    [Field] private readonly XIUIButtonExtends _touchArea;

    private readonly Queue<string> _messageQueue = [];
    private bool _isTelling, _isTapped;

    public bool IsMessageQueueEmpty => _messageQueue.Count == 0;

    public override void OnSet()
    {
        foreach (var message in entity.messageList) _messageQueue.Enqueue(message);
    }

    public override void In()
    {
        base.In();
        // Starts no second loop while one runs; texts that OnSet has added meanwhile are taken by
        // the running one.
        if (!_isTelling) TellAsync(Object.Lifetime).Forget("The message bar");
    }

    protected override void OnFirstSet() =>
        _touchArea.OnClick = () => _isTapped = entity.messageType != MessageType.Normal;

    private async Task TellAsync(CancellationToken life)
    {
        _isTelling = true;
        while (_messageQueue.TryDequeue(out var message)) await ShowAsync(message, life);
        // Cleared before Out and onFinished, so that a callback which brings the bar in again can
        // start a new loop.
        _isTelling = false;
        Out();
        entity.onFinished?.Invoke();
    }

    private async Task ShowAsync(string message, CancellationToken life)
    {
        var type = entity.messageType;
        (_message.Text, _isTapped) = (message, false);
        _effect.Set(type);
        var sound = type == MessageType.Normal
            ? null
            : Play(type == MessageType.Bond ? SEList.RESULT_BONDS_LEVELUP : SEList.JINGLE_RESULT02);
        await XIUIQuestResultStep.PlayClip(_message.Object, type == MessageType.Normal ? "FadeIn" : "SlideIn", life);
        var held = Object.Clock.Time + HoldSeconds;
        // A tap during the entrance clip is remembered, and then ends the hold at once.
        await Wait.Until(() => _isTapped || Object.Clock.Time >= held, life);
        if (_isTapped) sound?.Dispose();
        // The current text has already left the queue, so an empty queue means it is the last. Of
        // two Bond texts, the first leaves with SlideOut and the second with FadeOut.
        var slidesOn = type != MessageType.Normal && !IsMessageQueueEmpty;
        await XIUIQuestResultStep.PlayClip(_message.Object, slidesOn ? "SlideOut" : "FadeOut", life);
        if (type == MessageType.Normal && !IsMessageQueueEmpty) await Wait.Seconds(NORMAL_MESSAGE_WAIT_TIME, life);
    }

    public partial class Entity
    {
        public List<string> messageList = [];
        public MessageType messageType;
        public Action? onFinished;
    }
}
