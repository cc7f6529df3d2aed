/*
 * Declares the payloads that read, recommend and store parties, for four kinds: ordinary, multi,
 * ranking and support. Each kind has its own namespace and repeats the same class names, so code
 * that uses two kinds has to qualify them. `IRequest<...>` ties a request to the answer of its own
 * kind. Support parties have no recommendation.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Party
{
    public class Gets : RequestPayload, IRequest<Response.Api.Party.Gets> { public int dummyParameter; }
    public class Recommend : RequestPayload, IRequest<Response.Api.Party.Recommend>
    {
        public int partyId, attributeType;
    }
    public class Sets : RequestPayload, IRequest<Response.Api.Party.Sets>
    {
        /// <summary>
        /// Sent beside the whole array, so one request holds both a party id and the contents of
        /// the parties.
        /// </summary>
        public int partyId;
        public Struct.Party[]? parties;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Party.Multi
{
    public class Gets : RequestPayload, IRequest<Response.Api.Party.Multi.Gets> { public int dummyParameter; }
    public class Recommend : RequestPayload, IRequest<Response.Api.Party.Multi.Recommend>
    {
        public int partyId, attributeType;
    }
    public class Sets : RequestPayload, IRequest<Response.Api.Party.Multi.Sets>
    {
        public int partyId;
        public Struct.MultiParty[]? multiParties;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Party.Ranking
{
    /// <summary>
    /// Ranking parties are asked for by quest episode, while the other three kinds are fetched
    /// without any key.
    /// </summary>
    public class Gets : RequestPayload, IRequest<Response.Api.Party.Ranking.Gets> { public long masterQuestEpisodeId; }
    public class Recommend : RequestPayload, IRequest<Response.Api.Party.Ranking.Recommend>
    {
        public long masterQuestEpisodeId;
        public int partyId, attributeType;
    }
    /// <summary>
    /// Unlike the ordinary and multi versions it has no `partyId`, and no episode id either:
    /// nothing but the array says what is stored.
    /// </summary>
    public class Sets : RequestPayload, IRequest<Response.Api.Party.Ranking.Sets>
    {
        public Struct.RankingParty[]? rankingParties;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Party.Support
{
    public class Gets : RequestPayload, IRequest<Response.Api.Party.Support.Gets> { public int dummyParameter; }
    public class Sets : RequestPayload, IRequest<Response.Api.Party.Support.Sets>
    {
        public Struct.SupportParty? supportParty;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Party
{
    public class Gets : ResponsePayload { public Struct.Party[]? parties; }

    /// <summary>
    /// Brings characters and memory gems along with the party; the multi and ranking
    /// recommendations bring the party alone.
    /// </summary>
    public class Recommend : ResponsePayload
    {
        public Struct.Party? party;
        public Struct.Character[]? characters;
        public Struct.MemoryGem[]? memoryGems;
    }

    /// <summary>
    /// Field names differ between the kinds: `updatedParties` here, `multiParties` for multi, so
    /// code for one can't be copied to another unchanged.
    /// </summary>
    public class Sets : ResponsePayload
    {
        public Struct.UserStatus? updatedUserStatus;
        public Struct.Party[]? updatedParties;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Party.Multi
{
    public class Gets : ResponsePayload { public Struct.MultiParty[]? multiParties; }
    public class Recommend : ResponsePayload { public Struct.MultiParty? multiParty; }

    public class Sets : ResponsePayload
    {
        public Struct.UserStatus? userStatus;
        public Struct.MultiParty[]? multiParties;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Party.Ranking
{
    public class Gets : ResponsePayload { public Struct.RankingParty[]? rankingParties; }
    public class Recommend : ResponsePayload { public Struct.RankingParty? rankingParty; }
    public class Sets : ResponsePayload { public Struct.RankingParty[]? rankingParties; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Party.Support
{
    public class Gets : ResponsePayload { public Struct.SupportParty? supportParty; }
    public class Sets : ResponsePayload { public Struct.SupportParty? updatedSupportParty; }
}
