/*
 * Binds the game's starter, the graph library and the services beside them, together with fallback
 * records for screens. GameComposition installs it after the other installers, and the library's
 * method takes the content source and the host from the container only when a library is asked
 * for. The screen records are defaults: VkoStateBehaviour.HandOn replaces such a binding in a
 * state's container by one that holds the caller's record.
 */
using System.Reflection;

namespace Tarnel;

/// <summary>The start of a run, and what all states of the root graph share.</summary>
public sealed class RootFSMInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GameStarter>();
        Container.Bind<GraphLibrary>()
            .ToMethod(c => CreateLibrary(c.Resolve<IContentSource>(), c.Resolve<GameHost>().AddedCode));
        Container.Bind<MobileNotificationManager>();
        Container.Bind<MobileNotificationResolver>();
        Container.Bind<CutOffPurchases>().Single();
        Container.Bind<LogAnalytics>();
        BindScreenParameters();
    }

    /// <summary>
    /// The assemblies go in as engine, game, then the host's AddedCode; with no added code the list
    /// is just the first two.
    /// </summary>
    public static GraphLibrary CreateLibrary(IContentSource source, params Assembly[] addedCode) =>
        new(source, [typeof(World).Assembly, typeof(RootFSMInstaller).Assembly, .. addedCode]);

    /// <summary>What a screen gets where it is jumped to, and no caller has bound a record of its own.</summary>
    private void BindScreenParameters()
    {
        Container.Bind<CharacterCollectionConfig>()
            .ToMethod(_ => new CharacterCollectionConfig(null, CharacterCollectionConfig.BaseName));
        Container.Bind<CharacterSelectionConfig>();
        Container.Bind<MemoryGemSelectionConfig>();
        Container.Bind<TmpCharacterLimitBreakStateConfig>();
        Container.Bind<CharacterEvolveStateConfig>();
        Container.Bind<CharacterAwakeStateConfig>();
        Container.Bind<ShopConfig>();
        Container.Bind<BingoMissionStateConfig>();
        Container.Bind<MultiTopStateConfig>();
        Container.Bind<CharacterDetailConfig>();
        Container.Bind<CharacterDetailPreviewConfig>();
        Container.Bind<MemoryGemDetailConfig>();
        Container.Bind<MemoryGemDetailSubConfig>();
        Container.Bind<MemoryGemDetailPreviewConfig>();
    }
}
