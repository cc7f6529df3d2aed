using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Invite
{
    public class Code : RequestPayload { public long masterInviteId; }
    public class Register : RequestPayload { public string? inviteCode; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Invite
{
    public class Code : ResponsePayload
    {
        public string? inviteCode;
        public Struct.Invite[]? invites;
        public Struct.Reward? reward;
    }

    public class Register : ResponsePayload { public Struct.Reward? reward; }
}
