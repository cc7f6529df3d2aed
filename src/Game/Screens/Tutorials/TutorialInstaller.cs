/*
 * Registers the services that tutorials run on and the handlers that tie them to screens and
 * battles. Handlers are bound by their own type and by their interfaces, and TutorialScreens takes
 * in those that implement ITutorialScreenHandler as one collection. It searches that collection
 * from the front, so the order of the calls in BindScreens is behaviour and not just layout.
 */
namespace Tarnel;

public sealed class TutorialInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TutorialEventBroker>();
        Container.Bind<UITutorialPresenter>();
        Container.Bind<TutorialScriptPlayer>();
        Container.Bind<TutorialBattleScripts>();
        Container.Bind<TutorialScreens>();
        // Bound with its interfaces too, so that it can also be resolved as IReset, which ends the
        // running graphs.
        Container.BindSelfAndInterfaces<TutorialGraphs>();
        BindScreens();
        BindBattles();
    }

    /// <summary>Of several tutorials that are due at one screen, the first begins.</summary>
    private void BindScreens()
    {
        // TutorialScreens.Offer takes the first handler that matches the latest view. If 17 and 19
        // were both due at the same view, 17 would begin and 19 would wait for a later offer.
        // Place a new handler with that in mind.
        Bind<TutorialUIHandler17>();
        Bind<TutorialUIHandler19>();
        Bind<TutorialUIHandler21>();
        Bind<TutorialUIHandler21Suspended>();
        Bind<TutorialUIHandler25>();
        Bind<TutorialUIHandlerAumraBoardResult>();
        Bind<TutorialUIHandlerAumraBoardChapters>();
        Bind<TutorialUIHandlerAumraBoardHome>();
        Bind<TutorialUIHandlerAumraBoardRefineTop>();
        Bind<TutorialUIHandlerAumraBoardCharacter>();
        Bind<TutorialUIHandlerAumraBoardRefine>();
        Bind<TutorialUIHandlerAumraBoardQuest>();
        Bind<TutorialUIHandlerItemEditFormation>();
        Bind<TutorialUIHandlerMissionQuest>();
        Bind<TutorialUIHandlerMissionHome>();
        Bind<TutorialUIHandlerMissionTop>();
        Bind<TutorialUIHandlerMemoryGemFormation>();
        Bind<TutorialUIHandlerEquipmentQuest>();
        Bind<TutorialUIHandlerEquipmentHome>();
        Bind<TutorialUIHandlerEquipmentFormationTop>();
        Bind<TutorialUIHandlerEquipmentPartyFormation>();
        Bind<TutorialUIHandlerEquipmentCharacterEquipment>();
        Bind<TutorialUIHandlerEquipmentChange>();
        Bind<TutorialUIHandlerEquipmentRefine>();
        Bind<TutorialUIHandlerEventHome>();
        Bind<TutorialUIHandlerEventEpisode>();
        Bind<TutorialUIHandlerBoardPanel>();
    }

    private void BindBattles()
    {
        // Position matters to TutorialScreens only for handlers that implement
        // ITutorialScreenHandler; others never enter its collection.
        Bind<TutorialUIHandler9>();
        Bind<TutorialUIHandler12>();
        Bind<TutorialUIHandlerA01>();
        Bind<TutorialUIHandler22>();
        Bind<TutorialUIHandlerPractice>();
        Bind<TutorialUIHandlerLead>();
        Bind<TutorialUIHandlerItemUseBattle>();
        Bind<TutorialUIHandlerExplorationQuest1_Stage2>();
        Bind<TutorialUIHandlerExplorationQuest1_Stage3>();
        Bind<TutorialUIHandlerExplorationQuest1_Stage4>();
        Bind<TutorialUIHandlerExplorationQuest2>();
        Bind<TutorialUIHandlerExplorationQuest3>();
        Bind<TutorialUIHandlerExplorationQuest4>();
    }

    /// <summary>
    /// Binding the class alone would not be enough, since TutorialScreens asks for handlers by
    /// interface.
    /// </summary>
    private void Bind<T>() where T : TutorialUIHandlerBase => Container.BindSelfAndInterfaces<T>();
}
