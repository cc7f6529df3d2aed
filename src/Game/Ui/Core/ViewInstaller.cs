/*
 * Binds the browser and three single objects; GameHost is resolved during installation, so it must
 * be bound before.
 */
namespace VkoUI;

public sealed class ViewInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindInstance(Container.Resolve<GameHost>().Browser);
        Container.Bind<AndroidBackKeyPresenter>().Single();
        Container.Bind<AnswerKeyPresenter>().Single();
        Container.Bind<Keyboard>().Single();
    }
}
