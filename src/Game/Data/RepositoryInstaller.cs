namespace Tarnel.Repositories;

/// <summary>Everything that keeps or changes the player's data, one instance each for the whole run.</summary>
public sealed class RepositoryInstaller : Installer
{
    public override void InstallBindings()
    {
        BindRepositories();
        BindSharedResponses();
        BindServices();
        Container.Bind<UserInfo>();
        Container.Bind<RepositoryJournal>();
        Container.Bind<DataReset>();
    }

    /// <summary>They are reset in this order.</summary>
    private void BindRepositories()
    {
        Share<MessageRepository>();
        Share<ReleaseRepository>();
        Share<DefineValueRepository>();
        Share<UserStartupStatusRepository>();
        Share<GlobalNotificationSettingRepository>();
        Container.Bind<CachedAssetHashRepository>();
    }

    private void BindSharedResponses()
    {
        Respond<Response.User.Gets, UserGetsCompositeRepositoryLoader>();
        Respond<Response.Title.Start, TitleStartCompositeRepositoryLoader>();
        Respond<Response.Quest.Supporter.Gets, QuestSupporterGetsCompositeRepositoryLoader>();
        Respond<Response.Mission.Gets, MissionGetsCompositeRepositoryLoader>();
    }

    private void BindServices()
    {
        Share<DateTimeService>();
    }

    private void Share<T>() where T : class => Container.BindSelfAndInterfaces<T>();

    private void Respond<TPayload, TLoader>() where TPayload : class where TLoader : CompositeRepositoryLoader<TPayload> =>
        Container.Bind<CompositeRepositoryLoader<TPayload>>().To<TLoader>();
}
