/*
 * Previews the party screens: the formation ring, the party and support formations and the party
 * builder. AnyMember supplies random members to views that derive from the shared base. In the
 * builder, _selected says which place receives a pick: clicking a slot moves it, and clicking a
 * character or gem writes that object into the chosen place and updates the teams. Steps depend on
 * those before them, as toggles and the switch between characters and gems carry over.
 */
using static Tarnel.PartyBuildConfig;
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The samples that the views of parties share.</summary>
public abstract class PartyPreview<TView, TEntity> : QuestPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    /// <summary>
    /// T decides the concrete entity, so one method serves co-op, party and support members. The
    /// braces after equipment and status have no new, so they write into objects that a fresh T
    /// must already hold.
    /// </summary>
    protected T AnyMember<T>() where T : XIUIMemberBase.Entity, new()
    {
        var member = new T
        {
            character = AnyCharacter(),
            memoryGem = AnyGem(),
            equipment =
            {
                hasAccessoryBonus = true, accessorySetOptionType = EquipmentOptionEfficacyType.HP,
                isLockEquipButton = false, isSetOptionDetailsButton = false,
            },
            status =
            {
                hp = Random.Next(100, 9999), mp = Stat(), physicalAttack = Stat(), physicalDefence = Stat(),
                magicalAttack = Stat(), magicalDefence = Stat(), luck = Stat(),
            },
        };
        // Runs after the initializer because it goes through the pieces of the finished member and
        // gives them a picture apiece.
        foreach (var piece in member.equipment.Pieces)
            piece.equipmentThumb.thumb = GetRandomPath("ImageAssets/Thumb/Equipment/{0}");
        return member;

        // Yields 1 to 254; the upper bound is exclusive.
        int Stat() => Random.Next(1, 255);
    }
}

public sealed class UIFormationTopViewTestController
    : VkoUITestControllerInOutBase<UIFormationTopView, UIFormationTopView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Wait for the ring", "pause 2"),
        CheckLogged("In animation finished"),
        Step("Take it away", () => view.StartOutAnimation()),
        Step("Wait", "pause 2"),
        CheckLogged("Out animation finished"),
        Step("Bring it back", () => view.StartInAnimation()),
    ];

    protected override UIFormationTopView.Entity CreateEntity() => new()
    {
        circleSelector =
        {
            circleItems = CreateTable<UITopMenuCircleItem.Entity>(7, (i, item) => item.circleButton.itemType = i),
        },
        onFinishedIn = () => Log("In animation finished."),
        onFinishedOut = () => Log("Out animation finished."),
    };

    protected override void OnSetViewUpdateAfter()
    {
        // Only the first set plays the animation, so setting the entity again doesn't bring the
        // ring in twice.
        if (IsFirstSet) view.StartInAnimation();
    }
}

public sealed class UIPartyFormationViewTestController : PartyPreview<UIPartyFormationView, UIPartyFormationView.Entity>
{
    private const int PartyCount = 8;

    /// <summary>
    /// toggleButton goes round in three clicks: equipment, statuses, faces. The title turned over
    /// in cell0 has to stay turned after a slide away and back, while cell1 keeps to its own.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Equipment", "click toggleButton", "see cell0/team1/main/equipment"),
        Step("Statuses", "click toggleButton", "see cell0/team3/sub/status"),
        Step("Faces", "click toggleButton", "gone cell0/team3/sub/status"),
        Step("Turn the title over", "click cell0/titleToggleButton", "expect cell0/titleText \"Effect 1\""),
        Step("The next party", "click rightArrow", "pause 0.8"),
        CheckLogged("Party 2"),
        Step("Its title is its own", "expect cell1/titleText \"Title 2\""),
        Step("Back", "click leftArrow", "pause 0.8", "expect cell0/titleText \"Effect 1\""),
    ];

    protected override UIPartyFormationView.Entity CreateEntity() => new()
    {
        partySelection =
        {
            partyList = CreateTable<XIUIParty.Entity>(PartyCount, Fill),
            onSlideFinished = number => Log($"Party {number}"),
        },
    };

    /// <summary>
    /// Team 1 matches, team 2 doesn't, and team 3 matches for odd indices, so neighbouring parties
    /// differ. Titles count from 1: index 1 is Title 2, which the steps expect in cell1.
    /// </summary>
    private void Fill(int index, XIUIParty.Entity party)
    {
        (party.team1, party.team2, party.team3) = (AnyTeam(isMatch: true), AnyTeam(false), AnyTeam(index % 2 == 1));
        party.partyItem.item1 = AnyItem();
        (party.title.titleName, party.title.titleEfficacy) = ($"Title {index + 1}", $"Effect {index + 1}");
        party.title.titleTrophyType = (UIConstant.TitleTrophyType)Random.Next(1, 3);
    }

    private XIUIPartyTeam.Entity AnyTeam(bool isMatch)
    {
        var (main, sub) = (AnyMember<XIUIPartyMember.Entity>(), AnyMember<XIUIPartyMember.Entity>());
        // Both members come with attributes of their own, so the sub's is overwritten to make the
        // outcome certain: the same as the main's for a match, the next value otherwise.
        sub.character.attributeType = main.character.attributeType + (isMatch ? 0 : 1);
        return new() { main = main, sub = sub, attributeMatch = isMatch ? [0, 1] : [] };
    }
}

