using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.BingoMission
{
    public class Receive : RequestPayload, IRequest<Response.Api.BingoMission.Receive>
    {
        public long masterBingoMissionSheetId;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.BingoMission
{
    public class Receive : ResponsePayload
    {
        public Struct.Mission[]? updatedMissions;
        public Struct.Point[]? updatedPoints;
        public Struct.Reward? rewardMission, reward;
        public Struct.BingoMissionSheet[]? updatedBingoMissionSheets;
    }
}
