/*
 * Pairs the requests that list missions and receive them with their answers. Receiving takes an
 * array of master ids, so one request can cover several missions at once.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Mission
{
    public class Gets : RequestPayload, IRequest<Response.Api.Mission.Gets> { public int dummyParameter; }
    public class Receive : RequestPayload, IRequest<Response.Api.Mission.Receive> { public long[]? masterMissionIds; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Mission
{
    public class Gets : ResponsePayload { public Struct.Mission[]? missions; }

    public class Receive : ResponsePayload
    {
        public Struct.Mission[]? updatedMissions;
        public Struct.Point[]? updatedPoints;
        public Struct.Reward? reward;
    }
}
