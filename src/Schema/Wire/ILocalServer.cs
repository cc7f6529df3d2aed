namespace HTTPComm;

/// <summary>How the server behaves towards all clients.</summary>
public enum ServerCondition
{
    Open,

    /// <summary>It drops every connection.</summary>
    Stopped,
    Maintenance,

    /// <summary>It finds every client too old.</summary>
    Outdated,
}

/// <summary>The server that runs inside the program, as developers and tests may steer it.</summary>
public interface ILocalServer
{
    ServerCondition Condition { get; set; }

    /// <summary>Until the server ends. A client learns of it with its next answer.</summary>
    void MoveClock(TimeSpan by);
}
