/*
 * Builds sample entities for two co-op party views and gives the scripted steps that exercise
 * them. Both controllers take their teams from AnyTeam, which the shared base fills with random
 * members, so the values differ from run to run while the steps stay the same. A step that needs
 * another state changes the existing entity and calls Set, and later steps can check the outcome.
 */
namespace VkoUI;

/// <summary>The samples that the views of co-op parties share.</summary>
public abstract class MultiPartyPreview<TView, TEntity> : PartyPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected XIUIMultiPartyTeam.Entity AnyTeam()
    {
        XIUIPartyMember.Entity[] members =
            [.. Enumerable.Range(0, 3).Select(_ => AnyMember<XIUIPartyMember.Entity>())];
        // GroupBy keeps the order in which attributes first turn up, and among three members only
        // one attribute can occur more than once, so the first such group is the only one.
        // Attributes A, B, A give [0, 2]; three different ones give null, which also leaves the
        // bonus null.
        var match = members.Index().GroupBy(member => member.Item.character.attributeType)
            .FirstOrDefault(same => same.Count() > 1)?.Select(member => member.Index).ToArray();
        return new()
        {
            main = members[0], sub = members[1], sub2 = members[2],
            attributeMatch = match, attributeMatchBonus = match is null ? null : [25, 50, 70],
        };
    }
}

public sealed class UIMultiPartyFormationViewTestController
    : MultiPartyPreview<UIMultiPartyFormationView, UIMultiPartyFormationView.Entity>
{
    private const int PartyCount = 8;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Equipment", "click toggleButton", "see cell1/main/equipment"),
        Step("Statuses and faces", "click toggleButton", "click toggleButton", "gone cell1/main/equipment"),
        Step("The next party", "click rightArrow", "pause 0.8"),
        CheckLogged("Party 4"),
        Step("Over a room", () => ShowAs(UIMultiPartyFormationView.UIViewType.MODAL)),
    ];

    protected override UIMultiPartyFormationView.Entity CreateEntity() => new()
    {
        partySelection =
        {
            partyList = CreateTable<XIUIMultiParty.Entity>(PartyCount, (i, party) =>
            {
                (party.team, party.partyItem.item1, party.title.titleName) = (AnyTeam(), AnyItem(), $"Title {i + 1}");
                // The upper bound is exclusive, so this draws 1 or 2.
                party.title.titleTrophyType = (UIConstant.TitleTrophyType)Random.Next(1, 3);
            }),
            focusedIndex = 3,
            onSlideFinished = number => Log($"Party {number}"),
        },
    };

    private void ShowAs(UIMultiPartyFormationView.UIViewType type)
    {
        entity.uiViewType = type;
        Set();
    }
}

public sealed class UIMultiPartyDetailsModalTestController
    : MultiPartyPreview<UIMultiPartyDetailsModal, UIMultiPartyDetailsModal.Entity>
{
    /// <summary>
    /// The entity starts with a host, so the guest step has to come before the check that
    /// leaveButton is gone.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Equipment", "click toggleButton", "see main/equipment"),
        Step("For a guest", () => ShowTo(isHost: false)),
        Step("No way to send anybody away", "gone leaveButton"),
        Step("For the host", () => ShowTo(isHost: true)),
    ];

    protected override UIMultiPartyDetailsModal.Entity CreateEntity() =>
        new() { team = AnyTeam(), playerNumber = "2", userName = "<b>Pell of the Ferry", isHost = true };

    private void ShowTo(bool isHost)
    {
        entity.isHost = isHost;
        Set();
    }
}
