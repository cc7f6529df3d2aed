/*
 * Pairs a request for `count` exchanges of one item with its answer, a reward and the exchange's
 * state.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Shop
{
    public class Exchange : RequestPayload, IRequest<Response.Api.Shop.Exchange>
    {
        public long masterExchangeItemId;
        public int count;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Shop
{
    public class Exchange : ResponsePayload { public Struct.Reward? reward; public Struct.Exchange? exchange; }
}
