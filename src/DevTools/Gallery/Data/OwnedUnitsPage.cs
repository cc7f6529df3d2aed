using Tarnel.Engine.Figures;
using static VkoUI.UIConstant;

namespace Tarnel;

[NeedsServer]
[Page("Widgets", "Units", "What the player owns as thumbnails, and the chosen character with status and weapon.",
    Frame = PageFrame.Screen)]
public sealed class OwnedUnitsPage : GamePage, INeedsParts
{
    private const int MostInRow = 7;

    [Inject] private readonly CharacterRepository _characters = null!;
    [Inject] private readonly EquipmentRepository _equipment = null!;
    [Inject] private readonly MemoryGemRepository _gems = null!;
    [Field] private readonly XIUICharacterThumbnailList _characterList = null!, _states = null!;
    [Field] private readonly SceneObject _pieces = null!, _statuses = null!;
    [Field] private readonly XIUILoadSceneObjectRender _figure = null!;
    [Field] private readonly XIUILoadAssetImage _portrait = null!;
    [Field] private readonly TextLabel _chosenName = null!;
    [Field] private readonly UIRarityStar _rarity = null!;
    [Field] private readonly UIRarityEffect _flash = null!;
    [Field] private readonly XIUICombatPower _power = null!;

    private ModelCharacter[] _owned = [];
    private ModelCharacter? _chosen;

    public override IEnumerable<PageStep> Steps =>
    [
        Check("The hero stands there, armed", () =>
            _figure.figure?.Get<WeaponHolder>()?.AttachmentWeaponId == _chosen!.EquippedMasterWeaponId
            && _figure.figure.Object.GetBelow<Gear>().Any()),
        Step("Choose another", "click characterList/cell1/button"),
        Check("The status follows", () => _chosenName.Text == _owned[1].Name),
    ];

    protected override async Task OnLoadAsync()
    {
        await SignInAsync();
        _owned = [.. (await _characters.Gets())!.Take(MostInRow)];
        _figure.onComplete = Arm;
        Choose(_owned[0]);
        ShowStates();

        foreach (var (index, piece) in (await _equipment.Gets())!.Take(4).Index())
        {
            var record = EquipmentUtils.CreateThumbnailEntity(SortKey.SORT_BY_LEVEL, piece, index);
            record.equippingCharacter = FaceOf(piece.CharacterId);
            (await CreateAsync("parts/XIUIEquipmentThumbnail", _pieces)).Get<XIUIEquipmentThumbnail>()!.Set(record);
        }
        foreach (var gem in (await _gems.Gets())!.Take(MostInRow - _pieces.Children.Count))
        {
            var record = new XIUIMemoryGemThumbnail.Entity { equippingCharacter = FaceOf(gem.EquippingCharacterId) };
            record.Fill(gem);
            (await CreateAsync("parts/XIUIMemoryGemThumbnail", _pieces)).Get<XIUIMemoryGemThumbnail>()!.Set(record);
        }
    }

    private string? FaceOf(string characterId) => _characters.GetSync(characterId)?.Thumbnail;

    private void Arm()
    {
        if (_chosen?.GetEquippedMasterWeapon() is { } weapon)
            WeaponUtils.AttachCharacterWeaponLocal(weapon, _figure.figure).Forget();
    }

    private void Choose(ModelCharacter character)
    {
        var before = _chosen ?? character;
        _chosen = character;
        _characterList.Set([.. _owned.Select(RecordOf)]);
        _chosenName.Text = character.Name;
        _figure.Set(character.UnitPreviewAssetPath);
        _portrait.Set(character.Thumbnail);
        _rarity.num = character.CurrentRarity;
        _flash.RarityEffectPlay(character.CurrentRarity);
        foreach (var (row, type) in _statuses.Children.Zip(Statuses.Types))
            row.Find("value")!.Get<TextLabel>()!.Text = $"{character.GetCurrentStatusParamValue(type)}";

        var (power, powerBefore) = (SumOf(character), SumOf(before));
        _power.Set(new()
        {
            power = power,
            condition = power == powerBefore ? CombatPowerCondition.STAY
                : power > powerBefore ? CombatPowerCondition.UP
                : CombatPowerCondition.DOWN,
        });

        static int SumOf(ModelCharacter character) => Statuses.Types.Sum(character.GetCurrentStatusParamValue);
    }

    private XIUICharacterThumbnail.Entity RecordOf(ModelCharacter character) => new()
    {
        thumb = character.Thumbnail,
        rarity = character.CurrentRarity,
        attributeIcon = character.Attribute,
        weaponIcon = character.EquippedWeaponType,
        parameterValue = character.CurrentLevel,
        limitBreakCount = character.CurrentLimitBreakCount,
        isLock = character.IsLocked,
        isSelected = character == _chosen,
        head = Worn(character, Master.EquipmentType.Head),
        body = Worn(character, Master.EquipmentType.Body),
        arm = Worn(character, Master.EquipmentType.Arm),
        necklace = Worn(character, Master.EquipmentType.Necklace),
        ring = Worn(character, Master.EquipmentType.Ring),
        special = Worn(character, Master.EquipmentType.Special),
        button = { onClick = () => Choose(character) },
    };

    private static XIUICharacterThumbnail.EquipmentState Worn(ModelCharacter character, Master.EquipmentType slot) =>
        character.GetEquipment(slot) is null
            ? XIUICharacterThumbnail.EquipmentState.NONE
            : XIUICharacterThumbnail.EquipmentState.EQUIPPED;

    private void ShowStates()
    {
        Action<XIUICharacterThumbnail.Entity>[] states =
        [
            record => (record.isPartyMember, record.isLock, record.limitBreakCount) = (true, true, 2),
            record => (record.rarity, record.limitBreakCount, record.isMaxLimitBreakCount) = (6, 4, true),
            record => (record.displayStatus, record.parameterValue) = (UIConstant.StatusType.HP, 1200),
            record => (record.isDisplayEpInfo, record.epPercentage) = (true, 20),
            record => (record.isDisplaySortieInfo, record.sortieInfo.sortieMax) = (true, 3),
            record => record.overlay = ThumbnailOverlay.DISABLED,
            record => record.overlay = ThumbnailOverlay.REMOVE,
        ];
        _states.Set([.. states.Select((change, index) =>
        {
            var record = RecordOf(_owned[index % _owned.Length]);
            record.isSelected = false;
            change(record);
            return record;
        })]);
        foreach (var thumbnail in _states.list) thumbnail.PlayEpFadeAnimation();
    }
}
