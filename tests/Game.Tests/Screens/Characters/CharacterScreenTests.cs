/*
 * Plays the screens on which characters are refined, evolved, limit-broken, dressed, armed and
 * locked, and checks that what they show agrees with what is kept. A test picks a character id
 * through the Grower, opens that character's page with OpenHub, and then works the screens with
 * Drive steps or by calling a button's onClick. Many tests call Restart before their assertions,
 * so that they read reloaded data and not what the screens left in memory. The last test plays
 * nothing and checks the master data for a rule of growth.
 */
using Tarnel.Master;
using static Tarnel.Tests.Screens.Grower;

namespace Tarnel.Tests.Screens;

public sealed class CharacterScreenTests : IDisposable
{
    private const long Doll = 600210901001, Thread = 600210902001;
    private const long MediumBook = 1030002, Bow = 30090002, Cloak = 31010201;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so every case has its own
    /// veteran and folder, and Dispose removes them.
    /// </summary>
    private readonly Grower _he = new();

    public void Dispose() => _he.Dispose();

    [Fact]
    public void A_double_tap_feeds_once_and_brings_at_least_the_level_that_was_shown()
    {
        var (id, books) = (_he.Spare(Fenna), _he.Held(MediumBook));
        _he.OpenHub(id);
        // The two clicks put two books in, with a pause so that they count as separate clicks.
        _he.Drive("click refineTab", "click cell1/incButton", "pause 0.5", "click cell1/incButton");
        var tab = _he.View<UICharacterDetailsView>().refineContainer.entity;

        // Both calls come before any world step, as in a double tap quicker than the screen can
        // react. Just one of them may spend books.
        tab.refineButton.onClick!();
        tab.refineButton.onClick!();
        _he.Drive("wait UICharacterRefineResultModal");
        // A great success must be told apart before the restart takes the view away. Two books
        // give 2000 experience normally and 3000 when great, so the level shown beforehand is then
        // a lower bound and not the exact result.
        var isGreat = _he.View<UICharacterRefineResultModal>().entity.successTitle == UIConstant.RefineSuccess.GREAT;
        _he.Restart();

        Assert.Equal((books - 2, isGreat ? 3000 : 2000), (_he.Held(MediumBook), _he[id].CurrentExp));
        Assert.True(isGreat ? _he[id].CurrentLevel >= tab.resultLevel : _he[id].CurrentLevel == tab.resultLevel);
    }

    [Fact]
    public void A_jump_to_the_characters_lists_them_for_what_it_is_about()
    {
        // The same first cell is clicked in each case; only the screen jumped to decides where it
        // leads. A null tab means that the view reached is not the details view, so no tab is
        // compared.
        foreach (var (screen, view, tab) in new (UIIndex, string, CharacterDetailConfig.TabType?)[]
        {
            (UIIndex.CharacterLimitBreak, "UICharacterLimitBreakView", null),
            (UIIndex.CharacterRefine, "UICharacterDetailsView", CharacterDetailConfig.TabType.Refine),
            (UIIndex.SkipRefineTopCharacterCollection, "UICharacterDetailsView", CharacterDetailConfig.TabType.Detail),
        })
        {
            _he.Game.JumpTo(screen);
            _he.Drive("click UICharacterCollectionView/characters/cell0/button", $"wait {view}");
            if (tab is not null) Assert.Equal((int)tab, _he.View<UICharacterDetailsView>().GetSelectedTab());
        }
    }

    [Fact]
    public void Panels_whose_items_are_missing_are_bought_for_the_gems_that_were_shown()
    {
        var id = _he.Member(Corin);
        // The stock is cut to one while the game is shut, so the panels up to the third cell
        // cannot be paid for with items alone.
        _he.Restart(player => player.items.Single(item => item.masterItemId == 1046001).quantity = 1);
        _he.OpenHub(id);
        var gems = _he.Gems;

        _he.Drive("click aumraBoardTab", "click panels/cell2/button", "wait UIAumraBoardUnlockConfirmModal");
        Assert.Equal(20 * 2, _he.View<UIAumraBoardUnlockConfirmModal>().entity.requiredGemAmount);
        _he.Drive(
            "click unlockButton", "click UIGenericModal/positiveButton", "wait UIAumraBoardBulkUnlockResultModal");

        // The 40 gems taken are the 20 * 2 that the confirmation showed, and the HP panels now
        // stand at three of six.
        Assert.Equal((gems - 40, "3/6"), (_he.Gems, _he[id].GetAumraBoardUnlockRate(StatusType.Hp)));
    }

