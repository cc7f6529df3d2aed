/*
 * Fills a waiting room and drives its view through speech, stamps, chat, closing, a change of size
 * and a guest's button. Some steps call the view directly, while two first change the entity that
 * the preview holds. Room builds the sample for a given number of seats, so the first room of
 * three and the later one of six follow the same rules.
 */
using static VkoUI.XIUIMultiWaitingRoomPlayerCell;

namespace VkoUI;

public sealed class UIMultiWaitingRoomViewTestController
    : PeoplePreview<UIMultiWaitingRoomView, UIMultiWaitingRoomView.Entity>
{
    private const string Hero = "Character/QvxMan/QvxManDefault/Field/QvxManDefaultSword/QvxManDefaultSword";
    private const string Enemy = "Enemy/Gloamhart/GloamhartDefault/Field/GloamhartDefault/GloamhartDefault";

    /// <summary>
    /// players[0] and players[1] are both taken in a room of three, so the speech and the stamp
    /// come from seats with somebody in them.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Somebody speaks", () => view.players[0].ShowMessage("I'll go ahead!")),
        Step("Somebody sends a stamp", () => view.players[1].ShowStamp("002")),
        Step("The chat has a new line", () => view.OnUpdateChatMessage("One moment!")),
        Step("It is shown", "contains chatMessage moment"),
        Step("Nobody else gets in", () =>
        {
            entity.isClosed = true;
            view.OnUpdateChatMessage("");
        }),
        Step("That is told", "see closedNote"),
        Step("Six seats", () => view.Set(Room(6))),
        Step("A guest", () =>
        {
            // Only the button's state changes here; the rest of the entity goes back to the view
            // as it was.
            entity.readyButton.state = XIUIMultiWaitingRoomReadyButton.State.READY;
            view.Set(entity);
        }),
    ];

    protected override UIMultiWaitingRoomView.Entity CreateEntity() => Room(3);

    private UIMultiWaitingRoomView.Entity Room(int seats) => new()
    {
        enemyPreview = Enemy,
        hint = "It sleeps standing up. Let it.",
        chatMessage = "<b>I'll go ahead!",
        information =
        {
            questTitle = "Old Drowse", roomId = "48201733", isPrivate = true, recommendCombatPower = [1230, 3],
            conditionLevelLimit = "30", conditionAutoPlay = "OK", conditionUncleared = "Everyone who has come this far",
        },
        readyButton =
        {
            state = XIUIMultiWaitingRoomReadyButton.State.QUEST_START, beforeAmount = 74, afterAmount = 60,
        },
        playes = CreateTable<Entity>(seats, (i, seat) =>
        {
            // The last seat is left as it was created and so stands empty: a room of 3 has 2
            // players, one of 6 has 5.
            if (i == seats - 1) return;
            (seat.userName, seat.playerNumber, seat.isSelf) = ($"<i>Player {i + 1}", i + 1, i == 0);
            seat.leaderImage = AnyFace();
            (seat.titleName, seat.titleTrophyType) = ("Lamplighter", UIConstant.TitleTrophyType.SILVER);
            seat.playerStatus = i == 1 ? PlayerStatus.READY : PlayerStatus.PREPARING;
            // The ready player at index 1 brings two members, the others three, so the view also
            // displays a short team.
            seat.members = CreateTable<XIUIMultiWaitingRoomTeamMember.Entity>(i == 1 ? 2 : 3, (place, member) =>
            {
                (member.character, member.level, member.rarity) = (place == 0 ? Hero : AnyFace(), 42 + place, 4);
                (member.combatPower.power, member.combatPower.condition) = (1480, UIConstant.CombatPowerCondition.UP);
                (member.epPercentage, member.isDisplayEpInfo) = (50, i == 0 && place == 1);
            });
        }),
    };
}
