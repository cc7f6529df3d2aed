/*
 * Builds a ring with one item for each kind of growth and leads from there to the matching screen.
 * It prepares the feature locks first, because the items read them while the ring is built, and
 * then follows unlocks to refresh them. A locked item explains which quest opens it, while an open
 * one goes through Enter, which picks the link and the config for the next screen. Characters and
 * memory gems each share one list screen, told apart by the purpose in the config.
 */
using R3;
using static VkoUI.RefineTopMenuCircleButtonSetting;
using CharacterPurpose = Tarnel.CharacterSelectionConfig.CharacterSelectionType;
using GemPurpose = Tarnel.MemoryGemSelectionConfig.MemoryGemSelectionType;

namespace Tarnel;

/// <summary>The house of growth: a ring of its seven arts before a field.</summary>
public sealed class RefineTopState() : RingScreenState<UIRefineTopView>(FieldScript.Refine())
{
    [Field] private readonly StateLink characterListState = null!, characterEvolveState = null!;
    [Field] private readonly StateLink characterAwakeState = null!;
    [Field] private readonly StateLink memoryGemListState = null!, backState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;

    protected override IRepository[] Needs => [_characterRepository];

    protected override async Task RunAsync(CancellationToken visit)
    {
        // Must finish before the ring is created, since IsLocked is asked for every item there.
        await _featureLockService.Prepare().During(visit);
        await OpenAsync(new UIRefineTopView.Entity { circleSelector = CreateCircleSelector() }, GoHome, visit);
        SoundManager.Instance.PlayRefineTopVoice();
        // Subscribed only after opening, as the handler updates the view. The view is given the
        // subscription to dispose of, so that it need not be ended here.
        View.AddDisposable(_featureLockService.AsUnlockedObservable().Subscribe(_ => UpdateFeatureLock()));
    }

    /// <summary>
    /// The place is recorded in the callback of Leave, so the home screen stands at this menu's
    /// entry.
    /// </summary>
    private void GoHome() =>
        Leave(backState, () => _userInfo.currentUIInfo.StandAt(UIIndex.RefineTop));

    /// <summary>
    /// Items come from the enum itself, so a new MenuType value appears in the ring by itself, but
    /// it also needs a case in Enter. The type is stored as an int, which UpdateFeatureLock casts
    /// back.
    /// </summary>
    private XIUITopMenuCircleSelector.Entity CreateCircleSelector() => new()
    {
        circleItems = Array.ConvertAll(Enum.GetValues<MenuType>(), type => new UITopMenuCircleItem.Entity
        {
            circleButton =
            {
                itemType = (int)type,
                isLock = IsLocked(type),
                onRefused = () => Explain(type),
                badge = new() { badgeType = XIUIBadge.BadgeType.VALUE, badgeValue = GetBadgeValue(type) },
                button = { onClick = () => Choose(() => Enter(type)) },
            },
        }),
    };

    /// <summary>
    /// Only awakening carries a number, the count of characters that can awaken now; the other
    /// items get 0.
    /// </summary>
    private int GetBadgeValue(MenuType type) =>
        type == MenuType.CHARACTER_AWAKENING ? _characterRepository.GetsCanAwaken().Count : 0;

    /// <summary>
    /// Types not named here are open from the start. One that can be locked needs an arm here and
    /// another in Explain.
    /// </summary>
    private bool IsLocked(MenuType type) => type switch
    {
        MenuType.AUMRA_BOARD_REFINE => _featureLockService.IsAumraBoardLocked(),
        MenuType.CHARACTER_EVOLUTION => _featureLockService.IsCharacterEvolveLocked(),
        MenuType.CHARACTER_AWAKENING => _featureLockService.IsCharacterAwakeLocked(),
        _ => false,
    };

    /// <summary>
    /// Called for a refused item. The last arm takes whatever is not named above it as awakening,
    /// so it is right only while IsLocked locks no more than these three types.
    /// </summary>
    private void Explain(MenuType type)
    {
        var (quest, feature) = type switch
        {
            MenuType.AUMRA_BOARD_REFINE => (_featureLockService.TrainingTabLockQuest(), "Feature.AumraBoard"),
            MenuType.CHARACTER_EVOLUTION => (_featureLockService.CharacterEvolveLockQuest(), "Feature.Evolve"),
            _ => (_featureLockService.CharacterAwakeLockQuest(), "Feature.Awake"),
        };
        TellOpening(quest, feature);
    }

    /// <summary>
    /// Asks again for each item instead of using the value that was sent, so one unlock refreshes
    /// the whole ring.
    /// </summary>
    private void UpdateFeatureLock() => View.UpdateLocks(type => IsLocked((MenuType)type));

    /// <summary>
    /// A type without a case does nothing when tapped.
    /// </summary>
    private void Enter(MenuType type)
    {
        switch (type)
        {
            case MenuType.CHARACTER_REFINE: ListCharacters(CharacterPurpose.Refine); break;
            case MenuType.CHARACTER_LIMIT_BREAK: ListCharacters(CharacterPurpose.LimitBreak); break;
            case MenuType.AUMRA_BOARD_REFINE: ListCharacters(CharacterPurpose.AumraBoardRefine); break;
            case MenuType.MEMORY_GEM_REFINE: ListGems(GemPurpose.Refine); break;
            case MenuType.MEMORY_GEM_LIMIT_BREAK: ListGems(GemPurpose.LimitBreak); break;
            case MenuType.CHARACTER_EVOLUTION: Go(characterEvolveState, new CharacterEvolveStateConfig()); break;
            case MenuType.CHARACTER_AWAKENING: Go(characterAwakeState, new CharacterAwakeStateConfig()); break;
        }
    }

    private void ListCharacters(CharacterPurpose purpose) =>
        Go(characterListState, new CharacterSelectionConfig { SelectionType = purpose });

    private void ListGems(GemPurpose purpose) =>
        Go(memoryGemListState, new MemoryGemSelectionConfig { SelectionType = purpose });

    /// <summary>
    /// Hands the config on within the callback of Leave, as part of the change of screen. The type
    /// parameter keeps the config's own type for HandOn.
    /// </summary>
    private void Go<TConfig>(StateLink link, TConfig config) where TConfig : class =>
        Leave(link, () => HandOn(config));
}
