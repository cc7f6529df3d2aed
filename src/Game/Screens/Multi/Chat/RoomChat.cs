using Message = VkoUI.XIUIChatMessageCell.Entity;

namespace Tarnel;

/// <summary>
/// What players say to each other in a room. Of a message that arrives only what was said counts: who says it, when he
/// leads the room and what his pictures are called is known here.
/// </summary>
public sealed class RoomChat(MultiPhraseRepository phrases, MultiStampRepository stamps, Masters masters)
{
    /// <summary>A message of the player's own; it is not sent yet.</summary>
    public Message CreateStamp(UserFavoriteCharacter face, string stamp) => CreateOwn(face, stamp, "", 0);

    /// <inheritdoc cref="CreateStamp"/>
    public Message CreatePhrase(UserFavoriteCharacter face, long phraseId) =>
        CreateOwn(face, "", phrases.GetSync(phraseId)?.PhraseBody ?? "", phraseId);

    /// <inheritdoc cref="CreateStamp"/>
    public Message CreateText(UserFavoriteCharacter face, string text) => CreateOwn(face, "", text, 0);

    /// <summary>To everybody in the room, who comes later included. The sender gets it back too.</summary>
    public void Send(Message message) => RaiseEventSender.SendChatEvent(
        FindFace(message.character.thumb), message.message ?? "", message.stamp ?? "", message.isFixedPhrase,
        message.masterMultiPhraseId);

    /// <summary>Null for what can't be read, says nothing or comes from nobody in the room.</summary>
    public Message? Read(RoomEvent raised)
    {
        if (RoomChatMessage.Read(raised.Data) is not { } record) return null;
        var sender = Roomnet.Players.FirstOrDefault(player => player.ActorNumber == raised.Sender);
        if (sender is null) return null;
        var stamp = stamps.GetsSync(known => known.ImagePath == record.stamp).FirstOrDefault()?.ImagePath ?? "";
        var phrase = record.isFixedPhrase ? phrases.GetSync(record.masterMultiPhraseId) : null;
        var words = stamp != "" ? "" : phrase?.PhraseBody ?? record.message.CutTo(RoomChatMessage.LongestText);
        if (stamp == "" && words == "") return null;

        return new()
        {
            character = Face(FindFace(record.character?.thumb)),
            stamp = stamp,
            message = words,
            isFixedPhrase = phrase is not null && stamp == "",
            masterMultiPhraseId = phrase?.MasterMultiPhraseId ?? 0,
            userName = sender.ShownName,
            isHost = sender.ActorNumber == Roomnet.CurrentRoom!.MasterActorNumber,
            isSelf = sender.ActorNumber == Roomnet.ActorNumber,
            sendTimeInt = record.sendTimeInt,
        };
    }

    private UserFavoriteCharacter FindFace(string? thumbnail)
    {
        var image = string.IsNullOrEmpty(thumbnail)
            ? null
            : masters.CharacterImage.DataList.FirstOrDefault(row => row.Thumbnail == thumbnail);
        var character = image is null
            ? null
            : masters.Character.DataList.FirstOrDefault(
                row => row.MasterCharacterImageId == image.MasterCharacterImageId);
        return new(character?.MasterCharacterId ?? 0, masters);
    }

    private static Message CreateOwn(UserFavoriteCharacter face, string stamp, string text, long phraseId) => new()
    {
        character = Face(face),
        stamp = stamp,
        message = text,
        isFixedPhrase = phraseId > 0,
        masterMultiPhraseId = phraseId,
        userName = Roomnet.Client.NickName,
        isHost = Roomnet.IsMasterClient,
        isSelf = true,
        sendTimeInt = Roomnet.Client.ServerTimestamp,
    };

    private static XIUICharacterThumbnail.Entity Face(UserFavoriteCharacter face) => new()
    {
        thumb = face.Thumbnail, rarity = (int)face.Rarity, attributeIcon = (int)face.Attribute,
    };
}
