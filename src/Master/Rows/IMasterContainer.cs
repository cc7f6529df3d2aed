using Google.FlatBuffers;

namespace MasterConverter;

/// <summary>Any open master table.</summary>
public interface IMasterContainer;

public interface IMasterContainer<T> : IMasterContainer
{
    /// <summary>Binds this container to a table's plain bytes and returns it.</summary>
    T GetRoot(ByteBuffer buffer);
}
