/*
 * Declares the requests that act on memory gems and the answers to them, as plain field holders
 * without logic. Through `IRequest<...>` a request names its answer at compile time, the class of
 * the same name under `Response`, so both sides have to change together. `Response.Api` and
 * `Struct` are relative names, looked up outward from the enclosing namespaces.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.MemoryGem
{
    public class Equip : RequestPayload, IRequest<Response.Api.MemoryGem.Equip>
    {
        public Struct.Character[]? characters;
        public Struct.MemoryGem[]? memoryGems;
    }

    public class LimitBreak : RequestPayload, IRequest<Response.Api.MemoryGem.LimitBreak>
    {
        /// <summary>
        /// Stands beside a list of further ids, yet the answer brings back a single gem and not an
        /// array.
        /// </summary>
        public string? memoryGemId;
        public string[]? memoryGemIds;
    }
    public class Refine : RequestPayload, IRequest<Response.Api.MemoryGem.Refine>
    {
        public string? memoryGemId;
        public Struct.Item[]? items;
    }
    public class Sell : RequestPayload, IRequest<Response.Api.MemoryGem.Sell> { public string[]? memoryGemIds; }
    public class Sets : RequestPayload, IRequest<Response.Api.MemoryGem.Sets>
    {
        public string? memoryGemId;
        public bool isLocked;
    }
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
        /// <summary>
        /// Not to be mixed up with the inherited `code`, where 0 means success.
        /// </summary>
        public int successStatus;
        public Struct.Mission[]? missions;
    }

    public class Sell : ResponsePayload { public Struct.Reward? reward; }
    public class Sets : ResponsePayload { public Struct.MemoryGem? memoryGem; }
}
