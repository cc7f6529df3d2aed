using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.LoginBonus
{
    public class Receive : RequestPayload, IRequest<Response.Api.LoginBonus.Receive> { public int dummyParameter; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.LoginBonus
{
    public class Receive : ResponsePayload
    {
        public Struct.LoginBonus[]? updatedLoginBonuses;
        public Struct.Reward? reward;
    }
}
