/*
 * Shows the player's characters in a grid, sorted and filtered through the game's own modals. The
 * page hands itself to one CharacterCollectionConfig, and that same object is bound into each
 * modal graph; the modal reports back through the ICollectionState methods. Those, the element
 * selector and the mark boxes lead to Refresh, which finds the characters anew and sets grid,
 * count and labels. The steps then compare _shown with the repository. Loading must sign in, open
 * the Shell, load the characters and create the view in that order before the first Refresh.
 */
using AttributeType = VkoUI.UIConstant.AttributeType;

namespace Tarnel;

[NeedsServer]
[Page("Widgets", "Sorting and filtering", "The player's characters, in the order and as many as you choose.",
    Frame = PageFrame.Window)]
public sealed class SortAndFilterPage : ShellPage, ICollectionState
{
    [Inject] private readonly CharacterRepository _characters = null!;

    private UIViewHandler<UISampleCharacterList>? _handler;
    /// <summary>
    /// Shared by the page and its modals: Sort and Filter in it are the state that Refresh reads.
    /// </summary>
    private CharacterCollectionConfig _config = null!;
    private SubStateModule? _modal;
    private ModelCharacter[] _shown = [];
    /// <summary>
    /// Kept from the filter modal's last report, because Refresh also sets the filter label after
    /// changes of sorting, element or marks, which bring no such answer.
    /// </summary>
    private bool _isFiltered;

    /// <summary>
    /// The steps share one config, so each starts from what those before it have left. The order is
    /// checked in neighbouring pairs: HP of 10, 20, 20 gives (10, 20) and (20, 20), and both pass.
    /// A click on wind while fire is chosen must change nothing, since Choose has locked the
    /// elements in the modal.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        WindowStep(
            "Sort by HP, the weakest first", "click sortButton", "click hp/button", "click ascending/button",
            "click window/closeButton", "gone UICharacterSortModal", "expect sortButton/label \"HP, ascending\""),
        Check("They are in that order", () =>
            _shown.Length > 1 && _shown.Zip(_shown.Skip(1)).All(pair => pair.First.Hp <= pair.Second.Hp)),
        Filter("Only swords", "click resetButton", "click sword/origin", "click applyButton"),
        Filter("What is cancelled changes nothing", "click allSelectButton", "click cancelButton"),
        Check("Those with a sword are left", () => _isFiltered && ShowsOnly(character =>
            character.EquippedWeaponType == (int)UIConstant.WeaponType.SWORD)),
        Filter("Nobody fits", "click resetButton", "click rarity6/origin", "click applyButton", "see emptyMessage"),
        Filter("All again", "click allSelectButton", "click applyButton", "expect filterButton/label \"Filter\""),
        WindowStep("Choose fire", "click buttonArrow", "pause 0.2", "click iconList/fire/button", "click buttonArrow"),
        Filter("That element stays", "click resetButton", "click attributes/wind/origin", "click applyButton"),
        Check("Those of fire are left", () => ShowsOnly(character => character.Attribute == (int)AttributeType.FIRE)),
        WindowStep("Every element", "click buttonArrow", "pause 0.2", "click iconList/all/button", "click buttonArrow"),
        Check("Everybody is back", () => ShowsOnly(_ => true)),
        WindowStep("Mark an element", "click marks/fire/origin"),
        Check("Somebody is marked", () => View.characters.listItems.Any(cell => cell.item.entity.isSelected)),
    ];

    private UISampleCharacterList View => _handler!.view;

    /// <summary>
    /// Sorting and filtering use the one _modal field, which holds the graph opened last; OpenAsync
    /// must have stored it before either method is called.
    /// </summary>
    public void RemoveSortState() => Shell.RemoveModule(_modal!);
    public void RemoveFilterState() => Shell.RemoveModule(_modal!);
    public void OnUpdateSortKey() => Refresh();
    public void OnUpdateSortOrder() => Refresh();

    public void OnUpdateFilter(bool isFiltered)
    {
        _isFiltered = isFiltered;
        Refresh();
    }

    protected override async Task OnLoadAsync()
    {
        await SignInAsync();
        await base.OnLoadAsync();
        await _characters.LoadAsync();
        _config = new CharacterCollectionConfig(this, baseName: null);
        var layout = await LoadAsync<Template>(UIAssetLoader<UISampleCharacterList>.Address);
        _handler = UIViewPool.AddView<UISampleCharacterList>(layout);
        View.Initialize(new UISampleCharacterList.Entity
        {
            sortButton = { onClick = () => OpenAsync("Characters/Sort").Forget() },
            filterButton = { onClick = () => OpenAsync("Characters/Filter").Forget() },
            element = { onSelect = Choose },
        });
        // Marks play no part in the search, but RecordOf turns them into isSelected, so the
        // records have to be built again.
        View.marks.onCheckChanged = (_, _) => Refresh();
        Refresh();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        UIViewHandler.SafeDestroy(ref _handler);
    }

    private static PageStep Filter(string name, params string[] lines) =>
        WindowStep(name, ["click filterButton", .. lines, "gone UICharacterFilterModal"]);

    /// <summary>
    /// Compares as sets, so order doesn't matter, but a character missing and one too many both
    /// fail. An empty grid fails as well; otherwise it would pass whenever nobody fits.
    /// </summary>
    private bool ShowsOnly(Func<ModelCharacter, bool> fits) =>
        _shown.Length > 0 && _shown.ToHashSet().SetEquals(_characters.GetsSync(fits));

    private async Task OpenAsync(string graph) =>
        _modal = await Shell.RunAsync(graph, own => own.BindInstance(_config));

    /// <summary>An element that is chosen here can't be changed in the filter modal.</summary>
    private void Choose(AttributeType element)
    {
        // NONE gives true: the modal may change elements again and every value is listed. FIRE
        // gives false and leaves the list [FIRE]. This goes past the modal and its callbacks,
        // hence the Refresh of its own.
        var isFree = _config.Filter.EnableAttributeType = element == AttributeType.NONE;
        _config.Filter.AttributeTypes = isFree ? [.. Enum.GetValues<AttributeType>()] : [element];
        Refresh();
    }

    private void Refresh()
    {
        // Comes first, as the count, the grid and the empty message are all taken from _shown.
        // With 12 of 30 characters left, the count reads "12/30".
        _shown = _characters.Find(_config.Sort, _config.Filter);
        View.count.Set($"{_shown.Length}/{_characters.GetsSync().Count()}");
        View.characters.Set([.. _shown.Select(RecordOf)]);
        View.collection.OnChangeSortLabel(_config.Sort.Key, _config.Sort.Order);
        View.collection.OnChangeFilterLabel(_isFiltered);
        View.collection.OnChangeEmptyMessage(_shown.Length == 0);
    }

    /// <summary>
    /// The number on a thumbnail follows the sort key, so a new key needs new records even where
    /// the order stays the same. A mark of NONE selects everybody; other marks select the
    /// characters whose attribute has the same number.
    /// </summary>
    private XIUICharacterThumbnail.Entity RecordOf(ModelCharacter character) => new()
    {
        thumb = character.Thumbnail,
        rarity = character.CurrentRarity,
        attributeIcon = character.Attribute,
        weaponIcon = character.EquippedWeaponType,
        displayStatus = UIConstantConverter.ConvertToStatusType(_config.Sort.Key),
        parameterValue = character.GetParameterValue(_config.Sort.Key),
        isSelected = View.marks.GetCheckedAttributeTypes()
            .Any(marked => marked == AttributeType.NONE || (int)marked == character.Attribute),
    };
}
