using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel.Battle;

/// <summary>Builds one stage under the cover, and does all that would else hold up its first frames.</summary>
public sealed partial class BattleMainPrepareState : BattleFlowState
{
    [Field] private readonly StateLink _toStartState = null!, _toMultiSetupState = null!;
    [Field] private readonly StateLink _toLotteryTrialSetupState = null!;

    [Inject] private readonly EventRepository _eventRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly RankingPartyRepository _rankingPartyRepository = null!;
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;

    private MasterQuestChapter Chapter => Quest.selectedChapter!;
    private ModelEvent? Event => _eventRepository.GetEventByQuestEpisodeId(Quest.SelectedMasterEpisodeId);

    protected override async Task RunAsync(CancellationToken visit)
    {
        BattleClocks.Root.Paused = BattleClocks.BattleSystem.Paused = CutinManager.DisableCutinManager = false;
        BattleClocks.Controller.Paused = true;
        AIManager.Instance?.IsPauseCharacter = true;
        await _eventRepository.LoadAsync().During(visit);
        if (!Cache.IsAssetReady)
        {
            Cache.SetupLoadData(userInfo);
            await Cache.StartAssetLoad().During(visit);
        }
        await SetupBattleItems().During(visit);
        await CreateUnitsAsync(visit);
        SetUpBattle();
        await WarmUpAsync(visit);
        await SetUpFieldAsync(visit);
        TakeUpQuest();
        await SetUpViewsAsync(visit);
        Battle.Paused = true;
        ApplyCameraSettings();
        ChooseMusic();
        Follow(IsInRoom ? _toMultiSetupState
            : Quest.gameMode == GameMode.LOTTERY_TRIAL ? _toLotteryTrialSetupState
            : _toStartState);
    }

    /// <summary>As many as the player owns of each item of the party, up to what one may bring.</summary>
    private async Task SetupBattleItems()
    {
        if (Chapter.CanUseItem == 0 || Quest.gameMode == GameMode.LOTTERY_TRIAL) return;
        var (owned, partyId) =
            (await _itemRepository.GetBattleItems() ?? [], (int)userInfo.currentPartyInfo.SortiePartyId);
        ModelPartyBase? party = Quest.gameMode == GameMode.MULTI
            ? await _multiPartyRepository.Get(partyId)
            : Event is { IsRanking: true } ? await _rankingPartyRepository.Get((Quest.SelectedMasterEpisodeId, partyId))
            : await _partyRepository.Get(partyId);
        var barred = BattleMaster.Instance.GetQuestUnUseMasterItemIdList(Chapter.MasterQuestUnuseItemGroupId);
        foreach (var item in party?.FindBattleItems().Where(item => !barred.Contains(item.MasterBattleItemId)) ?? [])
        {
            if (owned.FirstOrDefault(stack => stack.MasterId == item.MasterBattleItemId) is not { } stack) continue;
            var count = Math.Min(stack.Quantity, item.BattleBringLimit);
            Battle.Items.Add(new()
            {
                SlotId = Battle.Items.Count + 1, ItemId = item.MasterBattleItemId, Limit = item.BattleBringLimit,
                Count = count, DefaultCount = count,
            });
        }
    }

    /// <summary>One after the other: the order in which units are made is that in which they act.</summary>
    private async Task CreateUnitsAsync(CancellationToken visit)
    {
        var (players, enemies, party) = (PlayerHolder.Instance!, EnemyHolder.Instance!, userInfo.currentPartyInfo);
        await players.Load(Quest).During(visit);
        if (Quest.gameMode == GameMode.LOTTERY_TRIAL && party.lotteryTrialTeams.Count > 0)
            players.Initialize(party.lotteryTrialTeams, 0);
        else if (party.teams.Count > 0) players.Initialize(party.teams, Quest.spawnPointNumber);
        else if (TutorialBattleManager.Instance is not null) players.InitializeTutorial(null);
        if (Battle.CurrentPlayerData is not { IsValid: true })
            throw new InvalidOperationException("パーティー情報が存在しませんでした。");
        await enemies.LoadAsync(Quest).During(visit);
        enemies.Initialize();
        foreach (var member in Battle.Members) await member.Load().During(visit);
        foreach (var enemy in Battle.Enemies) await enemy.LoadAsync().During(visit);
    }

