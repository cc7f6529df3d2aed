/*
 * Handles what happens on the field through the listeners that ListenToField adds: falling
 * enemies, sprung traps, opened chests and moving obstacles. Defeats and obstacle states are
 * recorded in the quest, while the battle's own objects are struck or spawned. A defeat with
 * something to gain starts a drop effect, kept in a list that UpdateDropEffects must advance and
 * ClearDropEffects empties. A trapped chest raises the event that OnDeferredAppear answers, so
 * both ways of springing a trap end there.
 */
namespace Tarnel.Battle;

/// <summary>Enemies that fall, flee or come late; drops, chests and obstacles.</summary>
public sealed class PlayingField(BattleMainPlayingState fight) : PlayingPart(fight)
{
    /// <summary>
    /// Effects that have started and not yet finished; each is disposed of when it leaves the list.
    /// </summary>
    private readonly List<DropEffectTask> _dropEffectList = [];

    public void ListenToField()
    {
        Listeners.Add<BattleSwitchHateDownEvent>(OnSwitchHateAmountDown);
        Listeners.Add<BattleBeginDeadEnemy>(OnBeginDeadEnemy);
        Listeners.Add<BattleRecordDefeatEnemy>(OnRecordDefeatEnemy);
        Listeners.Add<BattleDeferredAppearEvent>(_ => OnDeferredAppear());
        // Not awaited: the listener returns at once, and the fight's token bounds the wait for the
        // reward.
        Listeners.Add<BattleTreasureChestEvent>(chest => OpenChestAsync(chest, Fight.token).Forget("Opening a chest"));
        Listeners.Add<BattleGimmickDestroyEvent>(gone => Record(gone.GimmickId, ObstacleStatus.Dead));
        Listeners.Add<BattleStrikeRollingGimmickEvent>(OnStrikeRollingGimmick);
        Listeners.Add<BattleMoveRollingGimmickEvent>(OnMoveRollingGimmick);
    }

    private void OnSwitchHateAmountDown(BattleSwitchHateDownEvent change)
    {
        // Enemies without HP are passed over before their controller is touched.
        foreach (var enemy in Battle.Enemies.Where(enemy => enemy.CurrentHp > 0).Select(enemy => enemy.Ctrl!))
        {
            // One kind lowers the team's hate by an amount, the other removes it wholly; any
            // further kind changes nothing.
            if (change.HateEventType == AIData.HateEventType.DOWN_TEAM)
                enemy.DownHateAmount(change.TeamId, change.HateAmount);
            else if (change.HateEventType == AIData.HateEventType.RESET_TEAM) enemy.RemoveHateAmount(change.TeamId);
        }
    }

    private void OnBeginDeadEnemy(BattleBeginDeadEnemy dying)
    {
        if (!dying.IsBoss) return;
        // Only where a boss's death clears the stage are the followers sent away; elsewhere they
        // fight on.
        if (Battle.StageClearCondition is StageClearCondition.KillBossEnemy or StageClearCondition.KillAnyBossEnemy)
            Battle.SendFollowersAway();
        // The camera changes only when the battle is already won and the boss skips its down
        // impact, and not for the fake boss of a boss rush.
        if (dying.IgnoreDownImpact && Battle.IsWin && !Quest.IsFakeBossStageInBossRushEvent)
            VirtualCameraManager.Instance?.SetCameraMode(VirtualCameraManager.CameraMode.Dynamic);
    }

    private void OnRecordDefeatEnemy(BattleRecordDefeatEnemy defeat)
    {
        // An object that belongs to no known enemy is neither recorded nor rewarded.
        if (Battle.FindBattleEnemyData(defeat.EnemySceneObject) is not { } enemy) return;
        Quest.RecordEnemyDefeat(enemy.InstanceId);
        // Item and gold are decided apart: gold alone gives LUCRE, an item alone TREASURE, both
        // give BOTH, and with neither there is no effect.
        var (hasItem, hasGold) = (Quest.IsItemDrop(enemy.InstanceId), Quest.selectedChapter!.RewardGold > 0);
        if (!hasItem && !hasGold) return;
        // With an item, the end callback raises the event by which the cockpit updates its drop
        // count, so the number changes when the effect reports its end and not at the defeat. Gold
        // alone has no callback.
        var drop = new DropEffectTask
        {
            Controller = defeat.EnemyUnitController, ItemIconTransform = Status.dropItemIcon.Transform,
            Type = !hasItem ? DropEffectType.LUCRE : hasGold ? DropEffectType.BOTH : DropEffectType.TREASURE,
            DropItemCount = Quest.CapturedQuestDropItemCount(),
            OnEndCallback = !hasItem ? null
                : count => BattleManager.Raise(new BattleItemDropEvent { TotalDropCount = count }),
        };
        drop.Start();
        _dropEffectList.Add(drop);
    }

