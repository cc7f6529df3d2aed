using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.BattleSwitches;

namespace Tarnel.Tests.Multi;

/// <summary>From the waiting room through a battle to its result, and back.</summary>
public sealed class CoopResultTests : IDisposable
{
    private const string Yes = "click UIGenericModal/positiveButton";

    private readonly Together _games = new(2, withServer: true);

    public void Dispose() => _games.Dispose();

    [Fact]
    public void A_won_battle_is_paid_to_each_and_one_goes_back_to_the_room_while_the_other_leaves()
    {
        SetOut();
        var gold = Both(GoldOf);
        for (var i = 0; i < 2; i++) _games.RoadOf(i).Delay = 0.15;
        End(Deed.DefeatEnemies);
        for (var i = 0; i < 2; i++) _games.RoadOf(i).Delay = 0;

        var results = Both(ResultOf);
        // Also the guest's last combo, which ended with the fight.
        Assert.Contains(Achievement.ComboMaster, TitlesSeenBy(0)[1]);
        Assert.Equal(TitlesSeenBy(0), TitlesSeenBy(1));
        Assert.All(results, result => Assert.Equal(UIQuestResultBase.ResultType.WIN, result.entity.resultType));
        Assert.Equal([1, 2], results[0].entity.achievement.players!.Select(player => player.playerNumber));
        Assert.All(Both(GoldOf).Zip(gold), now => Assert.True(now.First > now.Second));

        var bread = PackAndEatAll(1);
        for (var i = 0; i < 2; i++) TapToTheEnd(i);
        _games.Drive(1, "click playersInformation/players/cell0/requestButton", "pause 0.5");
        Assert.Equal(
            UIConstant.FriendRequestState.REQUESTED,
            ResultOf(1).entity.playersInformation.players![0].friendRequestState);
        _games.Drive(0, "click playersInformation/players/cell1/requestButton", "pause 0.5");
        Assert.Equal(
            UIConstant.FriendRequestState.FRIEND, ResultOf(0).entity.playersInformation.players![1].friendRequestState);
        // The first to come back sees who is still to follow.
        _games.Drive(
            1, "click nextButton", "wait UIQuestRewardResultModal", "pause 3", "click UIQuestRewardResultModal/okButton",
            "wait UIMultiWaitingRoomView 15");
        Assert.DoesNotContain(bread, PartyOf(1).MasterItemIds);
        Assert.Equal([1, 2], SeatsOf(1).Select(seat => seat.playerActorNumber).Where(actor => actor > 0));
        _games.Drive(0, "click exitButton", "wait UIGenericModal", Yes, "wait UIMultiTopView 40");
        Assert.Equal((false, true), (_games.In(0, () => Roomnet.InRoom), _games.In(1, () => Roomnet.InRoom)));

        _games.Drive(0, WaitingRoomSteps.Join(_games[1].Get<UserInfo>().currentMultiInfo.room!.room.number));
        _games.Drive(0, "wait UIMultiWaitingRoomView 20");
    }

    [Fact]
    public void A_lost_battle_brings_nothing_and_who_has_retired_is_out_of_the_room()
    {
        SetOut();
        var gold = Both(GoldOf);
        End(Deed.DefeatParty);

        Assert.All(Both(ResultOf), result => Assert.Equal(UIQuestResultBase.ResultType.FAILED, result.entity.resultType));
        Assert.Equal(gold, Both(GoldOf));
        for (var i = 0; i < 2; i++)
        {
            _games.Drive(i, "expect failed/words \"The lamp went out, but it can be lit again.\"");
            TapToTheEnd(i);
            _games.Drive(i, "gone exitButton", "click nextButton", "wait UIMultiTopView 40");
        }
    }