    private void SetUpBattle()
    {
        foreach (var enemy in Battle.Enemies) SetUp(enemy);
        Battle.Initialize();
        Battle.RecommendCombatPower = Chapter.RecommendCombatPower;
        Battle.DisableAutoTeamChange = Quest.gameMode == GameMode.MULTI;
        Battle.CanAutoPlay = Quest.gameMode != GameMode.MULTI || userInfo.currentMultiInfo.canAutoPlay;
        Battle.IsLastWave = Quest.nextStageIndex >= Quest.stages!.Length;
        Battle.HpLeftByStage = Quest.CurrentStageEnemies?.leftToPlayer ?? 0;
        if (Event is { IsRanking: true } ranking)
        {
            var (totals, chapterId) = (Battle.Ranking, Chapter.MasterQuestChapterId);
            (totals.IsRankingBattle, totals.IsRankingScoreBossOnly) = (true, ranking.GetRankingIsBossOnly(chapterId));
            totals.TotalPlayerTakenDamageRate = ranking.GetRankingTotalPlayerTakenDamageRate(chapterId);
            totals.TotalPlayerDealtDamageRate = ranking.GetRankingTotalPlayerDealtDamageRate(chapterId);
        }
        long[] passives =
        [
            .. new[] { Chapter.MasterPassiveSkillId, Chapter.MasterPassiveSkillId2, Chapter.MasterPassiveSkillId3 }
                .Where(id => id > 0),
        ];
        foreach (var member in Battle.Members)
        {
            member.SetUp();
            foreach (var id in passives) member.Ctrl!.PassiveSkillController.AddReserve(id, false);
        }
        StageManager.Instance?.ShowRims(isWaterBad: passives.Any(IsAboutWater));
    }

    private static bool IsAboutWater(long passiveSkillId) =>
        BattleMaster.Instance.GetPassiveSkillData(passiveSkillId)?.Conditions
            .Any(condition => condition?.Type == PassiveSkillConditionType.InWater) == true;

    private void SetUp(BattleEnemyData enemy)
    {
        enemy.SetUp();
        var unit = enemy.Ctrl!;
        unit.IsFakeBoss = Quest.IsFakeBossStageInBossRushEvent;
        if (!Quest.IsAbyss || !unit.IsBoss) return;
        unit.Parameters.Current.StatusData.Hp =
            Chapter.BossHpLeft(unit.Parameters.Origin.StatusData.Hp, Quest.bossDamage);
    }

    private async Task WarmUpAsync(CancellationToken visit)
    {
        await Task.WhenAll([.. Battle.Members.Select(AttachCharacterWeapon)]).During(visit);
        var bulletIds = Battle.GetRegisteredBulletIds();
        await BulletSpawner.Instance!.Load(bulletIds).During(visit);
        await BulletSpawner.Instance.Preload(bulletIds).During(visit);
        if (ElementManager.Instance is { } elements)
        {
            if (Quest.gameMode == GameMode.MULTI) elements.MaxElementPoolCount = 6;
            var attributes = Battle.Members.Select(member => member.Data).SelectMany(data =>
                new[] { data.AttributeType, data.Skill1?.AttributeType ?? 0, data.Skill2?.AttributeType ?? 0 });
            foreach (var attribute in attributes.Distinct()) elements.Instantiate(attribute);
        }
        foreach (var member in Battle.Members) Cache.SetupSound(member.Data.VoiceCueSheet, member.Data.SeCueSheet);
        await Cache.LoadSound().During(visit);
    }

    private static Task AttachCharacterWeapon(BattleCharacterData member)
    {
        var id = member.WeaponId > 0 ? member.WeaponId : member.Data.DefaultWeaponId;
        return id > 0 && BattleMaster.Instance.GetMasterWeapon(id) is { } weapon
            ? WeaponUtils.AttachCharacterWeaponLocal(weapon, member.Ctrl)
            : Task.CompletedTask;
    }

    /// <summary>What was broken, opened or used up on an earlier visit stays so.</summary>
    private async Task SetUpFieldAsync(CancellationToken visit)
    {
        if (Quest.CurrentStageEnemies?.field is { } address)
        {
            var field = (await Cache.LoadAsync<Template>(address).During(visit)).Create(prepare: container.InjectTree);
            // Obstacles are remembered by their paths, and two fields may give theirs the same names.
            field.Name = address;
        }
        foreach (var obstacle in World.Scenes.All<ObstacleGimmick>().ToArray())
        {
            obstacle.SetUp(Quest.FindOrCreateObstacleData(obstacle.UniqueId, obstacle.DefaultState));
            if (obstacle is TreasureChestObstacleGimmick)
                obstacle.TargetRange = Battle.BattleSettings.AutoTargetRangeForTreasureChest;
        }
        foreach (var gone in Quest.obstacles.ToArray())
            EventDispatcher.I.RaiseEvent(new BattleGimmickDestroyEvent { GimmickId = gone.uniqueId });
    }

    private void TakeUpQuest()
    {
        if (Quest.questStarted)
        {
            BattleDataStore.LoadDataStore(Quest);
            return;
        }
        BattleAchievement.Reset();
        Quest.BattleUIRingCmdType = UIBattleConstant.CommandType.SKILL;
        Quest.Keep(Battle.BattleResultData);
        Battle.BattleResultData.Characters.AddRange(Battle.Members.Select(member =>
            new Struct.QuestCharacterLog { characterId = member.UniqueCharacterId,
                masterCharacterId = member.CharacterId }));
    }
}
