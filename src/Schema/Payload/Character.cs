using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Character
{
    public class Awake : RequestPayload, IRequest<Response.Api.Character.Awake> { public string? characterId; }
    public class Equip : RequestPayload, IRequest<Response.Api.Character.Equip>
    {
        public string? characterId;
        public string[]? equipmentIds;
    }
    public class Evolve : RequestPayload, IRequest<Response.Api.Character.Evolve>
    {
        public string? characterId;
        public string[]? characterIds;
    }
    public class LimitBreak : RequestPayload, IRequest<Response.Api.Character.LimitBreak>
    {
        public string? characterId;
        public string[]? characterIds;
    }
    public class Refine : RequestPayload, IRequest<Response.Api.Character.Refine>
    {
        public string? characterId;
        public Struct.Item[]? items;
    }
    public class Sell : RequestPayload, IRequest<Response.Api.Character.Sell> { public string[]? characterIds; }
    public class Sets : RequestPayload, IRequest<Response.Api.Character.Sets> { public Struct.Character[]? characters; }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Character.AumraBoard
{
    public class Refine : RequestPayload, IRequest<Response.Api.Character.AumraBoard.Refine>
    {
        public string? characterId;
        public long[]? masterAumraBoardPanelIds;
        public bool useGem;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Character.Status
{
    public class Refine : RequestPayload, IRequest<Response.Api.Character.Status.Refine>
    {
        public string? characterId;
        public Struct.CharacterStatusItem[]? statusItems;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Character
{
    public class Awake : ResponsePayload
    {
        public Struct.Character? character;
        public Struct.Point? point;
        public Struct.Item? item;
        public Struct.Mission[]? missions;
    }

    public class Equip : ResponsePayload
    {
        public Struct.Character[]? characters;
        public Struct.Equipment[]? equipments;
        public Struct.Mission[]? missions;
    }

    public class Evolve : ResponsePayload
    {
        public Struct.Character? character;
        public Struct.Point? point;
        public Struct.Mission[]? missions;
    }

    public class LimitBreak : ResponsePayload
    {
        public Struct.Character? character;
        public Struct.Point? point;
        public Struct.Mission[]? missions;
    }

    public class Refine : ResponsePayload
    {
        public Struct.Character? character;
        public Struct.Item[]? items;
        public int successStatus;
        public Struct.Mission[]? missions;
    }

    public class Sell : ResponsePayload { public Struct.Reward? reward; }
    public class Sets : ResponsePayload { public Struct.Character[]? characters; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Character.AumraBoard
{
    public class Refine : ResponsePayload
    {
        public Struct.Character? character;
        public Struct.Item[]? items;
        public Struct.Gem? gem;
        public Struct.Mission[]? missions;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Character.Status
{
    public class Refine : ResponsePayload
    {
        public Struct.Character? character;
        public Struct.Item[]? items;
        public Struct.Mission[]? missions;
    }
}
