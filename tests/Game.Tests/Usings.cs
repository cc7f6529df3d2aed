global using HTTPComm;
global using ErrorCode = Tarnel.ApiSchema.Struct.Enum.ErrorCode;
global using Request = Tarnel.ApiSchema.Payload.Request.Api;
global using Response = Tarnel.ApiSchema.Payload.Response.Api;
global using Struct = Tarnel.ApiSchema.Struct;
global using Tarnel.Models;
global using Tarnel.Repositories;
global using Tarnel.Services;