    /// <summary>Nobody has continued, so all stayed in the room until the count ran out.</summary>
    [Fact]
    public void After_a_lost_battle_the_room_waits_again_for_who_is_slow()
    {
        SetOut();
        for (var i = 0; i < 2; i++) _games.In(i, () => Do(Deed.DefeatParty));
        for (var i = 0; i < 2; i++)
        {
            _games.Drive(i, "wait UIMultiQuestResultView 60");
            TapToTheEnd(i);
            _games.Drive(i, "click nextButton", "wait UIMultiWaitingRoomView 40");
        }
        CallForStart();
        _games.Until(1, () => RoomnetPropertiesUtils.GetPlayerStatus(Roomnet.CurrentRoom!.LocalPlayer)
            == MultiPlayerStatus.Playing);
        _games.Stuck = 1;
        _games.Step(1200);
        Assert.False(_games.In(0, () => BattleManager.Instance is { InQuest: true }));
        _games.Stuck = null;
        for (var i = 0; i < 2; i++) _games.Until(i, () => BattleManager.Instance is { InQuest: true }, 7200);
    }

    /// <summary>All that the window says to him must be so.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_fallen_may_wait_and_gets_all_and_who_retires_gives_it_up(bool retires)
    {
        SetOut();
        var gold = Both(GoldOf);
        _games.In(1, () => BattleManager.Instance!.FindBattleTeamData(1)!.ValidMembers.ToList()
            .ForEach(member => member.Ctrl!.Parameters.OnDamage(member.CurrentHp)));
        const string told = "contains prospects \"if they win, you get everything too.\"";
        _games.Drive(1, "wait UIBattleContinueConfirmModal 15", told,
            "contains prospects \"If you retire, you give it all up.\"", "gone UIBattleContinueConfirmModal/timer");
        if (retires) _games.Drive(1, "click retireButton", "wait UIMultiQuestResultView 30");
        else _games.Drive(1, "click continueButton", "wait UIBattleContinueModal", told);
        End(Deed.DefeatEnemies);

        var gains = Both(GoldOf).Zip(gold, (now, before) => now - before).ToArray();
        Assert.True(gains[0] > 0);
        Assert.Equal(retires ? 0 : gains[0], gains[1]);
        Assert.Equal(
            retires ? UIQuestResultBase.ResultType.FAILED : UIQuestResultBase.ResultType.WIN,
            ResultOf(1).entity.resultType);
        Assert.Equal(!retires, _games.In(1, () => Roomnet.InRoom));
    }

    /// <summary>Where he has no continues left, the window has only that button.</summary>
    [Fact]
    public void Who_clicks_on_as_his_people_fall_does_not_retire()
    {
        SetOut();
        _games.In(1, () => _games[1].Get<QuestInfo>().SetContinues(0));
        _games.In(1, () => BattleManager.Instance!.FindBattleTeamData(1)!.ValidMembers.ToList()
            .ForEach(member => member.Ctrl!.Parameters.OnDamage(member.CurrentHp)));
        _games.Drive(1, "tapuntil 1296 996 UIBattleContinueModal 15");
        for (var i = 0; i < 5; i++) _games.Drive(1, "tap 1296 996", "pause 1");
        _games.Drive(1, "see UIBattleContinueModal/retireButton", "pause 1.6", "tap 1296 996", "gone UIBattleContinueModal");
    }

    [Theory]
    [InlineData(false, "The line to the room broke off.")]
    [InlineData(true, "You weren't ready yet, so the others went ahead. You can join them again when they are back.")]
    public void Who_finds_no_way_back_to_the_room_is_told_why(bool isLeftBehind, string why)
    {
        SetOut();
        End(Deed.DefeatEnemies);
        if (isLeftBehind) _games.In(0, () => Roomnet.CurrentRoom!.CloseConnection(Roomnet.Players[1]));
        else _games.RoadOf(1).Cut();
        TapToTheEnd(1);
        _games.Drive(1, "expect nextButton/label \"Back to the room\"", "click nextButton",
            "wait UIQuestRewardResultModal", "click UIQuestRewardResultModal/okButton", "wait UIMultiTopView 40",
            "wait UIGenericModal", $"expect UIGenericModal/message \"{why}\"",
            "click UIGenericModal/negativeButton", "gone UIGenericModal");
    }

