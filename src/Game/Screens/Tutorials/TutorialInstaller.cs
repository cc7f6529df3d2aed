namespace Tarnel;

public sealed class TutorialInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TutorialEventBroker>();
        Container.Bind<UITutorialPresenter>();
        Container.Bind<FeatureTutorials>();
        Container.BindSelfAndInterfaces<TutorialScriptPlayer>();
        Container.BindSelfAndInterfaces<BattleTutorials>();
    }
}
