/*
 * Registers the repositories, shared answers, services and records with the container, which then
 * supplies their constructor parameters and [Inject] fields. InstallBindings runs once through the
 * groups and only describes bindings; no data is loaded here. Repositories and services go through
 * Share, which makes them available by class and by interface, while answers are bound by payload
 * type and records are read out of UserInfo. Readers and writers of the same data meet because
 * they are given the same instance.
 */
namespace Tarnel.Repositories;

/// <summary>Everything that keeps or changes the player's data, one instance each for the whole run.</summary>
public sealed class RepositoryInstaller : Installer
{
    public override void InstallBindings()
    {
        BindRepositories();
        BindSharedResponses();
        BindServices();
        BindRecords();
        // The optional journal field of each repository takes this instance, so its 200 entries
        // mix the events of different repositories in the order they happened. A reset is noted as
        // one more entry and clears none.
        Container.Bind<RepositoryJournal>();
        Container.Bind<DataReset>();
    }

    /// <summary>They are reset in this order.</summary>
    private void BindRepositories()
    {
        // The order here doesn't decide what loads first: a repository loads its Needs and the
        // ReleaseRepository itself, in PrepareAsync.
        Share<BalanceRepository>();
        Share<QuestChapterRepository>();
        Share<ItemRepository>();
        Share<CharacterRepository>();
        Share<UserCostumeRepository>();
        Share<MultiPartyRepository>();
        Share<PartyRepository>();
        Share<MasterItemResolver>();
        Share<UserStatusRepository>();
        Share<PointRepository>();
        Share<EquipmentRepository>();
        Share<UserLinkLevelRepository>();
        Share<UserWeaponLevelRepository>();
        Share<MemoryGemRepository>();
        Share<WeaponRepository>();
        Share<UserSettingsRepository>();
        Share<SupportPartyRepository>();
        Share<TitleRepository>();
        Share<UserQuestEpisodeTicketRepository>();
        Share<LotteryShopRepository>();
        Share<MissionRepository>();
        // Through Share this also answers for ILoadedTexts, whose Find is implemented explicitly
        // and so can be called only by way of that interface.
        Share<MessageRepository>();
        Share<ExchangeShopRepository>();
        Share<UserGiftRepository>();
        Share<Leftovers>();
        Share<UserFriendRepository>();
        Share<InviteRepository>();
        Container.Bind<RewardUpdater>();
        Container.Bind<GemUpdater>();
        Share<ReleaseRepository>();
        Share<DefineValueRepository>();
        Share<TipsRepository>();
        Share<CharacterTipsRepository>();
        Share<UserStartupStatusRepository>();
        Share<LoginAnnouncementRepository>();
        Share<EventRepository>();
        Share<GlobalNotificationSettingRepository>();
        Share<EquipmentCampaignRepository>();
        Share<RankingPartyRepository>();
        // It has no rows of its own, so it loads empty and is filled by the pages that
        // RankingService fetches. After a reset it stays empty until the next page.
        Share<RankingScoreRepository>();
        Share<RankingRewardRepository>();
        Share<MultiStampRepository>();
        Share<MultiPhraseRepository>();
        Share<QuestMultiRoomRepository>();
        // Bound under its own type alone, so this line doesn't offer it to whoever asks for an
        // interface such as IReset.
        Container.Bind<CachedAssetHashRepository>();
        Share<BingoMissionRepository>();
        Share<PoorPerformanceGpuRepository>();
        Share<LoginBonusRepository>();
        Share<AumraBoardRepository>();
        Share<HomePackRepository>();
        Share<BannerRepository>();
        Share<CharacterSpeciesRepository>();
        Share<MemoryGemSpeciesRepository>();
        Share<QuestChapterMessageRepository>();
        Share<IgnoreMasterRepository>();
        Share<ForceDisplayAnnouncementRepository>();
        Share<AbyssRepository>();
        Share<UserAbyssRepository>();
        Share<AbyssCharacterRepository>();
        Share<AbyssFloorRewardRepository>();
        Share<TowerFloorRewardRepository>();
        Share<MissionAchievementRepository>();
        Share<QuestStageBossRushTipsRepository>();
        Share<QuestFriendSupporterRepository>();
        Share<QuestBonusRepository>();
        Share<QuestCampaignRepository>();
        Share<UserRewardRepository>();
        Share<TutorialRepository>();
        Share<TutorialModalRepository>();
    }

