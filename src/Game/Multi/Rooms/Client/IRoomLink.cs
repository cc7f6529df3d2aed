namespace Tarnel;

/// <summary>A line to the rooms' hub. Nothing that it does holds up the frame.</summary>
public interface IRoomLink
{
    /// <summary>Why it has ended; none while it is open or being opened.</summary>
    DisconnectCause End { get; }

    /// <summary>Also before the line is open: it goes out when it is.</summary>
    void Send(ReadOnlyMemory<byte> frame);

    /// <summary>In the order in which they were sent; also what came before the line's end.</summary>
    bool TryReceive(out ReadOnlyMemory<byte> frame);

    /// <summary>Ends when something has come or the line has ended.</summary>
    Task WhenReadyAsync();

    /// <summary>Sends first what waits.</summary>
    void Close();
}

/// <summary>Opens lines: over the network, or inside the process for tests.</summary>
public interface IRoomRoad
{
    IRoomLink Open(Struct.RoomnetConfig config);
}
