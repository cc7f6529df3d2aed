using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Item
{
    public class Sell : RequestPayload, IRequest<Response.Api.Item.Sell> { public Struct.Item? item; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Item
{
    public class Sell : ResponsePayload { public Struct.Reward? reward; }
}
