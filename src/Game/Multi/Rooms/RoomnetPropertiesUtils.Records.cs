using System.Text.Json;

namespace Tarnel;

// The records that players show each other, as packed JSON. Those of others are read with a limit; what can't be read
// counts as missing.
public static partial class RoomnetPropertiesUtils
{
    public const string PartyInfo = "pinfo", PlayerInfo = "playerinfo", RoomInfo = "roominfo";

    private const int MostUnpackedBytes = 16 * 1024;

    public static void SetPartyInfo(MultiPartyInfo party) => SetOwn(PartyInfo, party.Pack());
    public static void SetPlayerInfo(Struct.QuestMultiRoomHostUser info) => SetOwn(PlayerInfo, Pack(info));

    /// <summary>An empty party until the player has shown one.</summary>
    public static MultiPartyInfo GetPartyInfo(RoomPlayer player) =>
        MultiPartyInfo.Unpack(player.Properties.GetValueOrDefault(PartyInfo) as byte[]);

    /// <inheritdoc cref="GetPartyInfo"/>
    public static Struct.QuestMultiRoomHostUser GetPlayerInfo(RoomPlayer player) =>
        Unpack<Struct.QuestMultiRoomHostUser>(player.Properties.GetValueOrDefault(PlayerInfo)) ?? new();

    /// <summary>Shows the room's conditions to all who are in it. The host's own ticket stays with him.</summary>
    public static void SetRoomInfo(Struct.QuestMultiRoom? room)
    {
        if (room is not null) Roomnet.CurrentRoom?.SetRoomProperty(RoomInfo, Pack(room with { roomnetConfig = null }));
    }

    public static Struct.QuestMultiRoom? GetRoomInfo() =>
        Unpack<Struct.QuestMultiRoom>(Roomnet.CurrentRoom?.Properties.GetValueOrDefault(RoomInfo));

    public static void KickPlayer(int actorNumber)
    {
        if (Roomnet.Players.FirstOrDefault(player => player.ActorNumber == actorNumber) is { } player)
            KickPlayer(player);
    }

    /// <summary>Removes a player from the room for good. Only the master's call does anything.</summary>
    public static void KickPlayer(RoomPlayer player)
    {
        if (Roomnet.IsMasterClient) Roomnet.CurrentRoom!.Ban(player);
    }

    private static byte[] Pack<T>(T record) => Gzip.Pack(JsonSerializer.SerializeToUtf8Bytes(record, ApiJson.Sparse));

    private static T? Unpack<T>(object? value) where T : class
    {
        if (value is not byte[] packed) return null;
        try
        {
            return ApiJson.Read<T>(Gzip.Unpack(packed, MostUnpackedBytes));
        }
        catch (Exception e) when (e is InvalidDataException or JsonException)
        {
            DefaultLogger.LogWarning($"Another player's {typeof(T).Name} can't be read: {e.Message}");
            return null;
        }
    }
}