    /// <summary>
    /// A SharedResponseRepository gets its loader by payload type, so a new payload needs a line
    /// here before such a repository can be created. For Response.User.Gets, that one loader serves
    /// the subclasses of UserRepository with a single request.
    /// </summary>
    private void BindSharedResponses()
    {
        Respond<Response.User.Gets, UserGetsCompositeRepositoryLoader>();
        Respond<Response.Title.Start, TitleStartCompositeRepositoryLoader>();
        Respond<Response.Quest.Supporter.Gets, QuestSupporterGetsCompositeRepositoryLoader>();
        Respond<Response.Mission.Gets, MissionGetsCompositeRepositoryLoader>();
    }

    /// <summary>
    /// Services change the repositories bound above through their constructor parameters:
    /// RankingService, for one, writes its pages into the same RankingScoreRepository that others
    /// read.
    /// </summary>
    private void BindServices()
    {
        Share<ItemService>();
        Share<UserService>();
        Share<UserSettingsService>();
        Share<MissionService>();
        Share<FeatureLockService>();
        Share<LoginBonusService>();
        Share<ExchangeShopService>();
        Share<GiftService>();
        Share<BagRoom>();
        Share<FriendDomainService>();
        Share<FriendInvitationService>();
        Share<AccountMigrationService>();
        Share<LotteryService>();
        Share<ShopNotices>();
        Share<RewardLoader>();
        Share<CharacterStatusUtility>();
        Share<CharacterDomainService>();
        Share<SpareCharacters>();
        Share<UITutorialModalPresenter>();
        Share<PartyMembership>();
        Share<HomeDomainService>();
        Share<QuestDomainService>();
        Share<QuestMultiDomainService>();
        Share<EnemyLoader>();
        Share<AbyssService>();
        Share<RankingService>();
        Share<PartyDomainService>();
        Share<SupportPartyService>();
        Share<MemoryGemDomainService>();
        Share<EquipmentDomainService>();
        Share<PartyFormationEntityFactory>();
        Share<BattleItemPicker>();
        Share<PaymentService>();
        Share<DateTimeService>();
        Share<ReadStateService>();
        Share<MultiChatSettingService>();
        Share<RoomChat>();
        Share<GraphicSettingService>();
        Share<TutorialFlagManager>();
    }

    /// <summary>Whatever outlives a way to the title asks for all of them, as that way makes new ones.</summary>
    private void BindRecords()
    {
        // The records below are all read out of this object, so it has to be bound for any of them
        // to resolve.
        Container.Bind<UserInfo>();
        Record(info => info.currentQuestInfo);
        Record(info => info.currentPartyInfo);
        Record(info => info.currentUIInfo);
        Record(info => info.currentMultiInfo);
        Record(info => info.CurrentCommonListRootInfo);
        Record(info => info.selectedEquipmentInfo);
        Record(info => info.currentLotteryInfo);
        Record(info => info.currentMissionInfo);
        Record(info => info.autoRepeatInfo);
        Record(info => info.identityDetailsListInfo);
        Record(info => info.questTowerInfo);
        Record(info => info.profileInfo);
    }

    /// <summary>
    /// Binding the interfaces as well is what lets a repository be found as IReset or IRepository,
    /// and not only by its class.
    /// </summary>
    private void Share<T>() where T : class => Container.BindSelfAndInterfaces<T>();

    /// <summary>
    /// The key is the closed base type, because that is what SharedResponseRepository injects;
    /// asking for it yields the TLoader. The constraint keeps a loader from being paired with
    /// another payload.
    /// </summary>
    private void Respond<TPayload, TLoader>()
        where TPayload : class
        where TLoader : CompositeRepositoryLoader<TPayload> =>
        Container.Bind<CompositeRepositoryLoader<TPayload>>().To<TLoader>();

    /// <summary>
    /// T is inferred from the property that the function reads, and is the key of the binding, so
    /// two properties of the same type can't both be recorded. The function runs when the record is
    /// resolved, not when it is bound.
    /// </summary>
    private void Record<T>(Func<UserInfo, T> of) where T : class =>
        Container.Bind<T>().ToMethod(container => of(container.Resolve<UserInfo>())).Fresh();
}
