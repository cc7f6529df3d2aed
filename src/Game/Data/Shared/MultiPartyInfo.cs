using System.Text.Json;

namespace Tarnel.Models;

/// <summary>All that the others in a room need to know of one player's party. A new one is an empty party.</summary>
public sealed partial class MultiPartyInfo
{
    public const int SlotCount = 3;

    private const int MostUnpackedBytes = 64 * 1024;

    private static readonly JsonSerializerOptions Json =
        new() { IncludeFields = true, RespectNullableAnnotations = true };

    /// <summary>The battle items; an empty slot is null.</summary>
    public Struct.Item?[] items = new Struct.Item?[SlotCount];

    public MultiCharacterInfo?[] userMultiPartySlots = new MultiCharacterInfo?[SlotCount];
    public long masterTitleId;
    [Spare] public TitleTrophyType titleTrophyType;

    /// <summary>The player's place in the room.</summary>
    public int playerNumber { get; set; }

    /// <summary>What another player sent: nothing, or anything too large or unreadable, is an empty party.</summary>
    public static MultiPartyInfo Unpack(byte[]? packed)
    {
        if (packed is null or []) return new();
        try
        {
            var text = Gzip.Unpack(packed, MostUnpackedBytes);
            if (text.Count == 0) return new();
            var party = JsonSerializer.Deserialize<MultiPartyInfo>(text.AsSpan(), Json) ?? new();
            foreach (var character in party.userMultiPartySlots) character?.FillGaps();
            return party;
        }
        catch (Exception e) when (e is InvalidDataException or JsonException)
        {
            DefaultLogger.LogError($"Another player's party can't be read: {e.Message}");
            return new();
        }
    }

    public byte[] Pack() => Gzip.Pack(JsonSerializer.SerializeToUtf8Bytes(this, Json));
}
