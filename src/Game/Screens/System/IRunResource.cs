namespace Tarnel;

/// <summary>
/// What holds content from one screen to the next, such as scripts, effects or the battle's display. All that is bound
/// as this is released, in the order bound, when the game starts over.
/// </summary>
public interface IRunResource
{
    void Release();

    /// <summary>Makes it ready again where the game goes on without its start-up screens.</summary>
    Task PrepareAsync() => Task.CompletedTask;
}
