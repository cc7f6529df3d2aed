using Tarnel.Engine.Injection;

namespace Tarnel.Master;

/// <summary>
/// One loader a table, the texts and the battle's tables, for the whole run. Needs an IContentSource and TableSettings.
/// </summary>
public sealed class MasterAssetLoaderInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TableReader>().Single();
        Container.Bind(typeof(MasterAssetLoader<>)).Single();
        Container.Bind(typeof(CompositeMasterAssetLoader<>)).Fresh();
        Container.Bind<GlobalL10NMasterContainer>().Single();
        Container.Bind<MasterManager>().Single();
        Container.Bind<Masters>().Single();
    }
}
