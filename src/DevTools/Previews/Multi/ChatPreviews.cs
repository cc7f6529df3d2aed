/*
 * Simulates a chat room and the dialog that arranges favourite stamps and phrases. In the room,
 * every message, whether from the timer, a stamp or a phrase, goes through Add, which extends the
 * entity's list and passes the entity to the view. In the settings dialog two ChatShelf objects
 * supply the entities and hold the order that the script checks. They are built in CreateEntity
 * and must exist before a step reads them.
 */
namespace VkoUI;

/// <summary>A room in which others speak every five seconds, and the developer may answer.</summary>
public sealed class UIChatModalTestController : PeoplePreview<UIChatModal, UIChatModal.Entity>
{
    private const double SecondsBetweenMessages = 5;

    /// <summary>
    /// The names vary in length and script, and one carries a tag, to try the layout and the
    /// handling of markup.
    /// </summary>
    private static readonly string[] Members = ["Pell", "Orsolya Lanternwright", "ようこ", "<b>Bold</b>", "Q"];

    private static readonly string[] Messages =
    [
        "Good evening!", "That was close!", "Thank you, everyone.",
        "Who has the long ladder? Pell took it down to the harbour, and he says that the lamp by the ferry has gone out.",
        "お互いがんばりましょう！",
    ];

    /// <summary>
    /// The pauses give windows and scrolling time to settle before a check. The last index is
    /// worked out from dataCount, since Speak keeps adding messages during the run. At the end the
    /// focus is put on message 0 and must stay near it when another message arrives.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose a stamp", "click stampWindowButton", "pause 0.3", "click stampTables/cell0/button", "pause 0.5"),
        Check("It is said", () => view.chatMessages.dataList[^1].stamp is { Length: > 0 }),
        Check("The window has closed", () => !view.stampWindow.IsShow),
        Step("Choose a phrase", "click stampWindowButton", "pause 0.3", "click fixedPhrasesButton",
            "click phraseTables/cell1/button", "pause 0.8"),
        Check("The log has followed", () => view.chatMessages.GetFocusedDataIndex() == view.chatMessages.dataCount - 1),
        Step("Read the beginning", () => view.chatMessages.SetFocus(0, isAnimated: false)),
        Step("Another speaks", () => Add(AnyMessage())),
        Check("The reader is left alone", () => view.chatMessages.GetFocusedDataIndex() < 5),
    ];

    protected override UIChatModal.Entity CreateEntity() => new()
    {
        chatMessages = CreateTable<XIUIChatMessageCell.Entity>(6, (i, message) => Fill(message, i)),
        stampWindow =
        {
            stamps = CreateTable<XIUIStampWindowStampCell.Entity>(23, (_, cell) =>
            {
                cell.stamp = GetRotationRepeatPath("ImageAssets/Thumb/Stamp/{0}");
                // The handler takes the path stored in this cell, so the message shows the same
                // stamp that was tapped.
                cell.onClick = () => Add(Own(new() { stamp = cell.stamp }));
            }),
            fixedPhrases = CreateTable<XIUIStampWindowFixedPhraseCell.Entity>(11, (i, cell) =>
            {
                (cell.index, cell.fixedPhrase) = (i + 1, Messages[i % Messages.Length]);
                cell.onClick = () => Add(Own(new() { message = cell.fixedPhrase, isFixedPhrase = true }));
            }),
        },
    };

    /// <summary>
    /// Without the test for the first set, a later call would start a second endless Speak beside
    /// the first.
    /// </summary>
    protected override void OnSetViewUpdateAfter()
    {
        if (IsFirstSet) Speak().Forget("The sample chat");
    }

    /// <summary>
    /// The loop has no exit of its own; its wait is tied to the lifetime of the view's object.
    /// </summary>
    private async Task Speak()
    {
        while (true)
        {
            // Waiting comes first, so the opening messages stand alone for five seconds.
            await Wait.Seconds(SecondsBetweenMessages, view.Object.Lifetime);
            Add(AnyMessage());
        }
    }

    private XIUIChatMessageCell.Entity AnyMessage()
    {
        var message = new XIUIChatMessageCell.Entity();
        Fill(message, Random.Next(Messages.Length));
        return message;
    }

    /// <summary>
    /// The index decides everything but the face and the stamp's image. Index 1 is the host, "2 min
    /// ago", with a stamp; index 5 returns to the first name, is marked as the user's own and also
    /// has a stamp.
    /// </summary>
    private void Fill(XIUIChatMessageCell.Entity message, int index)
    {
        (message.userName, message.sendTime) = (Members[index % Members.Length], $"{index + 1} min ago");
        (message.character.thumb, message.character.rarity, message.character.attributeIcon) =
            (AnyFace(), index % 6 + 1, index % 7 + 1);
        (message.isHost, message.isSelf) = (index == 1, index % 3 == 2);
        // A message gets either a stamp or a text, not both; among the first six, 1 and 5 get
        // stamps.
        if (index % 4 == 1) message.stamp = GetRotationRepeatPath("ImageAssets/Thumb/Stamp/{0}");
        else message.message = Messages[index % Messages.Length];
    }

    /// <summary>
    /// Fills in the sender and returns the same object, so that the call can stand inside Add.
    /// </summary>
    private XIUIChatMessageCell.Entity Own(XIUIChatMessageCell.Entity message)
    {
        (message.userName, message.sendTime, message.isSelf) = ("Aria", "within 1 minute", true);
        message.character.thumb = AnyFace();
        return message;
    }

    private void Add(XIUIChatMessageCell.Entity message)
    {
        // A new array is built, and a missing list counts as empty.
        entity.chatMessages = [.. entity.chatMessages ?? [], message];
        view.Set(entity);
    }
}

