/*
 * Shows the screens for entering, creating, joining and leaving a multiplayer room with sample
 * data. The top screen has a carousel of parties, whose position the script reads back from the
 * entity after each arrow. The settings dialog only logs what is changed, and the script looks for
 * that line. The room list can be rebuilt by its own button, which gives the new rooms straight to
 * the view.
 */
namespace VkoUI;

public sealed class UIMultiTopViewTestController : VkoUITestControllerInOutBase<UIMultiTopView, UIMultiTopView.Entity>
{
    private static readonly string[] Figures =
    [
        "Character/QvxMan/QvxManDefault/Field/QvxManDefaultSword/QvxManDefaultSword",
        "Character/Fenna/FennaDefault/Field/FennaDefaultBow/FennaDefaultBow",
        "Character/Odrick/OdrickDefault/Field/OdrickDefaultAxe/OdrickDefaultAxe",
        "Character/Suvi/SuviDefault/Field/SuviDefaultLance/SuviDefaultLance",
    ];

    /// <summary>
    /// Party numbers start at 1. With seven parties, left from the first must give 7 and right from
    /// there 1. After the rebuild the second of three is in front, so one step right gives 3. Each
    /// pause lets the movement end before the number is read.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("To the left", "click leftArrow", "pause 1.5"),
        Check("Before the first is the last", () => entity.focusedPartyNumber == 7),
        Step("To the right", "click rightArrow", "pause 1.5"),
        Check("After the last is the first", () => entity.focusedPartyNumber == 1),
        Step("Three parties, the second in front", () => Rebuild(count: 3, focusedIndex: 1)),
        Step("On from there", "click rightArrow", "pause 1.5"),
        Check("The third has come", () => entity.focusedPartyNumber == 3),
    ];

    protected override UIMultiTopView.Entity CreateEntity() => new()
    {
        hostCode = "Y7KQ-M4XD-98PA-HJ3N-RT5W-2CVB-6ZKE-QX8G",
        parties = CreateParties(7),
    };

    /// <summary>
    /// focusedIndex counts from 0 but focusedPartyNumber from 1, so index 1 is stored as 2. Both
    /// values are in the entity before Set shows them.
    /// </summary>
    private void Rebuild(int count, int focusedIndex)
    {
        (entity.parties, entity.focusedPartyNumber) = (CreateParties(count), focusedIndex + 1);
        Set();
    }

    /// <summary>
    /// The figures shift by one per party and wrap after four: party 0 has figures 0, 1 and 2,
    /// party 3 has 3, 0 and 1. Combat power is random, from 100 to 9998.
    /// </summary>
    private XIUIMultiTopParty.Entity[] CreateParties(int count) =>
        CreateTable<XIUIMultiTopParty.Entity>(count, (i, party) =>
        {
            (party.member1, party.member2) = (Figures[i % 4], Figures[(i + 1) % 4]);
            // The second party has no third figure, to show a party with an empty place.
            party.member3 = i == 1 ? "" : Figures[(i + 2) % 4];
            (party.combatPowerMember1, party.combatPowerMember2, party.combatPowerMember3) =
                (Random.Next(100, 9999), Random.Next(100, 9999), Random.Next(100, 9999));
        });
}

public sealed class UIMultiSelectPlayTypeModalTestController
    : VkoUITestControllerInOutBase<UIMultiSelectPlayTypeModal, UIMultiSelectPlayTypeModal.Entity>
{
    protected override UIMultiSelectPlayTypeModal.Entity CreateEntity() => new() { questTitle = "Old Drowse" };
}

public sealed class UIMultiLeaveRoomConfirmModalTestController
    : VkoUITestControllerInOutBase<UIMultiLeaveRoomConfirmModal, UIMultiLeaveRoomConfirmModal.Entity>
{
    protected override UIMultiLeaveRoomConfirmModal.Entity CreateEntity() =>
        new() { confirmMessage = "Leave this room?", notes = "Your seat goes to whoever comes next." };
}

public sealed class UIMultiWaitCreateRoomModalTestController
    : VkoUITestControllerInOutBase<UIMultiWaitCreateRoomModal, UIMultiWaitCreateRoomModal.Entity>
{
    protected override UIMultiWaitCreateRoomModal.Entity CreateEntity() =>
        new() { confirmMessage = "Open a room and wait for others?", notes = "It closes when you leave." };
}

