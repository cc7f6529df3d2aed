namespace Tarnel.Repositories;

/// <summary>Forgets the player's data on the way to the title: the next reader asks the server again.</summary>
public sealed class DataReset(Container container)
{
    public void Reset()
    {
        // One that fails must not leave the data of the others behind.
        foreach (var resettable in container.ResolveAll<IReset>())
            World.Current.Guard(resettable, "Reset", resettable.Reset);
        container.Resolve<CompositeRepositoryLoader<Response.Title.Start>>().Reset();
        container.Resolve<CompositeRepositoryLoader<Response.User.Gets>>().Reset();
        container.Resolve<CompositeRepositoryLoader<Response.Quest.Supporter.Gets>>().Reset();
        container.Resolve<CompositeRepositoryLoader<Response.Mission.Gets>>().Reset();
        container.Resolve<Masters>().UnloadTables();
        container.Resolve<UserInfo>().Clear();
    }
}
