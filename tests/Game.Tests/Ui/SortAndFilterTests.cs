using static VkoUI.FriendListContentContainerSetting;
using static VkoUI.UIConstant;

namespace Tarnel.Tests.Ui;

public sealed class SortAndFilterTests : IDisposable
{
    private readonly ViewStage _stage = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Lists_of_one_name_share_their_order_but_not_their_filter()
    {
        var root = _stage.Game.Get<CharacterCollectionConfig>();
        (root.Sort.Key, root.Sort.Order, root.Filter.Rarities) = (SortKey.SORT_BY_HP, SortOrder.ORDER_BY_ASCENDING, []);
        new CharacterCollectionConfig(null, "").Sort.Key = SortKey.SORT_BY_LUCK;
        Friends(FriendListTab.REQUESTING).SortKey = SortButtonLabelType.LAST_LOGIN;

        var next = new CharacterCollectionConfig(null, "Character");
        Assert.Same(root, _stage.Game.Get<CharacterCollectionConfig>());
        Assert.Equal((SortKey.SORT_BY_HP, SortOrder.ORDER_BY_ASCENDING), (next.Sort.Key, next.Sort.Order));
        Assert.Equal(6, next.Filter.Rarities.Count);
        Assert.Equal(SortKey.SORT_BY_RARITY, new MemoryGemListConfig(null).Sort.Key);
        Assert.Equal(SortKey.SORT_BY_RARITY, new CharacterCollectionConfig(null, "").Sort.Key);
        Assert.Equal(1, _stage.Game.Preferences.GetInt("friendWaitRequestingSortKey"));
        Assert.Equal(SortButtonLabelType.PLAYER_LV, Friends(FriendListTab.FRIEND_LIST).SortKey);

        static FriendListSortConfig Friends(FriendListTab tab) =>
            new(tab, SortButtonLabelType.PLAYER_LV, SortDirectionButtonLabelType.BOTTOM_TO_TOP_ORDER);
    }

    [Fact]
    public void The_filter_modal_hides_nothing_with_all_ticked_and_keeps_a_locked_element()
    {
        var shell = _stage.Game.Await(ShellState.OpenAsync(_stage.Game.Container));
        var filter = _stage.Game.Get<CharacterCollectionConfig>().Filter;

        Apply();
        Assert.True(filter.IsOn(WeaponType.NONE) && filter.IsOn(AttributeType.ALL));
        Assert.False(filter.IsFiltered);

        Apply("click resetButton");
        Assert.True(filter.IsFiltered && filter.IsOnOrAllOff(Rarity.RARITY_1));

        (filter.AttributeTypes, filter.EnableAttributeType) = ([AttributeType.MOON], false);
        Apply("click allSelectButton", "click resetButton", "click wind/origin", "click knife/origin");
        Assert.Equal([AttributeType.MOON], filter.AttributeTypes);
        Assert.Equal([WeaponType.KNIFE], filter.WeaponTypes);
        Assert.Empty(filter.Rarities);

        void Apply(params string[] steps)
        {
            _stage.Game.Await(shell.RunAsync("Characters/Filter"));
            _stage.Play([.. steps, "click applyButton", "gone UICharacterFilterModal"]);
        }
    }

    [Fact]
    public void The_header_says_how_the_list_is_sorted_and_filtered()
    {
        _stage.Game.Await(ShellState.OpenAsync(_stage.Game.Container));
        var asset = _stage.Game.Get<AssetStore>().Load<Template>("parts/UISortGroupButton");
        var template = _stage.Game.Await(asset.AsTask());
        var header = template.Create(CanvasContainer.GetDefaultUICanvas().Object).Get<UISortGroupButton>()!;
        header.UpdateSortButton(SortKey.SORT_BY_KIND, SortOrder.ORDER_BY_DESCENDING);
        header.UpdateFilterButton(true, "List.Weapon");
        _stage.Play(
            "expect sortButton/label \"Kind, descending\"", "expect filterButton/label \"Weapon Filtered\"",
            "see filterButton/selected");
    }

