namespace Tarnel;

/// <summary>A failed call of the platform library.</summary>
public sealed class KestLibException(int errorCode, string message) : Exception(message)
{
    public int ErrorCode => errorCode;
}
