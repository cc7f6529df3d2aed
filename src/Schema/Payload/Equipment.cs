using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Equipment
{
    public class Equip : RequestPayload, IRequest<Response.Api.Equipment.Equip>
    {
        public Struct.Character[]? characters;
        public Struct.Equipment[]? equipments;
    }

    public class Refine : PricedRequestPayload, IRequest<Response.Api.Equipment.Refine>
    {
        public string? equipmentId;
        public Struct.Item[]? items;
    }
    public class Reset : RequestPayload, IRequest<Response.Api.Equipment.Reset> { public string? equipmentId; }
    public class Sell : RequestPayload, IRequest<Response.Api.Equipment.Sell> { public string[]? equipmentIds; }
    public class Sets : RequestPayload, IRequest<Response.Api.Equipment.Sets>
    {
        public string? equipmentId;
        public bool isLocked;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Equipment
{
    public class Equip : ResponsePayload
    {
        public Struct.Character[]? characters;
        public Struct.Equipment[]? equipments;
        public Struct.Mission[]? missions;
    }

    public class Refine : ResponsePayload
    {
        public Struct.Equipment? equipment;
        public Struct.EquipmentSubOption[]? subOptions;
        public Struct.Item[]? items;
        public Struct.Point? point;
        public int successStatus;
        public Struct.Mission[]? missions;
    }

    public class Reset : ResponsePayload
    {
        public Struct.Equipment? equipment;
        public Struct.Item? item;
        public Struct.Point? point;
        public Struct.Mission[]? missions;
    }

    public class Sell : ResponsePayload { public Struct.Reward? reward; }
    public class Sets : ResponsePayload { public Struct.Equipment? equipment; }
}