    [Fact]
    public void A_material_gives_up_what_it_wears_and_is_gone_when_the_answer_is_there()
    {
        var (corin, twin) = (_he.Member(Corin), _he.Spare(Fenna));
        _he.OpenHub(corin);
        var piece = _he.Game.Get<EquipmentRepository>().GetsSync().First().EquipmentId;
        // The twin is given a piece of equipment before it is used up, so that the test can follow
        // what becomes of the piece.
        _he.Game.Await(_he.Game.Get<CharacterDomainService>().RequestCharacterEquipAsync(twin, [piece]));
        _he.Drive("click evolutionTab", "click evolutionCell/button", "wait UICharacterEvolutionView", "pause 0.5");
        var cells = _he.View<UICharacterEvolutionView>().entity.materials!;
        // Three Dolls and the dressed twin make up the materials. ToList fixes the choice before
        // the clicks begin to change the cells.
        var chosen = cells.Where(cell => _he[cell.character.characterId!].MasterCharacterId == Doll).Take(3)
            .Append(cells.Single(cell => cell.character.characterId == twin)).ToList();
        chosen.ForEach(cell => cell.button.onClick!());

        _he.Drive("click evolutionButton/button", "click UICharacterEvolutionConfirmModal/evolutionButton");
        _he.Drive("wait UICharacterEvolutionResultModal");
        // The materials must be gone from the repository and from the selection as soon as the
        // result is shown, before any restart. After it the piece still exists, with an empty
        // CharacterId because nobody wears it.
        Assert.All(chosen, cell => Assert.Null(_he.Characters.GetSync(cell.character.characterId!)));
        Assert.Empty(_he.View<UICharacterEvolutionView>().selectedMaterials.list);
        _he.Restart();

        Assert.Equal(5, _he[corin].CurrentRarity);
        Assert.Null(_he.Characters.GetSync(twin));
        Assert.Equal("", _he.Game.Get<EquipmentRepository>().GetSync(piece)!.CharacterId);
    }

    [Fact]
    public void Limit_break_materials_are_kept_across_a_look_at_one_and_dropped_with_the_visit()
    {
        // The view is looked up anew at each call, because the test leaves it and enters it again.
        XIUICharacterLimitBreakMaterialCell.Entity[] Cells() => _he.View<UICharacterLimitBreakView>().entity.materials!;
        string[] enter =
            ["click evolutionTab", "click limitBreakCell/button", "wait UICharacterLimitBreakView", "pause 0.5"];
        _he.OpenHub(_he.Member(Corin));
        _he.Drive([.. enter, "click materials/cell0"]);
        // A long tap opens the details of the second material. Coming back from there must keep
        // the one selection made before.
        Cells()[1].button.onLongTap!();
        _he.Drive("wait UICharacterDetailsView");
        _he.Back("UICharacterLimitBreakView");
        Assert.Single(Cells(), cell => cell.isSelect);

        // Going back to the character's own page ends the visit. Entering again, after moving on
        // with rightButton, must find nothing selected.
        _he.Back("UICharacterDetailsView");
        _he.Drive("click detailsTab", "expect nameBlock/name Corin", "click UICharacterDetailsView/rightButton");
        _he.Drive(enter);
        Assert.DoesNotContain(Cells(), cell => cell.isSelect);
        _he.Drive("click materials/cell0", "click limitBreakButton/button",
            "click UICharacterLimitBreakConfirmModal/limitBreakButton");
        _he.Drive("wait UICharacterLimitBreakResultModal", "contains UICharacterLimitBreakResultModal/resultLevel 45");
    }

    [Fact]
    public void A_limit_break_offers_who_has_grown_last_and_asks_before_it_takes_him()
    {
        var twin = _he.Spare(Fenna);
        // A single point of experience is enough for the twin to count as grown.
        _he.Restart(player => player.characters.Find(it => it.characterId == twin)!.exp = 1);
        _he.OpenHub(_he.Member(Fenna));
        _he.Drive("click evolutionTab", "click limitBreakCell/button", "wait UICharacterLimitBreakView", "pause 0.5");
        var cells = _he.View<UICharacterLimitBreakView>().entity.materials!;
        // Grown characters are listed after the others, so the twin is the last cell. The warning
        // comes twice, on selecting him and again in the confirmation.
        Assert.Equal(twin, cells[^1].character.characterId);

        cells[^1].button.onClick!();
        _he.Drive("contains UIGenericModal/message grown", "click UIGenericModal/positiveButton",
            "click limitBreakButton/button", "contains UICharacterLimitBreakConfirmModal/confirmMessage grown");
    }

    [Fact]
    public void Lock_costume_and_a_weapon_taken_from_another_all_hold_after_a_restart()
    {
        var (fenna, twin) = (_he.Member(Fenna), _he.Spare(Fenna));
        const string Costumes = "UICharacterCostumeChangeModal", Weapons = "UICharacterWeaponChangeModal";
        string[] dress =
            ["click dressButton", $"click {Costumes}/cell1", $"click {Costumes}/changeButton", $"gone {Costumes}"];
        // Unlike dress, arm does not wait for its modal to go, since taking a weapon from another
        // character first raises a question that has to be answered.
        string[] arm = ["click weaponButton", $"click {Weapons}/cell0", $"click {Weapons}/changeButton"];
        _he.OpenHub(twin);
        // The twin gets the bow first, so that Fenna's change takes it away from him. He ends with
        // weapon 30010201 and keeps his cloak.
        _he.Drive([.. dress, .. arm, $"gone {Weapons}"]);
        _he.OpenHub(fenna);

        _he.Drive(["click itemLock", .. dress, .. arm, "click UIGenericModal/positiveButton",
            $"gone {Weapons}"]);
        // The lock is sent when the page is left, so going back has to come before the restart.
        _he.Back("UICharacterCollectionView");
        _he.Restart();

        Assert.Equal((true, Cloak, Bow),
            (_he[fenna].IsLocked, _he[fenna].MasterCostumeId, _he[fenna].CreateUserData().masterWeaponId));
        Assert.Equal((false, Cloak, 30010201),
            (_he[twin].IsLocked, _he[twin].MasterCostumeId, _he[twin].CreateUserData().masterWeaponId));
    }

