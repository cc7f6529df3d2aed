namespace Tarnel.Error;

/// <summary>Calls to the game server that wait for their turn or their answer.</summary>
public interface IServerCalls
{
    /// <summary>Cancels those that wait for their turn; no screen counts as busy any more.</summary>
    void Abandon();
}

/// <summary>Abandons the run and starts over from the title.</summary>
public sealed class ReturnToTitle(Container container)
{
    /// <param name="action">Waiting errors that it would handle too are dropped: they would lead here again.</param>
    public void Go(IErrorAction action)
    {
        container.Resolve<ErrorHandler>().ClearQueue(action.Match);
        foreach (var calls in container.ResolveAll<IServerCalls>()) calls.Abandon();
        World.Current.Messages.Publish(new OutGameTransition(UIIndex.Init));
    }
}
