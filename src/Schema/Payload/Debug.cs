using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Debug.User
{
    public class Sets : RequestPayload, IRequest<Response.Debug.User.Sets>
    {
        public Struct.UserStatus[]? userStatus;
        public Struct.Character[]? character;
        public Struct.Costume[]? costume;
        public Struct.Equipment[]? equipment;
        public Struct.Item[]? item;
        public Struct.LinkLevel[]? linkLevel;
        public Struct.MemoryGem[]? memoryGem;
        public Struct.Point[]? point;
        public Struct.QuestChapter[]? questChapter;
        public Struct.Stamp[]? stamp;
        public Struct.Title[]? title;
        public Struct.Tutorial[]? tutorial;
        public Struct.Weapon[]? weapon;
        public Struct.WeaponLevel[]? weaponLevel;
        public Struct.Invite[]? inviteSenderReward;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Debug.Quest.EpisodeTicket
{
    public class Reset : RequestPayload, IRequest<Response.Debug.Quest.EpisodeTicket.Reset>
    {
        public long[]? masterQuestEpisodeIds;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Debug.Mission
{
    public class Sets : RequestPayload, IRequest<Response.Debug.Mission.Sets> { public Struct.Mission[]? missions; }
}

namespace Tarnel.ApiSchema.Payload.Request.Debug.Gem
{
    public class Sets : RequestPayload, IRequest<Response.Debug.Gem.Sets> { public int amount; }
}

namespace Tarnel.ApiSchema.Payload.Request.Debug.Friend
{
    public class Sets : RequestPayload, IRequest<Response.Debug.Friend.Sets> { public long targetUserId; }
}

namespace Tarnel.ApiSchema.Payload.Response.Debug.User
{
    public class Sets : ResponsePayload;
}

namespace Tarnel.ApiSchema.Payload.Response.Debug.Quest.EpisodeTicket
{
    public class Reset : ResponsePayload { public Struct.QuestEpisodeTicket[]? tickets; }
}

namespace Tarnel.ApiSchema.Payload.Response.Debug.Mission
{
    public class Sets : ResponsePayload { public Struct.Mission[]? missions; }
}

namespace Tarnel.ApiSchema.Payload.Response.Debug.Gem
{
    public class Sets : ResponsePayload { public Struct.Gem? gem; }
}

namespace Tarnel.ApiSchema.Payload.Response.Debug.Friend
{
    public class Sets : ResponsePayload;
}
