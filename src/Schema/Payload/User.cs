/*
 * Declares the payloads around a user's account: reading the stored data, changing the profile,
 * extending, deleting, and receiving or setting link levels. A request is bound to its answer
 * through `IRequest<...>`. Answers without fields of their own report success or failure through
 * the inherited `code` alone. Other answers bring the changed records back, from which a caller
 * can refresh what it holds.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.User
{
    public class Bridge : RequestPayload, IRequest<Response.Api.User.Bridge> { public int dummyParameter; }
    public class Code : RequestPayload, IRequest<Response.Api.User.Code> { public string? id; }
    public class Delete : RequestPayload, IRequest<Response.Api.User.Delete> { public int dummyParameter; }
    public class Extends : RequestPayload, IRequest<Response.Api.User.Extends>
    {
        public Struct.Enum.UserExtendsType userExtendsType;
    }
    /// <summary>
    /// Picks by table name what is fetched; the answer has a separate array for each kind of
    /// record.
    /// </summary>
    public class Gets : RequestPayload, IRequest<Response.Api.User.Gets> { public string[]? tables; }
    /// <summary>
    /// Takes the id of the user to look up, so it isn't tied to the player who asks.
    /// </summary>
    public class Profile : RequestPayload, IRequest<Response.Api.User.Profile> { public long targetUserId; }

    public class Update : RequestPayload, IRequest<Response.Api.User.Update>
    {
        /// <summary>
        /// Name, comment, gender, language and favourite travel together. The number and enum
        /// fields can't be null, so one left unset goes out as its default, for example 0 for
        /// `gender`.
        /// </summary>
        public string? name, comment;
        public int gender;
        public Struct.Enum.Language language;
        public long favoriteMasterCharacterId;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.User.Client
{
    /// <summary>
    /// A text here, but the answer gives `userId` as a long: the two can't be compared without
    /// converting.
    /// </summary>
    public class Id : RequestPayload, IRequest<Response.Api.User.Client.Id> { public string? userId; }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.User.LinkLevel
{
    public class Receive : RequestPayload, IRequest<Response.Api.User.LinkLevel.Receive>
    {
        public long masterIdentityId;
    }
    /// <summary>
    /// Names no identity, unlike `Receive`, and so its answer holds an array of link levels instead
    /// of one.
    /// </summary>
    public class ReceiveAll : RequestPayload, IRequest<Response.Api.User.LinkLevel.ReceiveAll>
    {
        public int dummyParameter;
    }
    public class Sets : RequestPayload, IRequest<Response.Api.User.LinkLevel.Sets>
    {
        public Struct.LinkLevel[]? linkLevels;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.User
{
    public class Bridge : ResponsePayload { public string? token; public Struct.Mission[]? missions; }
    /// <summary>
    /// Empty on purpose of the type: the answer to `Code` has nothing but the inherited `code`, and
    /// the class exists so that `IRequest&lt;...&gt;` has a distinct type to name.
    /// </summary>
    public class Code : ResponsePayload;
    public class Delete : ResponsePayload;
    public class Extends : ResponsePayload { public Struct.UserStatus? userStatus; public Struct.Gem? gem; }

    /// <summary>
    /// Any of these arrays can be null, which is not the same as empty: check before looping. A new
    /// kind of record needs a field of its own here.
    /// </summary>
    public class Gets : ResponsePayload
    {
        public Struct.Item[]? items;
        public Struct.Character[]? characters;
        public Struct.MemoryGem[]? memoryGems;
        public Struct.Equipment[]? equipments;
        public Struct.MultiParty[]? multiParties;
        public Struct.Party[]? parties;
        public Struct.Point[]? points;
        public Struct.SupportParty[]? supportParties;
        public Struct.Costume[]? costumes;
        public Struct.Weapon[]? weapons;
        public Struct.WeaponLevel[]? weaponLevels;
        public Struct.LinkLevel[]? linkLevels;
        public Struct.QuestChapter[]? questChapters;
        /// <summary>
        /// Quests begun in a room are kept out of this list and come in the next one, since they
        /// can't be resumed.
        /// </summary>
        public Struct.QuestStatus[]? questStatuses;

        /// <summary>What was begun in a room. It can't be taken up again, but its win can still be reported.</summary>
        public Struct.QuestStatus[]? multiQuestStatuses;
        public Struct.QuestEpisodeTicket[]? questEpisodeTickets;
        public Struct.Stamp[]? stamps;
        public Struct.Title[]? titles;
        public Struct.Tutorial[]? tutorials;
        public Struct.Exchange[]? exchanges;
        public Struct.Lottery[]? lotteries;
        public Struct.BingoMissionSheet[]? bingoMissionSheets;
        public Struct.RankingParty[]? rankingParties;
        public Struct.Abyss[]? abysses;
        public Struct.AbyssTicket[]? abyssTickets;
        public Struct.AbyssCharacter[]? abyssCharacters;
    }

    public class Profile : ResponsePayload
    {
        public Struct.UserStatus? userStatus;
        public Struct.WeaponLevel[]? weaponLevels;
    }

    /// <summary>
    /// Besides the status it has fields for three kinds of party, so a caller that holds parties
    /// should refresh them from here as well.
    /// </summary>
    public class Update : ResponsePayload
    {
        public Struct.UserStatus? userStatus;
        public Struct.Party[]? parties;
        public Struct.MultiParty[]? multiParties;
        public Struct.SupportParty[]? supportParties;
        public Struct.Reward? reward;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.User.Client
{
    public class Id : ResponsePayload { public long userId; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.User.LinkLevel
{
    public class Receive : ResponsePayload { public Struct.LinkLevel? linkLevel; public Struct.Reward? reward; }
    public class ReceiveAll : ResponsePayload { public Struct.LinkLevel[]? linkLevels; public Struct.Reward? reward; }
    public class Sets : ResponsePayload { public Struct.LinkLevel[]? updatedLinkLevels; }
}
