/*
 * Holds a table of scripted play as data: each entry says where it begins, when the part led by
 * tutorials is over, which commands follow and which counts may vary. Entries are linked by text
 * alone, since After repeats the Name of another entry, so a renamed entry must be renamed in its
 * followers too. The links form four trees, rooted at Arrival, At home, Beginner and Veteran.
 * Arrival's is one straight chain, while Veteran's spreads into many errands that don't build on
 * each other. The kinds that MayDiffer is asked about are spelled as Totals spells them.
 */
namespace Tarnel.Tests.Screens;

/// <summary>A part of the first hour that is played by itself, from data that lie ready.</summary>
sealed record Stretch(string Name)
{
    /// <summary>Whose end it begins at; null for one who has just been made.</summary>
    public string? After { get; init; }

    /// <summary>
    /// Has a meaning of its own only for an entry without After. The helpers below don't set it, so
    /// an entry that follows another keeps Opening, whatever player its branch began with.
    /// Presents, for instance, has Opening here, but its After leads to A pack from the store and
    /// from there to Veteran, whose Player is PlayerStart.Veteran. To learn who is playing, follow
    /// After up to the root instead of reading this from the entry itself.
    /// </summary>
    public PlayerStart Player { get; init; } = PlayerStart.Opening;

    /// <summary>Also the requests of its sign-in, which are the same for all others.</summary>
    public bool CountsFromStart { get; init; }

    /// <summary>What brings him what the server has completed meanwhile.</summary>
    public string[] SecondLook { get; init; } = [];

    /// <summary>Chapters that are won before it begins, by their last four digits.</summary>
    public long[] Cleared { get; init; } = [];

    /// <summary>Where the tutorials have led him to; null for an errand.</summary>
    public Func<TestGame, bool>? Goal { get; init; }

    /// <summary>The kinds of things of which it may bring more or less each time.</summary>
    public Func<string, bool> MayDiffer { get; init; } = _ => false;

    /// <summary>What he does from home on, once he is where the tutorials have led him.</summary>
    public string[] Steps { get; init; } = [];

