/*
 * Feeds the modals of the party screens, and the item edit view, with sample entities and keeps
 * the choices made in them. The title modal holds two lists with at most one cell set in each, and
 * the item editor an ordered list of up to three taken items; click handlers in the entities
 * change these and then refresh the view. The remaining previews only fill in data or log what the
 * view reports.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

public sealed class UIPartyTitleChangeModalTestController
    : VkoUITestControllerInOutBase<UIPartyTitleChangeModal, UIPartyTitleChangeModal.Entity>
{
    /// <summary>
    /// entity.titles points at one of these two, so flags set through it stay with the list when
    /// the tab changes.
    /// </summary>
    private XIUIPartyTitleCell.Entity[] _titles = [], _efficacyList = [];

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose a name", "click cell0/button", "click cell1/button"),
        Check("Only the last is set", () => _titles.Single(cell => cell.isSet) == _titles[1] && !IsSetButtonEnabled),
        Step("Choose an effect", "click efficacyTab", "click cell0/button"),
        Check("Now it can be set", () => IsSetButtonEnabled),
    ];

    /// <summary>
    /// Needs a set cell in both lists: after a name alone the button stays off, after an effect too
    /// it goes on.
    /// </summary>
    private bool IsSetButtonEnabled => _titles.Any(cell => cell.isSet) && _efficacyList.Any(cell => cell.isSet);

    protected override UIPartyTitleChangeModal.Entity CreateEntity()
    {
        _titles = CreateTable<XIUIPartyTitleCell.Entity>(9, Fill);
        _efficacyList = CreateTable<XIUIPartyTitleCell.Entity>(4, Fill);
        return new()
        {
            titles = _titles,
            currentTitle = { name = "Title", efficacy = "Effect", trophyType = UIConstant.TitleTrophyType.GOLD },
            titleTab = { onClick = () => Show(_titles) },
            efficacyTab = { onClick = () => Show(_efficacyList) },
        };
    }

    protected override void OnSet() => entity.isSetButtonEnabled = IsSetButtonEnabled;

    private void Show(XIUIPartyTitleCell.Entity[] list)
    {
        entity.titles = list;
        Set();
    }

    private void Fill(int i, XIUIPartyTitleCell.Entity cell)
    {
        (cell.name, cell.efficacy, cell.trophyType) = ($"Title {i}", "Effect", (UIConstant.TitleTrophyType)(i % 4));
        cell.button.onClick = () =>
        {
            // Clears the shown list except for the clicked cell, which flips. Its old flag is read
            // before the new one is written, so clicking cell0 and then cell1 leaves only cell1
            // set, and clicking cell1 again leaves none.
            foreach (var other in entity.titles!) other.isSet = other == cell && !cell.isSet;
            view.SetButtonEnabled(IsSetButtonEnabled);
            view.titles.Refresh();
        };
    }
}

public sealed class UIPartyItemDetailsModalTestController
    : QuestPreview<UIPartyItemDetailsModal, UIPartyItemDetailsModal.Entity>
{
    private const int PartyItemCreateNum = 3;

    protected override UIPartyItemDetailsModal.Entity CreateEntity() => new()
    {
        partyItems = CreateTable<XIUIPartyItemDetailsItem.Entity>(PartyItemCreateNum, (i, item) =>
        {
            (item.icon, item.itemName, item.itemLimitNum) = (AnyItem(), $"Item {i + 1}", Random.Next(150));
            item.itemDescription = "What the item does stands here.";
            // The first two of the three items are enabled and the last is disabled, so both
            // states are on display.
            item.state = i < 2 ? XIUIPartyItemDetailsItem.State.Enable : XIUIPartyItemDetailsItem.State.Disable;
        }),
    };
}

public sealed class UIAutoFormationSettingModalTestController
    : VkoUITestControllerInOutBase<UIAutoFormationSettingModal, UIAutoFormationSettingModal.Entity>
{
    /// <summary>
    /// The entity ticks only FIRE, hence FIRE among the ticked, WATER among the rest and a count of
    /// 1.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Say what is ticked", () => Log(string.Join(", ", view.GetCheckedAttributeTypes(true)))),
        CheckLogged("FIRE"),
        Step("Say what isn't", () => Log(string.Join(", ", view.GetCheckedAttributeTypes(false)))),
        CheckLogged("WATER"),
        Step("Count them", () => Log($"{view.attributeCheckedCount} ticked")),
        CheckLogged("1 ticked"),
    ];

    protected override UIAutoFormationSettingModal.Entity CreateEntity()
    {
        // Logs the change together with the count at that moment, so a tick by hand can be
        // followed in the log.
        view.onAttributeCheckChanged = (type, isOn) => Log($"{type} {isOn}, {view.attributeCheckedCount} ticked");
        return new() { attributeCheckEntities = [new() { type = UIConstant.AttributeType.FIRE, isChecked = true }] };
    }
}

/// <summary>The screen and the modal behave alike.</summary>
public abstract class ItemEditPreview<TView, TEntity> : QuestPreview<TView, TEntity>
    where TView : UIItemEditBase, IHasEntity<TEntity>
    where TEntity : UIItemEditBase.Entity, new()
{
    private const int Slots = 3;

    /// <summary>
    /// The order of tapping is the order of the slots: the item at index 0 has slot 1.
    /// </summary>
    private readonly List<XIUIItemEditBattleItem.Entity> _battleItems = [];

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap four", "click cell0/button", "click cell1/button", "click cell2/button", "click cell3/button"),
        Step("Put the first back", "click cell0/button", "expect cell2/slotIndex 2"),
        Check("The fourth was not taken", () => !entity.battleItems![3].isAssigned),
    ];

    protected override TEntity CreateEntity() => new()
    {
        notes = "Hold an item to read about it.",
        battleItems = CreateTable<XIUIItemEditBattleItem.Entity>(14, (i, cell) =>
        {
            (cell.name, cell.amount, cell.itemCount) = ($"Item {i + 1}", $"{Random.Next(999)}", Random.Next(1, 6));
            cell.item = new() { thumb = AnyItem(), button = { onClick = () => Toggle(cell) } };
        }),
    };

    /// <summary>
    /// Tapping a taken item gives its slot back; another is taken if fewer than three are, else
    /// ignored. Numbering starts over afterwards so that no gap stays: with cells 0, 1 and 2 taken,
    /// a tap on cell 3 does nothing, and a tap on cell 0 moves cells 1 and 2 to slots 1 and 2.
    /// </summary>
    private void Toggle(XIUIItemEditBattleItem.Entity cell)
    {
        if (_battleItems.Remove(cell)) cell.UnAssignSlot();
        else if (_battleItems.Count < Slots) _battleItems.Add(cell);
        foreach (var (index, taken) in _battleItems.Index()) taken.AssignSlotAt(index + 1);
        view.battleItems.Refresh();
    }
}

public sealed class UIItemEditModalTestController : ItemEditPreview<UIItemEditModal, UIItemEditModal.Entity>;

public sealed class UIItemEditViewTestController : ItemEditPreview<UIItemEditView, UIItemEditView.Entity>;

public sealed class UISkillDetailsModalTestController
    : VkoUITestControllerInOutBase<UISkillDetailsModal, UISkillDetailsModal.Entity>
{
    private const int ListItemCreateNum = 2;

    protected override UISkillDetailsModal.Entity CreateEntity() => new()
    {
        specialAttackInfo = Row("Special attack"),
        skillInfos = [.. Enumerable.Range(1, ListItemCreateNum).Select(number => Row($"Skill {number}"))],
        passiveSkillInfo = Row("Support skill"),
    };

    /// <summary>
    /// The level is 1 to 9, as the upper bound is exclusive.
    /// </summary>
    private XIUIDetailsInfoItem.Entity Row(string name) => new()
    {
        icon = GetRandomPath("ImageAssets/Thumb/Skill/{0}"),
        infoName = name,
        infoLv = Random.Next(1, 10),
        infoDescription = "What the skill does stands here.",
    };
}

public sealed class UISetOptionDetailsModalTestController
    : VkoUITestControllerInOutBase<UISetOptionDetailsModal, UISetOptionDetailsModal.Entity>
{
    protected override UISetOptionDetailsModal.Entity CreateEntity() => new()
    {
        protectorInfo =
        {
            infoName = "Hearthkeeper", infoDescription = "10% more HP.", efficacyType = EquipmentOptionEfficacyType.HP,
        },
        accessoryInfo = { state = XIUIDetailsInfoItem.State.DISABLE, infoDescription = "No set is worn." },
    };
}
