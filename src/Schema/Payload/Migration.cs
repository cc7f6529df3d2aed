/*
 * Declares one request and its answer, a name with a user id, tied together through
 * `IRequest<...>`.
 */
using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Migration.Name
{
    public class Gets : RequestPayload, IRequest<Response.Api.Migration.Name.Gets> { public int dummyParameter; }
}

namespace Tarnel.ApiSchema.Payload.Response.Api.Migration.Name
{
    public class Gets : ResponsePayload { public string? name; public long userId; }
}
