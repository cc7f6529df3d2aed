using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Lottery
{
    public class Draw : RequestPayload, IRequest<Response.Api.Lottery.Draw> { public long masterLotteryId; }
    public class Gets : RequestPayload, IRequest<Response.Api.Lottery.Gets> { public long[]? masterLotteryShopIds; }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Lottery.Point
{
    public class Close : RequestPayload, IRequest<Response.Api.Lottery.Point.Close> { public int dummyParameter; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Lottery
{
    public class Draw : ResponsePayload
    {
        public Struct.Lottery? lottery;
        public Struct.LotteryResult[]? lotteryResults;
        public Struct.Reward? reward;
        public Struct.Mission[]? missions;
        public long masterZidLotteryBonusId;
        public Struct.Gem[]? gems;
        public Struct.Item[]? items;
    }

    public class Gets : ResponsePayload
    {
        public Struct.Lottery[]? lotteries;
        public Struct.LotteryTrialParty[]? trialParties;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Lottery.Point
{
    public class Close : ResponsePayload { public Struct.Reward? reward; }
}
