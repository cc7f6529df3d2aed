using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

/// <summary>Published when the dialog of a refused call has closed: screens react to the code.</summary>
public sealed class ErrorHandlerEvent(long errorCode)
{
    public ErrorCode ErrorCode { get; } = unchecked((ErrorCode)errorCode);
}
