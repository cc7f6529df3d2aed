using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Friend.Application
{
    public class Approve : RequestPayload { public string? applicationId; }
    public class Delete : RequestPayload { public string? applicationId; }
    public class Deny : RequestPayload { public string? applicationId; }
    public class Received : RequestPayload { public int dummyParameter; }
    public class Sent : RequestPayload { public int dummyParameter; }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Friend
{
    public class Apply : RequestPayload { public long targetUserId; }
    public class Delete : RequestPayload { public long targetUserId; }
    public class Gets : RequestPayload { public int dummyParameter; }
    public class Near : RequestPayload { public int dummyParameter; }
    public class Recommend : RequestPayload { public int dummyParameter; }
    public class Search : RequestPayload { public long targetUserId; }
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
