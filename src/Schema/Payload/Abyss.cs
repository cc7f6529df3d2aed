using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Abyss
{
    public class Giveup : RequestPayload, IRequest<Response.Api.Abyss.Giveup> { public long masterAbyssId; }
    public class Recovery : RequestPayload, IRequest<Response.Api.Abyss.Recovery>
    {
        public long masterAbyssId;
        public int quantity;
    }
    public class Start : RequestPayload, IRequest<Response.Api.Abyss.Start> { public long masterAbyssId; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Abyss
{
    public class Giveup : ResponsePayload
    {
        public Struct.Abyss? abyss;
        public Struct.AbyssCharacter[]? abyssCharacters;
    }

    public class Recovery : ResponsePayload
    {
        public Struct.AbyssTicket? updatedAbyssTicket;
        public Struct.Gem? updatedGem;
    }

    public class Start : ResponsePayload { public Struct.Abyss? abyss; public Struct.AbyssTicket? abyssTicket; }
}
