namespace Tarnel;

/// <summary>How long the players of a room wait for each other, in seconds.</summary>
public static class NetworkDef
{
    /// <summary>Between two looks at who is ready.</summary>
    public const float Interval = 0.2f;

    public const float WaitTotalTime = 20;
}