    public void UpdateDropEffects()
    {
        // Runs backwards because finished effects are removed on the way: with three, removing
        // index 1 moves the last one to 1, and that one has already been updated.
        for (var i = _dropEffectList.Count - 1; i >= 0; i--)
        {
            _dropEffectList[i].Update(BattleClocks.Root.Delta);
            if (_dropEffectList[i].State != DropEffectState.FINISHED) continue;
            _dropEffectList[i].Dispose();
            _dropEffectList.RemoveAt(i);
        }
    }

    public void ClearDropEffects()
    {
        foreach (var drop in _dropEffectList)
        {
            // Unfinished effects are cancelled before they are disposed of.
            drop.Cancel();
            drop.Dispose();
        }
        _dropEffectList.Clear();
    }

    /// <summary>A trap has sprung: the fight is on again, and the exits shut.</summary>
    private void OnDeferredAppear()
    {
        BattleMessageEvent.TellNews("BattleMassage.PrisonDoor.Locked");
        // Those who have appeared are left out, so a repeated event doesn't bring them in twice.
        // The entrances aren't awaited: the battle goes on and the exits close meanwhile.
        foreach (var enemy in Battle.Enemies.Where(enemy =>
            enemy.StageEnemyData is { isDeferred: true, IsAppeared: false }))
            enemy.AppearAsync().Forget("An enemy's entrance");
        Status.HideGoSign();
        Battle.ContinueBattle();
        Battle.DeactivateClearGimmicks();
    }

    private async Task OpenChestAsync(BattleTreasureChestEvent chest, CancellationToken visit)
    {
        // Ids below 1 stand for no chest and are ignored.
        if (chest.TresureChestId < 1) return;
        BattleLogger.LogFormat("宝箱を開いた {0}", chest.TresureChestId);
        // In a room each opens his own chests, but the enemies are the master's: here they could never be beaten.
        if (chest.IsTrap && !Roomnet.InRoom) BattleManager.Raise(new BattleDeferredAppearEvent());
        // The trap has sprung by now, whatever comes of the reward. Without one, nothing is noted
        // or told.
        if (await Fight.UserRewards.GetsByTreasureChestId(chest.TresureChestId).During(visit) is not { } reward)
            return;
        // Noted for the result before the message, and for every kind of reward.
        Fight.Result.TreasureChestIds.Add(chest.TresureChestId);
        BattleMessageEvent.TellFor(BattleMainPlayingState.FindSeconds, "BattleMassage.TreasureChest.Get", reward.RewardType switch
        {
            RewardType.Gem => string.Create(Wording.Culture, $"{reward.Name} ×{reward.Quantity:#,0}"),
            // Only what lies in stacks has a name of its own there.
            _ => Fight.RewardLoader.LoadRewards(reward.GroupId) is [var content, ..] ? content.Name : reward.Name,
        });
        // Other rewards end here, with the note and the message.
        if (!reward.IsBattleItem) return;
        // Usable at once, but the player's own only with the win.
        Battle.AddConsumeBattleItem(reward.ItemId, reward.Quantity);
        // The item count on the ring may have changed, so a redraw is asked for.
        Fight.Display.NoteStatusChange();
    }

    private void OnStrikeRollingGimmick(BattleStrikeRollingGimmickEvent strike)
    {
        // Both obstacles react only if the struck one exists and is still whole, so a second blow
        // moves nothing.
        var struck = Battle.FindObstacleGimmickByType<BreakableByRollingObstacleGimmick>(strike.StrikeObstacleId);
        if (struck is { IsBroken: false })
        {
            struck.Strike();
            Battle.FindObstacleGimmickByType<RollingObstacleGimmick>(strike.RollingGimmickId)?.Strike();
        }
        // Recorded even when nothing was struck, which keeps the quest's record in step if the
        // obstacle was already broken.
        Record(strike.StrikeObstacleId, ObstacleStatus.Dead);
    }

    private void OnMoveRollingGimmick(BattleMoveRollingGimmickEvent move)
    {
        // A move is a change of identity: the old obstacle is recorded as dead and the one at the
        // goal as spawned, then that one is made to appear if the battle has it.
        Record(move.RollingGimmickId, ObstacleStatus.Dead);
        Record(move.ToRollingGimmickId, ObstacleStatus.Spawn);
        Battle.FindObstacleGimmickByType<RollingObstacleGimmick>(move.ToRollingGimmickId)?.Spawn();
    }

    /// <summary>
    /// The status is passed for an entry that must be created; the assignment is for one that
    /// already exists with another status.
    /// </summary>
    private void Record(string uniqueId, ObstacleStatus status) =>
        Quest.FindOrCreateObstacleData(uniqueId, status).status = status;
}
