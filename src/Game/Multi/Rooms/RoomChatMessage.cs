using System.Text.Json;

namespace Tarnel;

/// <summary>
/// A message of a waiting room's chat as it travels. Who reads it looks up the sender, the stamp, the phrase and the
/// pictures for himself.
/// </summary>
public sealed record RoomChatMessage
{
    public const int LongestText = 60;

    private const int LongestRecord = 2000;

    public string? stamp, message, thumb, userName;
    public RoomChatCharacter? character;

    /// <summary>On the clock of the rooms.</summary>
    public int sendTimeInt;

    public bool isHost, isFixedPhrase;
    public long masterMultiPhraseId;

    /// <summary>Null for what is no message.</summary>
    public static RoomChatMessage? Read(object? data)
    {
        if (data is not string { Length: <= LongestRecord } text) return null;
        try
        {
            return JsonSerializer.Deserialize<RoomChatMessage>(text, ApiJson.Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public string Write() => JsonSerializer.Serialize(this, ApiJson.Options);
}

public sealed record RoomChatCharacter { public string? thumb; public int rarity, attributeIcon; }