    /// <summary>
    /// An entry stands below the one that its After names, and names are unique; keep both when
    /// adding one. MayDiffer needs care with spelling: in First chapters "character 7, exp" may
    /// vary, but "character 7" may not, as it lacks the ending. In First draw both may, yet
    /// "characters", the number of all, must still agree, because the prefix tested ends in a
    /// space. Cells count from zero, so A story takes cell0 of the chapters and A quest, which
    /// builds on it, cell1.
    /// </summary>
    public static readonly Stretch[] All =
    [
        new("Arrival") { CountsFromStart = true, Goal = Read(MasterTutorialIds.DoneTutorial01) },
        new("First battle") { After = "Arrival", Goal = Read(MasterTutorialIds.DoneTutorial03) },
        new("Second battle") { After = "First battle", Goal = Read(MasterTutorialIds.DoneTutorial04) },
        new("Download") { After = "Second battle", Goal = Read(MasterTutorialIds.DoneTutorial06) },
        new("First chapters")
        {
            // Who isn't in the party after a fault learns nothing from its quests.
            After = "Download", Goal = game => game.Place == "Lottery",
            MayDiffer = it => it.StartsWith("character ") && it.EndsWith(", exp"),
        },
        new("First draw")
        {
            // It is drawn on the device; and with a later way home, which a fault may bring sooner, comes the second
            // calendar's gift of gems and gold.
            After = "First chapters", Goal = Read(MasterTutorialIds.DoneTutorial12),
            MayDiffer = it => it.StartsWith("character ") || it.StartsWith("person ") || it is "gems" or "wallet 1002",
            Steps = ["wait UIHomeView"],
        },
        new("The next start") { After = "First draw", CountsFromStart = true, Steps = ["wait UIHomeView"] },

        new("At home") { Player = PlayerStart.Home, Steps = ["wait UIHomeView"] },
        From("At home", "A story",
            "click UIHomeView/quest/button", "wait UIQuestEpisodeView 20", "pause 0.6",
            "click UIQuestEpisodeView/episodeCollection/cell0", "wait UIQuestSelectionView 20", "pause 1",
            "click UIQuestSelectionView/collection/cell0", "wait UIRewardObtainModal 20",
            "click UIRewardObtainModal/okButton"),
        From("A story", "A quest",
            "set Auto AUTO", "click UIHomeView/quest/button", "wait UIQuestEpisodeView 20", "pause 0.6",
            "click UIQuestEpisodeView/episodeCollection/cell0", "wait UIQuestSelectionView 20", "pause 1",
            "click UIQuestSelectionView/collection/cell1",
            "wait UIQuestSortiePrepView 20", "click supporterButton", "wait UIQuestSupporterModal 20",
            "key Escape", "gone UIQuestSupporterModal", "click UIQuestSortiePrepView/playButton/button",
            "wait UIBattleCockpitView 60", "pause 3", "set Battle WeakenEnemies", "wait UIQuestResultView 180",
            "see UIQuestResultView/touchScreen 30", "click UIQuestResultView/touchCover",
            "see UIQuestResultView/nextButton 30", "pause 0.5", "click UIQuestResultView/nextButton",
            "wait UIQuestRewardResultModal 30", "pause 3", "click UIQuestRewardResultModal/okButton"),
        From("A quest", "A rest",
            "click staminaButton", "wait UIStaminaSelectionModal", "click UIStaminaSelectionModal/ap/selectButton",
            "click UIStaminaRecoverChooseModal/cell1/chooseButton", "click UIStaminaRecoverModal/incButton",
            "click useButton", "wait UIGenericModal"),

        new("Beginner") { Player = PlayerStart.Beginner, Steps = ["wait UIHomeView"] },
        new("The lesson of the board")
        {
            // Who is cut off isn't led there again, and does it when he likes.
            After = "Beginner", Cleared = [1101, 1102, 1103], Goal = Read(MasterTutorialIds.DoneTutorialAumraBoardEnd),
            MayDiffer = _ => true,
        },
        new("The lesson of the missions")
        {
            After = "The lesson of the board", Cleared = [1104, 1105],
            Goal = Read(MasterTutorialIds.DoneTutorialMissionEnd), MayDiffer = _ => true,
        },

        new("Veteran")
        {
            // The market greets a first visitor with a page.
            Player = PlayerStart.Veteran, Steps = ["click UIHomeView/shop", "wait UIShopTopView 20", "pause 1.5"],
        },
        From("Veteran", "A pack from the store",
            "click UIFrontView/gemButton", "wait UIHcShopTopModal 20", "click UIHcShopTopModal/purchaseButton",
            "wait UIHcShopPackPurchaseConfirmModal", "click UIHcShopPackPurchaseConfirmModal/buyButton",
            "gone UIHcShopTopModal 20", "wait UIGenericModal", "key Escape", "gone UIGenericModal") with
        {
            SecondLook = ["click UIFrontView/gemButton", "wait UIHcShopTopModal 20"],
        },
        From("A pack from the store", "Presents",
            "click UIHomeView/gift", "wait UIPresentBoxTopVIew 20", "click collectiveReceiptButton",
            "wait UIPresentBoxAllReceiptModal", "click UIPresentBoxAllReceiptModal/okButton", "see emptyPresent"),
        From("Veteran", "An exchange for gold",
            "click UIHomeView/shop", "wait UIShopTopView 20", "pause 1.5", "click UIShopTopView/item02/button",
            "wait UIExchangeShopView 20", "click UIExchangeShopView/cell0/exchangeButton", "wait UIItemExchangeModal",
            "click maxButton", "pause 0.2", "click UIItemExchangeModal/exchangeButton",
            "wait UIItemExchangeConfirmModal",
            "click UIItemExchangeConfirmModal/exchangeButton", "wait UIGenericModal", "key Escape"),
        From("Veteran", "A mission",
            "click UIHomeView/mission", "wait UIMissionView 20", "pause 0.5", "click UIMissionView/cell0/btnGet",
            "wait UIMissionRewardReceiveModal", "click UIMissionRewardReceiveModal/okButton"),
        From("Veteran", "The bingo sheet",
            "click UIHomeView/mission", "wait UIMissionView 20", "pause 0.5", "click btnBingo",
            "wait UIMissionRewardReceiveModal 30", "click UIMissionRewardReceiveModal/okButton"),
        From("Veteran", "Ten draws",
            "click UIHomeView/lottery", "wait UILotteryTopView 20", "click drawButtons/cell2/button",
            "wait UILotteryDrawConfirmModal", "click UILotteryDrawConfirmModal/okButton", "wait UILotterySkipView 20",
            "tapuntil 960 1060 UILotteryResultView 120"),
        OfCharacter("Veteran", "Books",
            "click UICharacterDetailsView/refineTab", "click UICharacterDetailsView/refineContainer/cell2/maxButton",
            "click UICharacterDetailsView/refineButton", "wait UICharacterRefineResultModal 20", "pause 2",
            "click UICharacterRefineResultModal/closeButton"),
        OfCharacter("Veteran", "Drops",
            "click statusWaterTab", "click statusWaterList/cell0/maxButton", "click statusWaterContainer/addButton",
            "wait UICharacterStatusWaterResultModal 20"),
        OfCharacter("Veteran", "A limit broken",
            "click evolutionTab", "click limitBreakCell/button", "wait UICharacterLimitBreakView 20",
            "click UICharacterLimitBreakView/materials/cell0",
            "click UICharacterLimitBreakView/limitBreakButton/button", "wait UICharacterLimitBreakConfirmModal",
            "click UICharacterLimitBreakConfirmModal/limitBreakButton", "wait UICharacterLimitBreakResultModal 20"),
        OfCharacter("Veteran", "Gear",
            "click UICharacterDetailsView/equipmentButton", "wait UIEquipmentChangeView",
            "click UIEquipmentChangeView/equipments/cell0/button", "click equipButton", "pause 0.6"),
        OfCharacter("Veteran", "A gem polished",
            "click UICharacterDetailsView/memoryGem/button", "wait UIMemoryGemDetailsView",
            "click UIMemoryGemDetailsView/materials/cell0", "click memoryGemChangeButton", "pause 0.5",
            "click UIMemoryGemDetailsView/refineTab", "click memoryGemMaterialCellList/cell2/maxButton",
            "click UIMemoryGemDetailsView/refineButton/button", "wait UIMemoryGemRefineResultModal 20"),
        From("Veteran", "The smith",
            "set Jump BlacksmithTop", "wait UIBlacksmithTopView 30", "pause 2", "click item00/button",
            "wait UIEquipmentCollectionView 20", "pause 0.5", "click UIEquipmentCollectionView/equipments/cell0/button",
            "wait UIBlacksmithEquipmentModal 20", "click enhancementMaterialCellList/cell2/maxButton",
            "click UIBlacksmithEquipmentModal/refineButton", "wait UIBlacksmithEquipmentRefineResultModal 20"),
        From("Veteran", "A sale of gear",
            "set Jump BlacksmithTop", "wait UIBlacksmithTopView 30", "pause 2", "click item01/button",
            "wait UIBlacksmithSellCollectionView 20", "click UIBlacksmithSellCollectionView/cells/cell17/button",
            "click UIBlacksmithSellCollectionView/sellButton", "wait UIBlacksmithSellConfirmModal", "pause 0.4",
            "click UIBlacksmithSellConfirmModal/okButton", "wait UIBlacksmithSellResultModal 20"),
        From("Veteran", "A farewell",
            "set Jump ShopTop", "wait UIShopTopView 30", "click UIShopTopView/item03/button",
            "click UICharacterSellCollectionView/cells/cell11",
            "click sellButton", "click UIGenericModal/positiveButton", "wait UICharacterSellConfirmModal",
            "click decideButton", "wait UICharacterSellResultModal 20"),
    ];