    /// <summary>
    /// Each row is a different change: the steps are separated by "|", and the end step shows that
    /// it has gone through.
    /// </summary>
    [Theory]
    [InlineData("click itemLock|click UIFrontView/backButton", "wait UICharacterCollectionView")]
    [InlineData("click refineTab|click cell0/incButton|click refineButton", "wait UICharacterRefineResultModal")]
    [InlineData(
        "click aumraBoardTab|click panels/cell0/button|click unlockButton", "wait UIAumraBoardUnlockResultModal")]
    [InlineData("click strategyButton|click aiHealer|click closeButton", "gone UICharacterStrategyChangeModal")]
    public void With_the_server_gone_nothing_changes_until_a_retry_gets_through(string way, string end)
    {
        var id = _he.Spare(Fenna);
        _he.OpenHub(id);
        var before = _he[id];

        _he.Game.Server!.Condition = ServerCondition.Stopped;
        _he.Drive([.. way.Split('|'), "wait UIGenericModal 30"]);
        // The comparison is by reference. A successful change puts a new model in the repository,
        // so the same object means that nothing was applied, and a different one after the retry
        // means that the answer was taken in.
        Assert.Same(before, _he[id]);
        _he.Game.Server.Condition = ServerCondition.Open;
        _he.Drive("click UIGenericModal/positiveButton", end);

        Assert.NotSame(before, _he[id]);
    }

    [Fact]
    public void Giving_up_on_the_server_with_an_unsaved_lock_ends_at_the_title_and_spends_nothing()
    {
        var (id, books) = (_he.Spare(Fenna), _he.Held(MediumBook));
        _he.OpenHub(id);
        _he.Game.Server!.Condition = ServerCondition.Stopped;

        // The lock is still unsent when the refinement asks for the server. Giving up with
        // negativeButton leads to the title, and after the restart neither experience nor books
        // have changed.
        _he.Drive("click itemLock", "click refineTab", "click cell1/incButton", "click refineButton");
        _he.Drive("wait UIGenericModal 30", "click UIGenericModal/negativeButton", "wait UITitleNoticeView");
        _he.Restart();

        Assert.Equal((0, books), (_he[id].CurrentExp, _he.Held(MediumBook)));
    }

    [Fact]
    public void A_thread_can_be_looked_at_and_locked_but_takes_nothing()
    {
        var id = _he.Spare(Thread);
        _he.OpenHub(id);
        var page = _he.View<UICharacterDetailsView>();
        // All four ways to grow are barred for this character, while the lock still works and is
        // stored.
        XIUITabButton[] growth = [page.refineTab, page.aumraBoardTab, page.evolutionTab, page.statusWaterTab];

        Assert.All(growth, tab => Assert.True(tab.isLock));
        _he.Drive("click itemLock");
        _he.Back("UICharacterCollectionView");
        _he.Restart();
        Assert.True(_he[id].IsLocked);
    }

    [Fact]
    public void Each_art_of_the_ring_leads_to_its_screen_and_back()
    {
        (int Item, string View)[] arts =
        [
            (0, "UICharacterCollectionView"), (1, "UICharacterEvolutionView"), (2, "UICharacterCollectionView"),
            (5, "UICharacterAwakeningView"), (6, "UICharacterCollectionView"),
        ];
        _he.Game.JumpTo(UIIndex.RefineTop);
        foreach (var (item, view) in arts)
        {
            // The number is part of the button's name: item 5 clicks item05. Each art must come
            // back to the ring before the next is tried.
            _he.Drive($"click UIRefineTopView/item0{item}/button", $"wait {view}");
            _he.Back("UIRefineTopView");
        }
    }

    [Fact]
    public void An_awakening_raises_every_status_above_the_last_level_with_the_whole_board()
    {
        var masters = _he.Game.Get<Masters>();
        // Collects each character with a board and each status for which the awakened maximum is
        // not above the limit-break maximum plus the rewards of the board's panels. Equality
        // counts as a breach: with 100 and a board of 20, an awakened 120 is listed. The list must
        // be empty.
        var weaker =
            from row in masters.Character.DataList
            where row.MasterAumraBoardId != 0
            let growth = new CharacterGrowth(row, masters)
            from type in Statuses.Types
            let board = AumraBoardRules.PanelsOf(row, masters).Where(it => (int)it.RewardType == (int)type)
                .Sum(it => it.RewardValue)
            where growth.AwakingMax[type] <= growth.LimitBreakMax[type] + board
            select (row.MasterCharacterId, type);

        Assert.Empty(weaker);
    }
}
