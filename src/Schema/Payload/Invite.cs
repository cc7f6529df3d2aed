using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Invite
{
    public class Code : RequestPayload, IRequest<Response.Api.Invite.Code> { public long masterInviteId; }
    public class Register : RequestPayload, IRequest<Response.Api.Invite.Register> { public string? inviteCode; }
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
