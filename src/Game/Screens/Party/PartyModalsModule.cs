namespace Tarnel;

/// <summary>
/// For any screen that shows parties: opens the modals that their buttons ask for, and publishes RefreshParty when one
/// has changed a party. The ways to other screens are the screen's own; <see cref="Prepare"/> readies them.
/// </summary>
public sealed class PartyModalsModule : LoadingStateModule
{
    private static readonly Dictionary<CommandType, string> Graphs = new()
    {
        [CommandType.ItemEdit] = "Party/ItemEdit",
        [CommandType.ItemDetail] = "Party/ItemDetails",
        [CommandType.TitleEdit] = "Party/TitleChange",
        [CommandType.SkillDetail] = "Party/SkillDetails",
        [CommandType.SetBonusDetail] = "Party/SetOptionDetails",
        [CommandType.RecommendParty] = "Party/AutoFormation",
    };

    [Inject] private readonly GraphLibrary _library = null!;
    [Inject] private readonly CharacterStatusUtility _statusUtility = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly UIGenericModalStateFactory _genericModals = null!;
    [Inject] private readonly QuestInfo _quest = null!;

    private readonly Dictionary<CommandType, GraphTemplate> _templates = [];
    private IDisposable? _listening;
    private bool _isOpen;

    /// <summary>Asked before each command; a screen that is being left, or is held by a tutorial, says no.</summary>
    public Func<PartyFormationCommand, bool> Accepts { get; set; } = _ => true;

    /// <summary>
    /// Binds what the screen that the command leads to is told. False where there is nothing to open.
    /// </summary>
    public bool Prepare(PartyFormationCommand command)
    {
        if (command.IsSupportMember) return false;
        switch (command.CommandType)
        {
            case CommandType.CharacterEdit or CommandType.MemoryGemEdit:
                parent.HandOn(BuildConfig(command));
                return true;
            case CommandType.MemoryGemDetail when command.UniqueId != "":
                parent.HandOn(new MemoryGemDetailConfig { MemoryGemId = command.UniqueId });
                return true;
            case CommandType.EquipmentEdit or CommandType.CharacterDetail when command.CharacterId != "":
                parent.HandOn(DetailConfig(command));
                return true;
            default:
                return false;
        }
    }

    protected override async Task LoadAsync()
    {
        _listening = parent.World.Messages.Subscribe<PartyFormationCommand>(OnCommand);
        foreach (var (type, graph) in Graphs) _templates[type] = await _library.LoadAsync(graph);
    }

    protected override void Unload()
    {
        _listening?.Dispose();
        _listening = null;
    }

    private void OnCommand(PartyFormationCommand command)
    {
        if (_isOpen || !_templates.TryGetValue(command.CommandType, out var graph) || !Accepts(command)) return;
        _isOpen = true;
        parent.Open(graph, own => BindModal(own, command)).Ended += () => _isOpen = false;
    }

    private void BindModal(Container own, PartyFormationCommand command)
    {
        var (isSupporter, id) = (command.IsSupportMember, command.CharacterId);
        _ = command.CommandType switch
        {
            CommandType.ItemEdit =>
                own.BindInstance(new ItemEditModalConfig { Party = PartyOf(command), UpdatePartyItem = Refresh }),
            CommandType.ItemDetail => own.BindInstance(new PartyItemDetailsModal { Party = PartyOf(command) }),
            CommandType.TitleEdit => own.BindInstance(new PartyTitleChangeModal
            {
                PartyType = command.PartyType, PartyId = command.PartyId, UpdatePartyTitle = Refresh,
            }),
            CommandType.SkillDetail =>
                own.BindInstance(new SkillDetailsModal { IsSupporter = isSupporter, CharacterId = id }),
            CommandType.SetBonusDetail =>
                own.BindInstance(new SetOptionDetailsModal { IsSupporter = isSupporter, CharacterId = id }),
            _ => own.BindInstance(new AutoFormationSettingModal
            {
                UpdateRecommendParty = ticked => RecommendAsync(command, ticked[0]).Forget("Suggesting a party"),
            }),
        };

        void Refresh() => RefreshParty(command);
    }

    private async Task RecommendAsync(PartyFormationCommand command, UIConstant.AttributeType attribute)
    {
        if (PartyOf(command) is not { } party) return;
        if (await _partyDomainService.RecommendAsync(party, (int)attribute)) RefreshParty(command);
        else if (_listening is not null)
            _genericModals.Tell(
                parent, "Party.FailedRecommendPartyTitle", "Party.FailedRecommendPartyMessage", "General.Close");
    }

    private void RefreshParty(PartyFormationCommand command) =>
        parent.World.Messages.Publish(command with { CommandType = CommandType.RefreshParty });

    private IParty? PartyOf(PartyFormationCommand command) => _statusUtility.GetModelParty(command);

    private PartyBuildConfig BuildConfig(PartyFormationCommand command) => new()
    {
        TargetPartyCategory = (PartyBuildConfig.PartyCategory)command.PartyType,
        FormationType = command.CommandType == CommandType.MemoryGemEdit
            ? PartyBuildConfig.Formation.MEMORY_GEM
            : PartyBuildConfig.Formation.CHARACTER,
        TargetPartyId = command.PartyId,
        SelectedQuestEpisodeId = command.PartyType == PartyType.Ranking
            ? _quest.SelectedMasterEpisodeId
            : command.MasterQuestEpisodeId,
        SelectedSlotId = command.TeamId,
        SelectedMemberType = command.PartyMemberType,
    };

    private CharacterDetailConfig DetailConfig(PartyFormationCommand command) => new()
    {
        SelectedListType = CharacterDetailConfig.ListType.Optional,
        FirstViewType = command.CommandType == CommandType.EquipmentEdit
            ? CharacterDetailConfig.ViewType.Equipment
            : CharacterDetailConfig.ViewType.Detail,
        SelectedCharacterId = command.CharacterId,
        OptionalCharacterIds = PartyOf(command)?.FindCharacterIds(),
    };
}
