/*
 * Carries a quest through its calls: a start, perhaps a continue or a cancel, and a finish that
 * reports how it went, with rooms, supporters, event rankings and episode tickets around them.
 * Both finish requests inherit the abstract `Result`, and the room versions of the start and
 * finish answers inherit the solo ones, so a field added to a base reaches both routes. A concrete
 * request names its answer through `IRequest<...>`. Base names such as `Result` are looked up
 * outward through the enclosing namespaces, so moving a class can change what they mean.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Quest.EpisodeTicket
{
    public class Charge : RequestPayload, IRequest<Response.Api.Quest.EpisodeTicket.Charge>
    {
        public long masterQuestEpisodeId;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Quest.Event.Ranking
{
    public class List : RequestPayload, IRequest<Response.Api.Quest.Event.Ranking.List>
    {
        public long masterEventId;
        public int rankOffset;
        /// <summary>
        /// True asks for the player's own entry, and with that the answer can hold `lastResult`
        /// too.
        /// </summary>
        public bool selfOnly;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Quest.Event
{
    public class Report : RequestPayload, IRequest<Response.Api.Quest.Event.Report>
    {
        public long masterEventId, targetUserId;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Quest
{
    /// <summary>How a quest went, whether it was played alone or together.</summary>
    public abstract class Result : RequestPayload
    {
        /// <summary>
        /// Fields from here to the end of the class go out with solo and room finishes alike; what
        /// just one of them needs belongs in its own `Finish`.
        /// </summary>
        public long masterQuestChapterId;
        public bool isCleared;
        public int clearTime;
        public Struct.QuestEnemy[]? enemies;
        public Struct.Item[]? consumeBattleItems;
        public int comboMaxCount, comboTotalCount;
        public bool isDefeatBossWithElementAttack;
        public Struct.QuestOperationLog? operation;
        public Struct.QuestCharacterLog[]? characters;
        public Struct.QuestSkillLog[]? skills, specialAttacks, elementAttacks;
        public Struct.QuestStoryLog[]? stories;
    }

    /// <summary>
    /// Names no quest, and neither does `Continue`: which one is meant has to follow from what the
    /// server knows of the player.
    /// </summary>
    public class Cancel : RequestPayload, IRequest<Response.Api.Quest.Cancel>;
    public class Continue : RequestPayload, IRequest<Response.Api.Quest.Continue>;

    /// <summary>
    /// The answer type is named here and not on `Result`, because the solo and the room finish get
    /// different ones.
    /// </summary>
    public class Finish : Result, IRequest<Response.Api.Quest.Finish>
    {
        public long[]? masterTreasureChestIds;
        public Struct.RankingScoreDetail? rankingScoreDetail;
        public int questStage;
    }

    /// <summary>
    /// Inherits `shownPrice`, so whoever builds this has to pass on the price that the player saw.
    /// The start in a room derives from the plain `RequestPayload` and has no such field.
    /// </summary>
    public class Start : PricedRequestPayload, IRequest<Response.Api.Quest.Start>
    {
        public long masterQuestChapterId;
        public long[]? boostItemIds;
        public Struct.QuestEnemy[]? enemies;
        public Struct.QuestFriendSupporter[]? friendSupporters;
        public bool isRetry;
    }

    public class Unlock : RequestPayload, IRequest<Response.Api.Quest.Unlock> { public long masterQuestEpisodeId; }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Quest.Multi
{
    /// <summary>
    /// Has the common report but none of the chests, ranking score or stage of the solo finish;
    /// achievements and stamps take their place.
    /// </summary>
    public class Finish : Result, IRequest<Response.Api.Quest.Multi.Finish>
    {
        public long[]? masterMultiAchievementIds;
        public Struct.QuestStampLog[]? stamps;
    }

    public class Gets : RequestPayload, IRequest<Response.Api.Quest.Multi.Gets> { public long masterQuestChapterId; }
    /// <summary>
    /// Finds the room by a number, whereas `Start` below refers to it by a text id.
    /// </summary>
    public class Join : RequestPayload, IRequest<Response.Api.Quest.Multi.Join> { public int number; }

    public class Open : RequestPayload, IRequest<Response.Api.Quest.Multi.Open>
    {
        public long masterQuestChapterId;
        public bool needsNumber;
        public int minCharacterLevel;
        public bool isCleared, canAutoPlay;
        public string? message, roomnetRoomName;
    }

    public class Start : RequestPayload, IRequest<Response.Api.Quest.Multi.Start>
    {
        public long masterQuestChapterId;
        public long[]? boostItemIds;
        public Struct.QuestEnemy[]? enemies;
        /// <summary>
        /// Ties the start to a room; apart from this the fields are a subset of the solo start,
        /// without friend supporters.
        /// </summary>
        public string? questMultiRoomId;
        public bool isRetry;
    }

    public class Update : RequestPayload, IRequest<Response.Api.Quest.Multi.Update>
    {
        /// <summary>
        /// The whole room goes up, and the answer holds a whole room again, not just the changed
        /// fields.
        /// </summary>
        public Struct.QuestMultiRoom? room;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Quest.Supporter
{
    public class Gets : RequestPayload, IRequest<Response.Api.Quest.Supporter.Gets> { public int attribute; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Quest.EpisodeTicket
{
    public class Charge : ResponsePayload
    {
        public Struct.QuestEpisodeTicket? ticket;
        public Struct.Gem? gem;
        public Struct.Item? item;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Quest.Event.Ranking
{
    public class List : ResponsePayload
    {
        public Struct.RankingScore[]? rankingScores;
        public Struct.EventReport? eventReport;

        /// <summary>With a request for the player's own entry.</summary>
        public Struct.RankingResult? lastResult;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Quest.Event
{
    public class Report : ResponsePayload { public Struct.EventReport? eventReport; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Quest
{
    /// <summary>
    /// Also the base of the room finish, so these fields are part of that answer too.
    /// </summary>
    public class Finish : ResponsePayload
    {
        public long[]? clearQuestMissionIds;
        public int clearTimeRank;
        public bool isClearTimeRankUp, isFirstCleared;
        public int userExp, characterExp, weaponExp, unitExp, lucre;
        public long[]? clearRewardIds;
        public long masterMemoryGemId;
        public long[]? dropRewardIds, towerClearRewardIds, abyssClearRewardIds;
        public int bonusNormalEventPoint, bonusHardEventPoint, specialBonusNormalEventPoint;
        public int specialBonusHardEventPoint;
        public Struct.QuestPartyCharacter[]? partyCharacters;
        /// <summary>
        /// This and `abyss` are nullable, so test them before use.
        /// </summary>
        public Struct.QuestFinishRanking? ranking;
        public Struct.QuestFinishAbyss? abyss;
        public Struct.UserStatus? userStatus;
        public Struct.QuestChapter? questChapter;
        public Struct.Mission[]? missions;
        public Struct.Reward? reward;
        public Struct.QuestEpisodeTicket[]? tickets;
    }

    /// <summary>
    /// Also the base of the answer to a start in a room. It has `enemies` just as the request does,
    /// so the two lists must be kept apart by the caller.
    /// </summary>
    public class Start : ResponsePayload
    {
        public Struct.QuestChapter? questChapter;
        public Struct.UserStatus? userStatus;
        public Struct.QuestEpisodeTicket[]? tickets;
        public Struct.Item[]? items;
        public Struct.QuestEnemy[]? enemies;
    }

    public class Unlock : ResponsePayload { public Struct.QuestChapter[]? questChapters; public Struct.Item[]? items; }
    public class Cancel : ResponsePayload;
    public class Continue : ResponsePayload { public int remainingContinueCount; public Struct.Gem? gem; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Quest.Multi
{
    /// <summary>What playing alone brings, and with whom it was.</summary>
    public class Finish : Quest.Finish { public Struct.QuestMultiRoomUser[]? users; }

    public class Gets : ResponsePayload { public Struct.QuestMultiRoom[]? rooms; }
    public class Join : ResponsePayload { public Struct.QuestMultiRoom? room; }
    public class Open : ResponsePayload { public Struct.QuestMultiRoom? room; }
    /// <summary>
    /// Adds nothing, but gives the room start an answer type of its own. The base must be written
    /// `Quest.Start`, as a bare `Start` would mean this class itself.
    /// </summary>
    public class Start : Quest.Start;
    public class Update : ResponsePayload { public Struct.QuestMultiRoom? room; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Quest.Supporter
{
    public class Gets : ResponsePayload { public Struct.QuestFriendSupporter[]? supporters; }
}
