using HTTPComm;

namespace Tarnel.ApiSchema.Payload.Request.Api.Sample;

/// <summary>Has no route and no answer.</summary>
public class ZidDerivedApi : RequestPayload { public int requestId; }
