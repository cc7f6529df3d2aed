using HTTPComm;

namespace Tarnel.ApiSchema.Payload;

/// <summary>A route as its callers spell it, with what is posted to it and what comes back.</summary>
public sealed record ApiRoute(string Route, Type Request, Type Response);

/// <summary>
/// Every request is a route of its own: Request.Api.Item.Sell is posted to "api/item/sell".
/// </summary>
public static class ApiRoutes
{
    private const string Requests = "Tarnel.ApiSchema.Payload.Request.";

    public static readonly IReadOnlyList<ApiRoute> All =
    [
        .. from request in typeof(ApiRoutes).Assembly.GetTypes()
           from contract in request.GetInterfaces()
           where contract.IsGenericType && contract.GetGenericTypeDefinition() == typeof(IRequest<>)
           select new ApiRoute(PathOf(request), request, contract.GenericTypeArguments[0]),
    ];

    private static readonly Dictionary<Type, string> ByRequest =
        All.ToDictionary(route => route.Request, route => route.Route);

    /// <summary>The route that such a request is posted to.</summary>
    public static string RouteOf(Type request) => ByRequest[request];

    /// <summary>Two groups are posted from the root, which leads to the same address.</summary>
    private static string PathOf(Type request)
    {
        var path = request.FullName![Requests.Length..].Replace('.', '/').ToLowerInvariant();
        return path.StartsWith("api/user/linklevel/", StringComparison.Ordinal)
            || path.StartsWith("api/quest/event/", StringComparison.Ordinal) ? "/" + path : path;
    }
}