    [Fact]
    public void A_battle_whose_host_has_gone_is_fought_to_its_end_and_paid_when_he_is_back()
    {
        SetOut();
        var gold = Both(GoldOf);
        _games[0].Server!.Condition = ServerCondition.Stopped;
        EndWithoutServer();
        Assert.Equal(gold, Both(GoldOf));

        _games[0].Server!.Condition = ServerCondition.Open;
        for (var i = 0; i < 2; i++) _games.Drive(i, Yes, "wait UIMultiQuestResultView 60");

        Assert.All(Both(ResultOf), result => Assert.Equal(UIQuestResultBase.ResultType.WIN, result.entity.resultType));
        Assert.All(Both(GoldOf).Zip(gold), now => Assert.True(now.First > now.Second));
    }

    [Fact]
    public void A_win_that_could_not_be_reported_is_paid_once_at_the_next_start()
    {
        SetOut();
        var gold = Both(GoldOf);
        _games[0].Server!.Condition = ServerCondition.Stopped;
        EndWithoutServer();
        _games.Drive(1, "contains UIGenericModal/message \"your win waits\"", "click UIGenericModal/negativeButton");
        _games[0].Server!.Condition = ServerCondition.Open;
        _games.Drive(0, Yes, "wait UIMultiQuestResultView 60");

        _games.Drive(1, "wait UITitleView 60");
        _games.In(1, () => _games[1].Get<UserInfo>().SkipScenes(true));
        _games.Drive(1, "click UITitleView/touchArea", "wait UIMultiQuestResultView 60");
        Assert.All(Both(GoldOf).Zip(gold), now => Assert.True(now.First > now.Second));
        Assert.Equal([false, true], ResultOf(1).entity.playersInformation.players!.Select(player => player.isSelf));
        TapToTheEnd(1);
        _games.Drive(1, "gone exitButton", "click nextButton", "wait UIMultiTopView 40");
        gold = Both(GoldOf);

        // As where the server's answer was lost: the win must not be paid for the quest's next run either.
        var quest = _games[1].Get<UserInfo>().currentQuestInfo;
        _games.In(1, () => UnreportedWin.Keep(quest));
        _games.In(1, () => _games[1].World.Messages.Publish(new OutGameTransition(UIIndex.Title)));
        _games.Drive(1, "wait UITitleView 60", "click UITitleView/touchArea", "wait UIHomeView 60");
        Assert.Equal(gold, Both(GoldOf));
        Assert.Null(_games.In(1, () => UnreportedWin.Of(quest.masterQuestChapterId, isShared: true)));
    }

    private bool IsAsked(int player) =>
        _games[player].World.Scenes.All<UIGenericModal>().Any(view => view.HasEntity && view.IsActive());

    private void SetOut()
    {
        _games.Gather();
        // Both have won it before, so the host may pass its scenes over for both.
        _games.Drive(0, "click UIMultiWaitingRoomView/scenarioSkipSwitch");
        CallForStart();
        for (var i = 0; i < 2; i++) _games.Until(i, () => BattleManager.Instance is { InQuest: true }, 7200);
    }

    private void CallForStart()
    {
        _games.Drive(1, "click UIMultiWaitingRoomView/readyButton/button");
        _games.Until(0, () => Roomnet.Players.All(player =>
            player.ActorNumber == 1 || RoomnetPropertiesUtils.GetPlayerStatus(player) == MultiPlayerStatus.Ready));
        _games.Drive(0, "click UIMultiWaitingRoomView/readyButton/button", "wait UIGenericModal", Yes);
    }

