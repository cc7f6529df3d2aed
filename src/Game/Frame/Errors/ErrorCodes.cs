namespace Tarnel.Error;

/// <summary>Who found the error.</summary>
public enum ErrorGroup
{
    Client = 1,
    Server = 2,

    /// <summary>The platform library, for store and account.</summary>
    KestLib = 3,
}

public enum ClientError
{
    BackToTitle = 1,

    /// <summary>The sign-in failed.</summary>
    WyvPrologue = 2,
    AssetLoader = 3,
    MasterAssetLoader = 4,

    /// <summary>The title found the server in maintenance.</summary>
    Maintenance = 5,

    /// <summary>A repository has no model for the requested key.</summary>
    NotFoundModel = 6,

    /// <summary>The game day changed before a server call.</summary>
    DateChanged = 7,

    /// <summary>The platform library made a second user id for this device.</summary>
    WyvPrologueFatalDoubleXUID = 9,

    /// <summary>The server has ended, on which the player was a guest.</summary>
    HostGone = 10,
}

public enum ClientServerError
{
    /// <summary>An answer came with a result code other than 0.</summary>
    FailedResponse = 1,

    /// <summary>An HTTP error status, or an answer that can't be read or verified (599).</summary>
    ErrorResponse = 2,
    TimeOut = 3,
    UnExpected = 4,
}

public enum ClientKestLibError
{
    /// <summary>The balance of paid currency can't be read.</summary>
    Balance = 1,
    UserPoint = 2,
}
