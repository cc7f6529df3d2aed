/*
 * Pairs the title's start request with its answer. `language` is a plain int here, while
 * `User.Update` uses the `Language` enum.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Title
{
    public class Start : RequestPayload, IRequest<Response.Api.Title.Start> { public int dummyParameter, language; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Title
{
    public class Start : ResponsePayload
    {
        public Struct.UserStatus? userStatus;
        public Struct.IgnoreMaster[]? ignoreMasters;
        public Struct.ForceDisplayAnnouncement[]? announcements;
    }
}