public sealed class UIMultiRoomSettingModalTestController
    : VkoUITestControllerInOutBase<UIMultiRoomSettingModal, UIMultiRoomSettingModal.Entity>
{
    /// <summary>
    /// The expected text comes from the handler of roomConditionSelector below. "True" means that
    /// the first click turns the selector on.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Set conditions", "click roomConditionSelector"),
        CheckLogged("入室条件設定 True"),
    ];

    protected override UIMultiRoomSettingModal.Entity CreateEntity()
    {
        var created = new UIMultiRoomSettingModal.Entity
        {
            roomNumberSelector = { onValueChanged = isOn => Log($"ルームナンバー設定 {isOn}") },
            roomConditionSelector = { onValueChanged = isOn => Log($"入室条件設定 {isOn}") },
            questClearedSelector = { onValueChanged = isOn => Log($"クリア履歴 {isOn}") },
            autoModeSelector = { onValueChanged = isOn => Log($"オートバトル可・否 {isOn}") },
            limitLevelPullDown =
            {
                options = CreateTable<XIUIPullDownOptionCell.Entity>(6, (i, option) => option.text = $"Lv. {i}0"),
            },
            onCommentChanged = Log,
        };
        // Assigned after the initializer, because the handler needs created to look up the
        // option's text. Index 2 logs "レベル制限 2 Lv. 20".
        created.limitLevelPullDown.onValueChanged =
            index => Log($"レベル制限 {index} {created.limitLevelPullDown.options![index].text}");
        return created;
    }
}

public sealed class UIMultiRoomJoinModalTestController
    : VkoUITestControllerInOutBase<UIMultiRoomJoinModal, UIMultiRoomJoinModal.Entity>
{
    /// <summary>
    /// The second step types on after the first seven digits, and the eighth must unlock the
    /// button. The entity must then hold the whole number, 12345678.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Seven digits", "click roomId", "type 1234567"),
        Check("It stays shut", () => view.joinButton.isLock),
        Step("Eight", "type 8"),
        Check("It opens", () => !view.joinButton.isLock && entity.enteredRoomId == 12_345_678),
    ];

    protected override UIMultiRoomJoinModal.Entity CreateEntity() => new() { joinMessage = "Which room?" };
}

public sealed class UIMultiRoomListModalTestController
    : PeoplePreview<UIMultiRoomListModal, UIMultiRoomListModal.Entity>
{
    /// <summary>
    /// Eight rooms are shown at first. The button draws a number from 0 to 19, so the list may also
    /// come out empty; the new rooms go to view.rooms and not into the entity.
    /// </summary>
    protected override UIMultiRoomListModal.Entity CreateEntity() => new()
    {
        rooms = RebuildRoomList(8),
        findRoomButton = { onClick = () => view.rooms.Rebuild(RebuildRoomList(Random.Next(20))) },
    };

    /// <summary>
    /// Rooms hold one, two or three of three members in turn, so index 2 is a full room. The tag in
    /// the player's name tries how the cell treats markup. Rarity repeats after five rooms, the
    /// icons after seven and the trophy type after four.
    /// </summary>
    private XIUIMultiRoomCell.Entity[] RebuildRoomList(int count) =>
        CreateTable<XIUIMultiRoomCell.Entity>(count, (i, room) =>
        {
            (room.questTitle, room.userName) = ($"クエストタイトル{i}", $"<b>Player {i}");
            (room.message, room.rank, room.characterLevel) = ("Be kind to a beginner!", 20 + i, 40 + i);
            (room.joinMembersCount, room.maxMembersCount) = (i % 3 + 1, 3);
            (room.character.thumb, room.character.rarity, room.stamina) = (AnyFace(), i % 5 + 1, 10);
            (room.character.attributeIcon, room.character.weaponIcon) = (i % 7 + 1, i % 7 + 1);
            (room.conditionLevelLimit, room.conditionAutoPlay) = ("30", "OK");
            room.conditionUncleared = "Everyone who has come this far";
            (room.titleName, room.titleTrophyType) = ("Lamplighter", (UIConstant.TitleTrophyType)(i % 4));
        });
}
