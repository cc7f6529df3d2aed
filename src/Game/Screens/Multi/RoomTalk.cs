/*
 * Keeps the chat of the waiting room and builds the window from which stamps, phrases and typed
 * text are sent. CreateStampWindow has to run first, since it makes the chat entity that Open
 * shows and Hear fills. Incoming events reach Hear through OnChatMessage, while Say sends a
 * message or, with sending off, gives it straight to Hear. Hear then updates the list, the view
 * and the sender's seat.
 */
namespace Tarnel;

/// <summary>What the players say to each other while they wait.</summary>
public sealed class RoomTalk : StateModule
{
    /// <summary>A long talk loses its beginning.</summary>
    private const int MostMessages = 200;

    [Inject] private readonly MultiPhraseRepository _multiPhraseRepository = null!;
    [Inject] private readonly MultiStampRepository _multiStampRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly MultiChatSettingService _multiChatSettingService = null!;
    [Inject] private readonly RoomChat _roomChat = null!;
    [Inject] private readonly Masters _masters = null!;

    private readonly List<XIUIChatMessageCell.Entity> _messages = [];
    /// <summary>
    /// Null until CreateStampWindow has run; each further run replaces it and empties the talk.
    /// </summary>
    private UIChatModal.Entity _chatEntity = null!;

    private MultiWaitingRoom Room => (MultiWaitingRoom)parent;

    private UserFavoriteCharacter Favorite =>
        new(_userStatusRepository.GetUserStatus().userStatus.favoriteMasterCharacterId, _masters);

    public void Open(GraphTemplate window) => Room.OpenWith(window, _chatEntity);

    public XIUIStampWindow.Entity CreateStampWindow()
    {
        _messages.Clear();
        // Both priorities are loaded before the two sorted queries below, which ask for that
        // order.
        _multiChatSettingService.LoadMultiPhrasePriority();
        _multiChatSettingService.LoadMultiStampPriority();
        var window = new XIUIStampWindow.Entity
        {
            stamps = Array.ConvertAll(_multiStampRepository.FindOwnedStamps(needsPrioritySort: true), ToCell),
            fixedPhrases = [.. _multiPhraseRepository.FindActive(needsPrioritySort: true).Select(ToCell)],
        };
        _chatEntity = new()
        {
            stampWindow = window,
            onSendMessage = text => _roomChat.Send(_roomChat.CreateText(Favorite, text)),
        };
        return window;
    }

    private XIUIStampWindowStampCell.Entity ToCell(ModelMultiStamp stamp) => new()
    {
        stamp = stamp.ImagePath,
        stampId = stamp.MasterMultiStampId,
        onClick = () =>
        {
            // Counted before Say decides, so a stamp counts even when sending is switched off.
            Room.Multi.AddStampCount(stamp.MasterMultiStampId);
            Say(_roomChat.CreateStamp(Favorite, stamp.ImagePath), _multiChatSettingService.MultiStampEnabled);
        },
    };

    /// <summary>
    /// Select passes the position from 0, so the first phrase gets index 1.
    /// </summary>
    private XIUIStampWindowFixedPhraseCell.Entity ToCell(ModelMultiPhrase phrase, int place) => new()
    {
        index = place + 1,
        fixedPhrase = phrase.PhraseBody,
        masterMultiPhraseId = phrase.MasterMultiPhraseId,
        onClick = () => Say(
            _roomChat.CreatePhrase(Favorite, phrase.MasterMultiPhraseId), _multiChatSettingService.MultiPhraseEnabled),
    };

    /// <summary>Who has switched sending off talks to himself.</summary>
    private void Say(XIUIChatMessageCell.Entity message, bool isSent)
    {
        if (isSent) _roomChat.Send(message);
        else Hear(message, Roomnet.ActorNumber);
    }

    public void OnChatMessage(RoomEvent raised)
    {
        if (_roomChat.Read(raised) is { } message) Hear(message, raised.Sender);
    }

    private void Hear(XIUIChatMessageCell.Entity message, int sender)
    {
        // Testing for equality is enough, as messages are added only here and one at a time: at
        // 200 the oldest goes, 199 remain, and the new one makes 200 again.
        if (_messages.Count == MostMessages) _messages.RemoveAt(0);
        _messages.Add(message);
        _chatEntity.chatMessages = [.. _messages];
        _chatEntity.onAddMessage?.Invoke();
        // The list above is updated even without a view, so nothing said meanwhile is lost.
        if (!Room.View.HasEntity) return;
        if (!string.IsNullOrEmpty(message.message)) Room.View.OnUpdateChatMessage(message.message);
        // The sender may have no seat any more. A stamp goes before a phrase, and typed text shows
        // nothing at the seat.
        if (Room.FindSeat(sender) is not { } cell) return;
        if (!string.IsNullOrEmpty(message.stamp)) cell.ShowStamp(message.stamp);
        else if (message.isFixedPhrase) cell.ShowMessage(message.message);
    }
}
