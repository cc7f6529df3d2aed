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

/// <summary>How far a player is when his account is made.</summary>
public enum PlayerStart
{
    /// <summary>Spared all tutorials, with the first day's presents waiting.</summary>
    New,

    /// <summary>As real players begin: no name, the hero alone, and every tutorial to come.</summary>
    Opening,

    /// <summary>Past the opening, with the features still to be opened by their tutorials.</summary>
    Beginner,

    /// <summary>Past all tutorials, with nothing waiting in the present box.</summary>
    Home,

    /// <summary>The same with all features and chapters open, a full purse and spares of everything.</summary>
    Veteran,
}

/// <summary>The server that runs inside the program, as developers and tests may steer it.</summary>
public interface ILocalServer
{
    ServerCondition Condition { get; set; }
    PlayerStart NewPlayers { get; set; }

    /// <summary>Of the next room that is opened, so that it can be written down before. Else it is drawn.</summary>
    int? NextRoomNumber { get; set; }

    /// <summary>Until the server ends. A client learns of it with its next answer.</summary>
    void MoveClock(TimeSpan by);
}
