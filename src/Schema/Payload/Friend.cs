using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Friend.Application
{
    public class Approve : RequestPayload, IRequest<Response.Api.Friend.Application.Approve>
    {
        public string? applicationId;
    }
    public class Delete : RequestPayload, IRequest<Response.Api.Friend.Application.Delete>
    {
        public string? applicationId;
    }
    public class Deny : RequestPayload, IRequest<Response.Api.Friend.Application.Deny> { public string? applicationId; }
    public class Received : RequestPayload, IRequest<Response.Api.Friend.Application.Received>
    {
        public int dummyParameter;
    }
    public class Sent : RequestPayload, IRequest<Response.Api.Friend.Application.Sent> { public int dummyParameter; }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Friend
{
    public class Apply : RequestPayload, IRequest<Response.Api.Friend.Apply> { public long targetUserId; }
    public class Delete : RequestPayload, IRequest<Response.Api.Friend.Delete> { public long targetUserId; }
    public class Gets : RequestPayload, IRequest<Response.Api.Friend.Gets> { public int dummyParameter; }
    public class Near : RequestPayload, IRequest<Response.Api.Friend.Near> { public int dummyParameter; }
    public class Recommend : RequestPayload, IRequest<Response.Api.Friend.Recommend> { public int dummyParameter; }
    public class Search : RequestPayload, IRequest<Response.Api.Friend.Search> { public long targetUserId; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Friend.Application
{
    public class Approve : ResponsePayload { public Struct.Mission[]? missions; }
    public class Delete : ResponsePayload;
    public class Deny : ResponsePayload;
    public class Received : ResponsePayload { public Struct.FriendApplication[]? applications; }
    public class Sent : ResponsePayload { public Struct.FriendApplication[]? applications; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Friend
{
    public class Apply : ResponsePayload { public Struct.Mission[]? missions; }
    public class Delete : ResponsePayload { public Struct.Mission[]? missions; }
    public class Gets : ResponsePayload { public Struct.UserProfile[]? userProfiles; }
    public class Near : ResponsePayload { public Struct.UserProfile[]? userProfiles; }
    public class Recommend : ResponsePayload { public Struct.UserProfile[]? userProfiles; }
    public class Search : ResponsePayload { public Struct.UserProfile? userProfile; }
}
