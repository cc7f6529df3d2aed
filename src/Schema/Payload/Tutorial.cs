/*
 * Declares two requests that are both called `Sets`, one storing tutorial states and one for the
 * tutorial's lottery, with their answers. They differ by namespace alone, so qualify the name
 * where both are used.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Tutorial.Lottery
{
    public class Sets : RequestPayload, IRequest<Response.Api.Tutorial.Lottery.Sets> { public long masterCharacterId; }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Tutorial
{
    public class Sets : RequestPayload, IRequest<Response.Api.Tutorial.Sets> { public Struct.Tutorial[]? tutorials; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Tutorial.Lottery
{
    public class Sets : ResponsePayload { public Struct.Reward? reward; public Struct.Mission[]? missions; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Tutorial
{
    public class Sets : ResponsePayload { public Struct.Tutorial[]? updatedTutorials; public Struct.Reward? reward; }
}
