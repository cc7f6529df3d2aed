namespace CustomErrorHandler;

/// <summary>What the game does about an error.</summary>
public interface IErrorAction
{
    /// <summary>Lower ones are asked first.</summary>
    int MatchPriority { get; }

    bool Match(ErrorData data);

    /// <summary>Ends when the player has closed what it shows.</summary>
    Task ExecuteAsync(ErrorData data);
}
