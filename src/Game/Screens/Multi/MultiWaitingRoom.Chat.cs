namespace Tarnel;

// What the players say to each other while they wait.
public sealed partial class MultiWaitingRoom
{
    [Field] private readonly GraphTemplate _uiChatModalSubState = null!;

    [Inject] private readonly MultiChatSettingService _multiChatSettingService = null!;
    [Inject] private readonly RoomChat _roomChat = null!;

    /// <summary>A long talk loses its beginning.</summary>
    private const int MostMessages = 200;

    private readonly List<XIUIChatMessageCell.Entity> _messages = [];
    private UIChatModal.Entity _chatEntity = null!;

    private UserFavoriteCharacter Favorite =>
        new(_userStatusRepository.GetUserStatus().userStatus.favoriteMasterCharacterId, _masters);

    private XIUIStampWindow.Entity CreateStampWindow()
    {
        _messages.Clear();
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
            Multi.AddStampCount(stamp.MasterMultiStampId);
            Say(_roomChat.CreateStamp(Favorite, stamp.ImagePath), _multiChatSettingService.MultiStampEnabled);
        },
    };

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

    private void OnChatMessage(RoomEvent raised)
    {
        if (_roomChat.Read(raised) is { } message) Hear(message, raised.Sender);
    }

    private void Hear(XIUIChatMessageCell.Entity message, int sender)
    {
        if (_messages.Count == MostMessages) _messages.RemoveAt(0);
        _messages.Add(message);
        _chatEntity.chatMessages = [.. _messages];
        _chatEntity.onAddMessage?.Invoke();
        if (!View.HasEntity) return;
        if (!string.IsNullOrEmpty(message.message)) View.OnUpdateChatMessage(message.message);
        var seat = Array.FindIndex(_entity.playes, seat => seat.playerActorNumber == sender);
        if (seat < 0) return;
        var cell = View.players[seat];
        if (!string.IsNullOrEmpty(message.stamp)) cell.ShowStamp(message.stamp);
        else if (message.isFixedPhrase) cell.ShowMessage(message.message);
    }
}
