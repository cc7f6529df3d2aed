using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Gift
{
    public class Gets : RequestPayload, IRequest<Response.Api.Gift.Gets> { public int dummyParameter; }
    public class Receive : RequestPayload, IRequest<Response.Api.Gift.Receive> { public string[]? giftIds; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Gift
{
    public class Gets : ResponsePayload { public Struct.Gift[]? gifts; }
    public class Receive : ResponsePayload { public Struct.Gift[]? gifts; public Struct.Reward? reward; }
}
