using R3;
using static Tarnel.CharacterSelectionConfig;
using static VkoUI.FormationTopMenuCircleButtonSetting;

namespace Tarnel;

/// <summary>The hub of parties, people and what they carry: a ring of seven entries before a field.</summary>
public sealed class FormationTopState() : RingScreenState<UIFormationTopView>(FieldScript.Formation())
{
    [Field] private readonly StateLink partyFormationState = null!, supportFormationState = null!, backState = null!;
    [Field] private readonly StateLink identityListState = null!, equipmentListState = null!, memoryGemListState = null!;
    [Field] private readonly StateLink characterListState = null!, equipmentChangeState = null!;

    [Inject] private readonly FeatureLockService _featureLockService = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _featureLockService.Prepare().During(visit);
        await OpenAsync(
            new UIFormationTopView.Entity { circleSelector = { circleItems = CreateCircleSelector() } },
            () => Leave(backState), visit, "Common/background_home");
        View.AddDisposable(_featureLockService.AsUnlockedObservable().Subscribe(_ => UpdateFeatureLock()));
    }

    private UITopMenuCircleItem.Entity[] CreateCircleSelector() =>
        [.. Enum.GetValues<MenuType>().Select(
            type => new UITopMenuCircleItem.Entity { circleButton = CreateCircleButton(type) })];

    private XIUITopMenuCircleButton.Entity CreateCircleButton(MenuType type) => new()
    {
        itemType = (int)type,
        isLock = IsLocked(type),
        onRefused = TellEquipmentOpening,
        button = { onClick = () => Choose(() => Enter(type)) },
    };

    private bool IsLocked(MenuType type) =>
        type is MenuType.EQUIPMENT_CHANGE or MenuType.EQUIPMENT_COLLECTION
            && _featureLockService.IsEquipmentChangeLocked();

    private void UpdateFeatureLock() => View.UpdateLocks(type => IsLocked((MenuType)type));

    private void Enter(MenuType type)
    {
        var lists = _userInfo.CurrentCommonListRootInfo;
        switch (type)
        {
            case MenuType.PARTY_FORMATION: Leave(partyFormationState); break;
            case MenuType.SUPPORT_FORMATION: Leave(supportFormationState); break;
            case MenuType.EQUIPMENT_CHANGE: Leave(equipmentChangeState); break;
            case MenuType.IDENTITY_LIST:
                Leave(identityListState, () => lists.SelectedListMode = ListMode.IdentityList);
                break;
            case MenuType.EQUIPMENT_COLLECTION:
                Leave(equipmentListState, () => lists.SelectedListMode = ListMode.EquipmentList);
                break;
            case MenuType.MEMORY_GEM_COLLECTION:
                Leave(memoryGemListState, () => HandOn(new MemoryGemSelectionConfig()));
                break;
            case MenuType.CHARACTER_COLLECTION:
                Leave(characterListState, () =>
                    HandOn(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.Detail }));
                break;
        }
    }
}
