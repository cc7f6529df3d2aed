/*
 * Declares two stamina recoveries, an ordinary one and one for events. Their fields are the same,
 * but the types share no base beyond the payload classes, so a field added to one must be added to
 * the other by hand.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Stamina.Event
{
    public class Recovery : RequestPayload, IRequest<Response.Api.Stamina.Event.Recovery>
    {
        public Struct.Enum.StaminaRecoveryType staminaRecoveryType;
        public long masterItemId;
        public int quantity, recoveryCount;
    }
}

namespace Tarnel.ApiSchema.Payload.Request.Api.Stamina
{
    public class Recovery : RequestPayload, IRequest<Response.Api.Stamina.Recovery>
    {
        public Struct.Enum.StaminaRecoveryType staminaRecoveryType;
        public long masterItemId;
        public int quantity, recoveryCount;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Stamina.Event
{
    public class Recovery : ResponsePayload
    {
        public Struct.UserStatus? updatedUserStatus;
        /// <summary>
        /// Gem and items are both nullable, so a caller should update just what is there.
        /// </summary>
        public Struct.Gem? updatedGem;
        public Struct.Item[]? updatedItems;
    }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Stamina
{
    public class Recovery : ResponsePayload
    {
        public Struct.UserStatus? updatedUserStatus;
        public Struct.Gem? updatedGem;
        public Struct.Item[]? updatedItems;
    }
}