    [Fact]
    public void A_group_of_boxes_reports_only_changes_and_leaves_boxes_without_a_record()
    {
        var group = _stage.Make<XIUIFilterEquipmentTypeListExtends>(
            "<Object from='parts/XIUIFilterEquipmentTypeListExtends'/>");
        group.SetCheckByFilteredList([EquipmentType.HEAD, EquipmentType.RING]);
        group.Set([Ticked(), Ticked()]);
        _stage.Play("click head/origin");

        Assert.Equal(["BODY True", "HEAD False"], _heard);
        Assert.Equal([EquipmentType.BODY, EquipmentType.RING], group.FilteredList);
        Assert.Equal(EquipmentType.ARM, group.GetFilterItemByFilterIndex(3).filterType);
        Assert.Same(group.list[0], group.GetFilterItemByFilterTarget(EquipmentType.NONE));

        XIUIFilterEquipmentType.Entity Ticked() =>
            new() { isChecked = true, onValueChanged = (type, isChecked) => _heard.Add($"{type} {isChecked}") };
    }

    [Fact]
    public void Plain_boxes_are_found_by_the_first_entry_of_their_value()
    {
        var group = _stage.Make<UIFilterWeaponDataList>("""
            <UIFilterWeaponDataList>
              <with.UIFiltersCheckBoxList/>
              <filters><filter type="BOW" checkBox="b"/><filter type="BOW" checkBox="a"/></filters>
              <Object name="a" from="parts/XIUICheckBox"/><Object name="b" from="parts/XIUICheckBox"/>
            </UIFilterWeaponDataList>
            """);
        var boxes = group.Get<UIFiltersCheckBoxList>()!.GetAllCheckBox();
        Assert.Same(boxes[1], group.GetData(Filter.WeaponType.BOW)!.checkBox);
        Assert.Null(group.GetData(Filter.WeaponType.AXE));
    }

    [Theory]
    [InlineData("true", "WATER True, FIRE True", 2)]
    [InlineData("false", "WATER True, WATER False, FIRE True", 1)]
    public void Boxes_of_elements_untick_each_other_where_only_one_may_be_chosen(string many, string heard, int count)
    {
        var group = _stage.Make<UIAttributeTypeMultiCheckBox>(
            $"<UIAttributeTypeMultiCheckBox from='parts/UIAttributeTypeMultiCheckBox' isMultipleSelection='{many}'/>");
        group.onCheckChanged = (type, isChecked) => _heard.Add($"{type} {isChecked}");
        group.SetCheck([new() { type = AttributeType.WATER, isChecked = true }, new() { type = AttributeType.ALL }]);
        _stage.Play("click fire/origin");
        group.SetCheck(AttributeType.FIRE, true);
        group.SetCheckBoxEntity(AttributeType.FIRE, new XIUICheckBox.Entity());

        Assert.Equal((heard, count), (string.Join(", ", _heard), group.checkedCount));
        group.ClearCheckAll();
        Assert.Equal(9, group.GetCheckedAttributeTypes(false).Count);
    }

    [Fact]
    public void The_closed_selector_shows_its_element_alone_however_fast_it_was_folded()
    {
        var selector = _stage.Make<XIUIAttributeSelector>("<Object from='parts/XIUIAttributeSelector'/>");
        selector.Set(new() { focusedAttributeType = AttributeType.WIND, onSelect = type => _heard.Add($"{type}") });

        // The first tap is on the icon itself, and only opens the row.
        _stage.Play("tap 932 540", "click buttonArrow", "pause 0.3");
        AssertAlone(AttributeType.WIND);

        _stage.Play("click buttonArrow", "pause 0.2", "click earth/button", "click dark/button", "click buttonArrow");
        _stage.Play("pause 0.3");
        AssertAlone(AttributeType.DARK);
        Assert.Equal(["EARTH", "DARK"], _heard);

        void AssertAlone(AttributeType type)
        {
            var shown = Assert.Single(
                selector.Object.GetBelow<XIUIAttributeSelectorIcon>(), icon => icon.canvasGroup.Alpha > 0);
            Assert.Equal(
                (type, XIUIAttributeSelector.CLOSED_ICON_POS),
                (shown.attributeType, shown.rectTransform.AnchoredPosition));
            Assert.All(selector.Object.GetBelow<UICanvasRendererExtends>(), mark => Assert.Equal(0, mark.alpha));
        }
    }
}
