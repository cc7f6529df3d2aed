namespace Tarnel.Repositories;

/// <summary>Forgets the player's data on the way to the title: the next reader asks the server again.</summary>
public sealed class DataReset(Container container)
{
    public void Reset()
    {
        foreach (var resettable in container.ResolveAll<IReset>()) resettable.Reset();
        container.Resolve<CompositeRepositoryLoader<Response.Title.Start>>().Reset();
        container.Resolve<CompositeRepositoryLoader<Response.User.Gets>>().Reset();
        container.Resolve<CompositeRepositoryLoader<Response.Quest.Supporter.Gets>>().Reset();
        container.Resolve<CompositeRepositoryLoader<Response.Mission.Gets>>().Reset();
        container.Resolve<Masters>().UnloadTables();
        container.Resolve<UserInfo>().Clear();
    }
}