public sealed class UISupportFormationViewTestController
    : PartyPreview<UISupportFormationView, UISupportFormationView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Equipment", "click toggleButton", "see all/equipment"),
        Step("Statuses", "click toggleButton", "see fire/status"),
        Step("Faces", "click toggleButton", "gone fire/status"),
    ];

    /// <summary>
    /// Seven places get a member, while moon and wood are marked blank.
    /// </summary>
    protected override UISupportFormationView.Entity CreateEntity() => new()
    {
        all = Any(), earth = Any(), wind = Any(), water = Any(), fire = Any(), dark = Any(), light = Any(),
        moon = { isBlank = true }, wood = { isBlank = true },
    };

    private XIUISupportMember.Entity Any() => AnyMember<XIUISupportMember.Entity>();
}

public sealed class UIPartyBuildViewTestController : PartyPreview<UIPartyBuildView, UIPartyBuildView.Entity>
{
    private const int ThumbCount = 40, Teams = 3, TeamSize = 2;

    /// <summary>
    /// Counts places across the teams, from 0 to 5. With two to a team, 5 is team 2, place 1, by
    /// division and remainder.
    /// </summary>
    private int _selected;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Put somebody in", "click characters/cell3/button"),
        Check("The place shows that one", () => Selected.characterSlot.character == entity.characters![3]),
        Step("Sort by luck", () => OnChangeSortKey(SortKey.SORT_BY_LUCK, SortOrder.ORDER_BY_DESCENDING)),
        Step("Filtered", () => OnFiltered(true)),
        Step("Point at one", () => view.FocusTutorialCharacterAt(2)),
        Step("Hold the list still", () => view.SetCharacterScrollEnabled(false)),
        Step("Let it go", () => view.SetCharacterScrollEnabled(true)),
        Step("In the abyss", () => SetAbyssMode(true)),
        Step("Out of it", () => SetAbyssMode(false)),
        Step("The gems", "click changeButton", "click memoryGems/cell1/button"),
        Check("The place shows that gem", () => Selected.memoryGemSlot.memoryGem == entity.memoryGems![1]),
        Step("The characters", "click changeButton"),
    ];

    /// <summary>
    /// Looked up anew at each use, so handlers made in CreateEntity write to the place selected at
    /// the time of the click.
    /// </summary>
    private XIUIPartyBuildTeamMember.Entity Selected =>
        entity.teams![_selected / TeamSize].members![_selected % TeamSize];

    /// <summary>
    /// Changes which figure the cells display and the sort shown, but doesn't reorder the
    /// characters itself.
    /// </summary>
    public void OnChangeSortKey(SortKey key, SortOrder order)
    {
        foreach (var cell in entity.characters!) cell.displayStatus = UIConstantConverter.ConvertToStatusType(key);
        (entity.displaySortKey, entity.displaySortOrder) = (key, order);
        Set();
    }

    public void OnFiltered(bool isFiltered)
    {
        entity.isFiltered = isFiltered;
        Set();
    }

    public void SetAbyssMode(bool isOn)
    {
        foreach (var cell in entity.characters!) cell.isDisplaySortieInfo = isOn;
        // Only the cells have changed, so just their list is handed to the view.
        view.characters.Set(entity.characters);
    }

    protected override UIPartyBuildView.Entity CreateEntity() => new()
    {
        partyNumber = 1,
        characters = CreateTable<XIUICharacterThumbnail.Entity>(ThumbCount, (_, cell) =>
        {
            (cell.thumb, cell.rarity, cell.limitBreakCount) = (AnyFace(), Random.Next(1, 6), Random.Next(1, 9));
            cell.button.onClick = () => Pick(() => Selected.characterSlot.character = cell);
        }),
        memoryGems = [.. Enumerable.Range(0, ThumbCount).Select(_ => PickableGem())],
        teams = CreateTable<XIUIPartyBuildTeam.Entity>(Teams, (id, team) =>
        {
            team.teamId = id;
            team.members = CreateTable<XIUIPartyBuildTeamMember.Entity>(TeamSize, (place, member) =>
            {
                // The inverse of the lookup in Selected: team 1, place 0 gives 2.
                member.memberId = id * TeamSize + place;
                member.characterSlot.button.onClick =
                    member.memoryGemSlot.button.onClick = () => Select(member.memberId);
            });
        }),
    };

    protected override void OnSet() => view.SetFormation(Formation.CHARACTER);
    /// <summary>
    /// The selection lives in the controller, so the view is told of it again after an update.
    /// </summary>
    protected override void OnSetViewUpdateAfter() => view.SelectMember(_selected);

    private XIUIMemoryGemThumbnail.Entity PickableGem()
    {
        var gem = AnyGem();
        gem.button.onClick = () => Pick(() => Selected.memoryGemSlot.memoryGem = gem);
        return gem;
    }

    private void Select(int memberId)
    {
        // The assignment comes before the call, so the view and later picks agree on the place. Id
        // 3 logs Team 1 Member 1.
        view.SelectMember(_selected = memberId);
        Log($"Team {memberId / TeamSize} Member {memberId % TeamSize}");
    }

    private void Pick(Action put)
    {
        // The entity must hold the pick before UpdateTeams runs, since that call passes no data of
        // its own.
        put();
        view.UpdateTeams();
    }
}
