namespace Tarnel.Engine.Driving;

/// <summary>
/// A step of a drive did not hold, or can't be read. The message says where and what was seen instead.
/// </summary>
public sealed class DriveException(string message) : Exception(message);
