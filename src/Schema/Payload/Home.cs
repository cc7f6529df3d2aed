using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Home
{
    public class Talk : RequestPayload, IRequest<Response.Api.Home.Talk> { public int dummyParameter; }
    public class Update : RequestPayload, IRequest<Response.Api.Home.Update> { public int dummyParameter; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Home
{
    public class Talk : ResponsePayload { public Struct.Mission[]? missions; }

    public class Update : ResponsePayload
    {
        public Struct.UserStatus? userStatus;
        public Struct.Gift[]? gifts;
        public Struct.Mission[]? missions;
        public int receiveFriendApplicationsCount;
    }
}
