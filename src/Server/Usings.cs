global using HTTPComm;
global using Tarnel.ApiSchema.Struct;
global using ErrorCode = Tarnel.ApiSchema.Struct.Enum.ErrorCode;
global using Request = Tarnel.ApiSchema.Payload.Request.Api;
global using Response = Tarnel.ApiSchema.Payload.Response.Api;
global using PlatformCode = PelkKestLib.PaymentError.ErrorCodeType;
global using Tarnel.Master;
global using Tarnel.Server.Rules;