    /// <summary>Each wins alone, and can't report it.</summary>
    private void EndWithoutServer()
    {
        for (var i = 0; i < 2; i++) _games.RoadOf(i).Cut();
        for (var second = 0; !Both(IsAsked).All(asked => asked); second++)
        {
            Assert.True(second < 120, $"The battle never ends: {_games[0].Screen}, {_games[1].Screen}");
            for (var i = 0; i < 2; i++)
            {
                _games.In(i, () => BattleManager.Instance?.AutoMode = BattleAutoMode.AUTO);
                _games.In(i, () => Do(Deed.DefeatEnemies));
            }
            _games.Step(60);
        }
    }

    /// <summary>Decides every stage in the same way, as only the master can.</summary>
    private void End(Deed deed)
    {
        for (var second = 0; !Both(HasResult).All(has => has); second++)
        {
            Assert.True(second < 120, $"The battle never ends: {_games[0].Screen}, {_games[1].Screen}");
            for (var i = 0; i < 2; i++)
            {
                _games.In(i, () => BattleManager.Instance?.AutoMode = BattleAutoMode.AUTO);
                if (i == 1) _games.In(i, () => BattleManager.Instance?.Combo.DoCombo(addComboTime: 60, isLocal: true));
                if (i == 0 || deed == Deed.DefeatParty) _games.In(i, () => Do(deed));
                if (deed == Deed.DefeatParty
                    && _games[i].World.Scenes.All<UIBattleContinueConfirmModal>()
                        .Any(view => view.HasEntity && view.IsActive()))
                {
                    _games.Drive(i, "click retireButton", "gone UIBattleContinueConfirmModal");
                }
            }
            _games.Step(60);
        }
    }

    private void TapToTheEnd(int player)
    {
        for (var tap = 0; !_games.In(player, () => ResultOf(player).nextButton.Object.IsActive); tap++)
        {
            Assert.True(tap < 100, "The result never ends");
            _games.Drive(player, "tap 300 900", "pause 0.3");
        }
        _games.Drive(player, "pause 0.5");
    }

    /// <summary>A battle item that the party takes along, and of which nothing is left.</summary>
    private long PackAndEatAll(int player)
    {
        var items = _games[player].Get<ItemRepository>();
        var bread = _games.In(player, () => items.GetsSync(item => item.ItemCategory == ItemCategory.Battle).First());
        _games.Await(player, () =>
            _games[player].Get<PartyDomainService>().SetBattleItemsAsync(PartyOf(player), [bread.MasterId]));
        Assert.Contains(bread.MasterId, PartyOf(player).MasterItemIds);
        _games.Await(player, () => items.UpdateDataAsync([new() { masterItemId = bread.MasterId }]));
        return bread.MasterId;
    }

    private ModelMultiParty PartyOf(int player) => _games[player].Get<MultiPartyRepository>().GetCurrentParty()!;

    private T[] Both<T>(Func<int, T> of) => [.. Enumerable.Range(0, 2).Select(player => _games.In(player, () => of(player)))];

    private Achievement[][] TitlesSeenBy(int player) => _games.In(player, () => new[] { 1, 2 }.Select(team =>
        BattleAchievement.GetMasterMultiAchievements(_games[0].Get<UserInfo>().currentQuestInfo.SelectedMasterEpisodeId, team)
            .Select(row => row.Achievement).ToArray()).ToArray());

    private int GoldOf(int player) => _games[player].Get<PointRepository>().GetGoldSync()!.CurrentQuantity;

    private bool HasResult(int player) =>
        _games[player].World.Scenes.All<UIMultiQuestResultView>().Any(view => view.HasEntity && view.IsActive());

    private XIUIMultiWaitingRoomPlayerCell.Entity[] SeatsOf(int player) =>
        _games[player].World.Scenes.All<UIMultiWaitingRoomView>().Single().entity.playes;

    private UIMultiQuestResultView ResultOf(int player) =>
        _games[player].World.Scenes.All<UIMultiQuestResultView>().Single();
}