    /// <summary>
    /// Makes an entry that has only a predecessor and commands. Goal stays null, MayDiffer refuses
    /// every kind, and Cleared and SecondLook stay empty; whoever needs more adds it using "with",
    /// as A pack from the store does for its SecondLook. The predecessor comes first and the
    /// entry's own name second: From("A story", "A quest", ...) gives Name "A quest" and After "A
    /// story". Both are strings, so the compiler doesn't notice when they are exchanged. Each
    /// further argument is one command, kept in the order given.
    /// </summary>
    private static Stretch From(string start, string name, params string[] steps) =>
        new(name) { After = start, Steps = steps };

    /// <summary>
    /// Puts five commands before the given ones, which lead from home through the collection to the
    /// details of the character in cell0, so callers write only what happens on that screen. Books
    /// passes six commands and so gets eleven. Which character is meant depends on the order of the
    /// collection: if another comes first, all the errands made here work on that one. The closing
    /// pause belongs to the way in and comes before the caller's first click. The result is built
    /// by From, so its defaults hold here too.
    /// </summary>
    private static Stretch OfCharacter(string start, string name, params string[] steps) => From(start, name,
    [
        "click UIHomeView/character/button", "wait UICharacterCollectionView 20",
        "click UICharacterCollectionView/characters/cell0/button", "wait UICharacterDetailsView 20", "pause 0.5",
        .. steps,
    ]);

    /// <summary>
    /// Only the step is kept when the table is built; the repository is looked up anew at each
    /// question, so one entry can serve any game and be asked again and again while he plays. As
    /// long as the repository is absent or not initialized the answer is false, and IsRead isn't
    /// called at all. A goal thus counts as not yet reached while the data are still loading,
    /// instead of failing. For Arrival it turns true once DoneTutorial01 is read.
    /// </summary>
    private static Func<TestGame, bool> Read(MasterTutorialIds step) =>
        game => game.Get<TutorialRepository>() is { Initialized: true } tutorials && tutorials.IsRead(step);
}
