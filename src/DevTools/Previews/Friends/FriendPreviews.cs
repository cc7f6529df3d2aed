/*
 * Fills the friend screens with made-up players and scripts the steps that try them out.
 * CreateEntity builds the data and its click handlers, while Operations lists steps whose order
 * matters, because later ones rely on what earlier ones left on the view. PeoplePreview supplies
 * random faces, cards and rows of players to the previews derived from it. In the friend list, a
 * tab click builds a fresh entity for that tab and sets it on the view.
 */
namespace VkoUI;

/// <summary>A preview with other players to show.</summary>
public abstract class PeoplePreview<TView, TEntity> : ShopPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected string AnyFace() => GetRandomPath("ImageAssets/Thumb/Character/{0}/face");
    /// <summary>
    /// The value from AnyFace goes in as the folder name, so this works only while AnyFace returns
    /// the bare name that stands for {0} and not a whole path.
    /// </summary>
    protected string AnyCard() => $"ImageAssets/Thumb/Character/{AnyFace()}/card";

    /// <summary>
    /// Mixes random values with values taken from the row index, so that a long enough list shows
    /// the variants in a fixed order: rarity runs 1 to 6 and starts over at row 6, and the trophy
    /// type repeats after four rows. The rank lies in 1 to 998, since the upper bound of
    /// Random.Next is exclusive.
    /// </summary>
    protected XIUIFriendListItem.Entity[] Players(int count, FriendListTab tab) =>
        CreateTable<XIUIFriendListItem.Entity>(count, (i, row) =>
        {
            (row.layout, row.rankNum, row.userNameText) = (tab, Random.Next(1, 999), $"<b>Player {i}");
            (row.userTitleName, row.userTitleTrophyType) = ($"Title {i}", (UIConstant.TitleTrophyType)(i % 4));
            (row.thumbnail.thumb, row.thumbnail.rarity) = (AnyFace(), i % 6 + 1);
            row.lastLoginTimeText = $"{Random.Next(1, 24)} hours ago";
        });
}

public sealed class UIFriendListViewTestController : PeoplePreview<UIFriendListView, UIFriendListView.Entity>
{
    private const int FRIEND_LIST_CREATE_NUM = 30, SEARCH_LIST_CREATE_NUM = 40;

    /// <summary>
    /// The search text has to be written while the search tab is open, and the check reads it back
    /// before the last step rebuilds the view for the friends tab.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Who asks", "click tabWaitApprovalButton", "see contentContainer"),
        Step("Whom one has asked", "click tabRequestingButton"),
        Step("Search", "click tabSearchButton", "see searchContentContainer", "gone contentContainer"),
        Step("Write an id", () => view.searchContentContainer.SetSearchText("100000001")),
        Check("It can be read", () => view.searchContentContainer.GetSearchText() == "100000001"),
        Step("The friends", "click tabFriendListButton", "see contentContainer"),
    ];

    protected override UIFriendListView.Entity CreateEntity() => Showing(FriendListTab.FRIEND_LIST);

    /// <summary>
    /// The handlers call Showing again only when clicked, so building one entity does not recurse.
    /// Each click draws new random players, and the search container is filled whichever tab is
    /// showing.
    /// </summary>
    private UIFriendListView.Entity Showing(FriendListTab tab) => new()
    {
        tabLayout = tab,
        tabFriendListButton = { onClick = () => view.Set(Showing(FriendListTab.FRIEND_LIST)) },
        tabWaitApprovalButton = { onClick = () => view.Set(Showing(FriendListTab.WAIT_APPROVAL)) },
        tabRequestingButton = { onClick = () => view.Set(Showing(FriendListTab.REQUESTING)) },
        tabSearchButton = { onClick = () => view.Set(Showing(FriendListTab.SEARCH)) },
        contentContainer = { items = Players(FRIEND_LIST_CREATE_NUM, tab), count = [FRIEND_LIST_CREATE_NUM, 999] },
        searchContentContainer = { items = Players(SEARCH_LIST_CREATE_NUM, FriendListTab.SEARCH) },
    };
}

public sealed class UIFriendSearchResultModalTestController
    : PeoplePreview<UIFriendSearchResultModal, UIFriendSearchResultModal.Entity>
{
    /// <summary>
    /// The modal shows a single player, so a table of one row is made and its first row taken.
    /// </summary>
    protected override UIFriendSearchResultModal.Entity CreateEntity() =>
        new() { searchResultInfo = Players(1, FriendListTab.FRIEND_LIST)[0] };
}

public sealed class UIFriendInvitationViewTestController
    : PeoplePreview<UIFriendInvitationView, UIFriendInvitationView.Entity>
{
    /// <summary>
    /// The two missions differ in progress by their index: the first holds 0 and 10, the second 1
    /// and 10.
    /// </summary>
    protected override UIFriendInvitationView.Entity CreateEntity() => new()
    {
        invitationCode = "ABCD2345",
        missions = CreateTable<XIUIFriendInvitationAchievementMission.Entity>(2, (i, cell) =>
            (cell.reward, cell.amount, cell.requirement, cell.progress) =
                (AnyGoods(i), 20, "A friend begins", [i, 10])),
    };
}

public sealed class UIFriendInvitationCodeModalTestController
    : VkoUITestControllerInOutBase<UIFriendInvitationCodeModal, UIFriendInvitationCodeModal.Entity>
{
    /// <summary>
    /// The code must be written before the click, because the handler reads it from the view at
    /// that moment. The expected log line repeats the handler's text with this code at its end, so
    /// change both together.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Write a code", () => view.SetInvitationCode("ABCD2345")),
        Step("Send it", "click okButton"), CheckLogged("入力された招待コード ABCD2345"),
    ];

    protected override UIFriendInvitationCodeModal.Entity CreateEntity() => new()
    {
        title = "Invitation", invitationMessage = "A friend lit a lamp for you.", inputMessage = "Code",
        warningMessage = "Only once.",
        okButton = { onClick = () => Log($"入力された招待コード {view.GetInvitationCode()}") },
    };
}
