using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.MemoryGem
{
    public class Equip : RequestPayload
    {
        public Struct.Character[]? characters;
        public Struct.MemoryGem[]? memoryGems;
    }

    public class LimitBreak : RequestPayload { public string? memoryGemId; public string[]? memoryGemIds; }
    public class Refine : RequestPayload { public string? memoryGemId; public Struct.Item[]? items; }
    public class Sell : RequestPayload { public string[]? memoryGemIds; }
    public class Sets : RequestPayload { public string? memoryGemId; public bool isLocked; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.MemoryGem
{
    public class Equip : ResponsePayload
    {
        public Struct.Character[]? characters;
        public Struct.MemoryGem[]? memoryGems;
    }

    public class LimitBreak : ResponsePayload
    {
        public Struct.MemoryGem? memoryGem;
        public Struct.Point? point;
        public Struct.Mission[]? missions;
    }

    public class Refine : ResponsePayload
    {
        public Struct.MemoryGem? memoryGem;
        public Struct.Item[]? items;
        public Struct.Point? point;
        public int successStatus;
        public Struct.Mission[]? missions;
    }

    public class Sell : ResponsePayload { public Struct.Reward? reward; }
    public class Sets : ResponsePayload { public Struct.MemoryGem? memoryGem; }
}