/// <summary>Two kinds to put in order. A tap below swaps places with the favourite that is selected above.</summary>
public sealed class UIMultiChatSettingModalTestController
    : VkoUITestControllerInOutBase<UIMultiChatSettingModal, UIMultiChatSettingModal.Entity>
{
    private const int OwnedStampCreateNum = 12, OwnedFixedPhraseCreateNum = 40;

    private static readonly string[] FixedPhraseTexts =
    [
        "特殊攻撃中心で\nいきましょう", "全体攻撃がきます！！", "コンボを\nつなげてください", "APを節約しましょう",
        "APがなくなりました！", "ボスから\n攻撃しましょう", "ターゲットを\n集中攻撃しましょう", "ヘイトを\n稼いでください！",
        "敵の攻撃に\n注意してください！", "状態異常解除を\nお願いします", "回復してください！",
    ];

    private ChatShelf _stamps = null!, _phrases = null!;

    /// <summary>
    /// Order holds ids by place. Tapping owned stamp 3 swaps it with the selected first place,
    /// hence 3, 1, 2, 0; for the phrases the second place is selected first, hence 0, 3, 2, 1. The
    /// three free places depend on OwnedStampCreateNum.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("The last page is not full", () => view.stampContents.favoriteSets.FocusByIndex(2)),
        Check("Three places are free", () => entity.stampContents.favoriteSets![2].cells!
            .Count(cell => cell.state == XIUIMultiChatSettingCell.State.DISABLE) == 3),
        Step("Put the fourth stamp first", "click stampContents/owned/cell3/button"),
        Check("They have changed places", () => _stamps.Order is [3, 1, 2, 0, ..]),
        Check("The first page is in front", () => view.stampContents.favoriteSets.currentDataIndex == 0),
        Step("The phrases", "click tabFixedPhraseButton", "click fixedPhraseContents/favoriteSets/cell0/cell1/button",
            "click fixedPhraseContents/owned/cell3/button"),
        Check("The second is the fourth", () => _phrases.Order is [0, 3, 2, 1, ..]),
        Step("For one who has no stamps", () =>
        {
            // The field is replaced as well as the view's content, so that both refer to the same
            // empty shelf. The stamp tab must be selected again, as the phrases were opened
            // before.
            _stamps = Stamps(0);
            view.stampContents.Set(_stamps.CreateEntity(true));
            view.SetSelectedTab(UIMultiChatSettingModal.Tab.STAMP);
        }),
        Step("He is told", "see stampContents/emptyMessage"),
    ];

    protected override UIMultiChatSettingModal.Entity CreateEntity()
    {
        _stamps = Stamps(OwnedStampCreateNum);
        // Forty phrases share eleven texts, so id 12 shows the second text again.
        _phrases = new(
            view.fixedPhraseContents, MultiChatSettingModalState.MaxPhraseCountPerGroup,
            Choices(OwnedFixedPhraseCreateNum),
            (choice, cell) => cell.message = FixedPhraseTexts[choice.Id % FixedPhraseTexts.Length]);
        return new() { stampContents = _stamps.CreateEntity(true), fixedPhraseContents = _phrases.CreateEntity(false) };
    }

    /// <summary>
    /// Eight images repeat: id 0 gives "001", id 7 gives "008" and id 8 "001" again.
    /// </summary>
    private ChatShelf Stamps(int count) => new(
        view.stampContents, MultiChatSettingModalState.MaxStampCountPerGroup, Choices(count),
        (choice, cell) => cell.image = $"{choice.Id % 8 + 1:000}");

    /// <summary>
    /// Priorities start at 1 in the order of the ids; a count of zero gives an empty array.
    /// </summary>
    private static IChatChoice[] Choices(int count) =>
        [.. Enumerable.Range(0, count).Select(id => new Choice(id) { Priority = id + 1 })];

    /// <summary>
    /// Record equality includes Priority, so two choices with the same id but different priorities
    /// are not equal.
    /// </summary>
    private sealed record Choice(long Id) : IChatChoice { public int Priority { get; set; } }
}
