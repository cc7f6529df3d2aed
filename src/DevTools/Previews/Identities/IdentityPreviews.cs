/*
 * Shows people in a list, in a details page with reward groups, and in a reward modal.
 * IdentityPreview makes the rows and rewards that the three previews share. The list keeps track
 * of the chosen row itself: a click goes to Choose, which moves the selection in the entity,
 * redraws the two rows concerned and changes the card picture.
 */
namespace VkoUI;

public abstract class IdentityPreview<TView, TEntity> : PeoplePreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    /// <summary>
    /// Row 9 is made as the selected one, which the list preview relies on for its starting choice.
    /// A table of nine rows or fewer has no selected row, as with the single person on the details
    /// page.
    /// </summary>
    protected XIUIIdentityListItem.Entity[] People(int n) => CreateTable<XIUIIdentityListItem.Entity>(n, (i, row) =>
    {
        (row.nameText, row.thumb, row.isNew, row.isSelected) = ($"Person {i + 1}", AnyFace(), i % 3 == 1, i == 9);
        (row.identityLv, row.identityPointNum) = (Random.Next(99), Random.Next(1000));
        // Reads the points set just above, so it must come after them. They lie in 0 to 999 and so
        // stay below the gauge's maximum.
        row.identityPointGauge = new() { max = 1000, value = row.identityPointNum };
        // Rows 0, 4, 8 and so on carry the mark; the others keep the enum's default value.
        row.badge.badgeType = i % 4 == 0 ? XIUIBadge.BadgeType.EXCLAMATION_MARK : default;
    });

    protected XIUIIdentityRewardItem.Entity[] Rewards(int first) =>
        [new() { icon = AnyGoods(first), description = "Goods x 3" }];
}

public sealed class UIIdentityListViewTestController : IdentityPreview<UIIdentityListView, UIIdentityListView.Entity>
{
    /// <summary>
    /// Must equal the index that People marks as selected; otherwise Choose would clear the wrong
    /// row and two would stay selected.
    /// </summary>
    private const int FirstSelectedID = 9;

    /// <summary>
    /// The index of the row now selected, kept in step with the isSelected flags by Choose.
    /// </summary>
    private int _selectedID = FirstSelectedID;

    /// <summary>
    /// Row 11 differs from the starting row 9, so Choose does not return early. The check goes
    /// through all the items, which also proves that row 9 was cleared.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose another", () => Choose(11)),
        Check("Only that is chosen", () => entity.items!.Index().All(row => row.Item.isSelected == (row.Index == 11))),
    ];

    protected override UIIdentityListView.Entity CreateEntity()
    {
        var people = People(40);
        // The loop variable is new on each pass, so each button keeps its own index.
        foreach (var (index, person) in people.Index()) person.button.onClick = () => Choose(index);
        return new() { items = people, cardImage = AnyCard(), focusItemIndex = FirstSelectedID };
    }

    private void Choose(int index)
    {
        // A click on the row already chosen changes nothing; without this it would still draw a
        // new card and play the animation.
        if (index == _selectedID) return;
        (entity.items![_selectedID].isSelected, entity.items[index].isSelected) = (false, true);
        // The old row is redrawn first, because the next line overwrites its index. Going from 9
        // to 11, this updates row 9 and the next line row 11.
        view.UpdateItemAt(_selectedID);
        view.UpdateItemAt(_selectedID = index);
        // One random card goes to both the entity and the view, so that the data and the picture
        // agree.
        view.cardImage.Set(entity.cardImage = AnyCard());
        view.DoCardImageAnimation();
    }
}

public sealed class UIIdentityDetailsListViewTestController
    : IdentityPreview<UIIdentityDetailsListView, UIIdentityDetailsListView.Entity>
{
    /// <summary>
    /// The number of reward groups, enough to cover the three cases made from the index below.
    /// </summary>
    private const int Groups = 20;

    protected override UIIdentityDetailsListView.Entity CreateEntity() => new()
    {
        cardImage = AnyCard(),
        personDetailsContainer =
        {
            personName = "Fenna", personSourceText = "Orvane", personCvText = "A marsh bird",
            personDescriptionText = "Speaks little before breakfast, and little after it.",
        },
        rewardContainer =
        {
            titleText = "Fenna",
            identityInfo = People(1)[0],
            rewardGroupItems = CreateTable<XIUIIdentityDetailsListRewardGroupItem.Entity>(Groups, (i, group) =>
            {
                // Groups 0 and 1 have both the group and its button disabled, group 2 has both at
                // their default, and from group 3 on only the button is disabled. So just one
                // group has a receive button that is not disabled.
                var off = XIUIIdentityDetailsListRewardGroupItem.State.DISABLE;
                (group.titleText, group.rewardItems) = (i + 1, Rewards(i));
                (group.state, group.receiveButtonState) = (i < 2 ? off : default, i == 2 ? default : off);
            }),
        },
    };
}

public sealed class UIIdentityRewardReceiveModalTestController
    : IdentityPreview<UIIdentityRewardReceiveModal, UIIdentityRewardReceiveModal.Entity>
{
    protected override UIIdentityRewardReceiveModal.Entity CreateEntity() =>
        new() { rewardTitleText = 3, rewardItems = Rewards(0) };
}
