using HTTPComm;

namespace Tarnel.ApiSchema.Payload;

/// <summary>A route as its callers spell it, with what is posted to it and what comes back.</summary>
public sealed record ApiRoute(string Route, Type Request, Type Response);

public static class ApiRoutes
{
    public static readonly IReadOnlyList<ApiRoute> All =
    [
        Of<Request.Api.User.Bridge, Response.Api.User.Bridge>("api/user/bridge"),
        Of<Request.Api.User.Client.Id, Response.Api.User.Client.Id>("api/user/client/id"),
        Of<Request.Api.User.Code, Response.Api.User.Code>("api/user/code"),
        Of<Request.Api.User.Delete, Response.Api.User.Delete>("api/user/delete"),
        Of<Request.Api.User.Extends, Response.Api.User.Extends>("api/user/extends"),
        Of<Request.Api.User.Gets, Response.Api.User.Gets>("api/user/gets"),
        Of<Request.Api.User.LinkLevel.Receive, Response.Api.User.LinkLevel.Receive>("/api/user/linklevel/receive"),
        Of<Request.Api.User.LinkLevel.ReceiveAll, Response.Api.User.LinkLevel.ReceiveAll>(
            "/api/user/linklevel/receiveall"),
        Of<Request.Api.User.LinkLevel.Sets, Response.Api.User.LinkLevel.Sets>("/api/user/linklevel/sets"),
        Of<Request.Api.User.Profile, Response.Api.User.Profile>("api/user/profile"),
        Of<Request.Api.User.Update, Response.Api.User.Update>("api/user/update"),
        Of<Request.Api.Title.Start, Response.Api.Title.Start>("api/title/start"),
        Of<Request.Api.Home.Talk, Response.Api.Home.Talk>("api/home/talk"),
        Of<Request.Api.Home.Update, Response.Api.Home.Update>("api/home/update"),
        Of<Request.Api.Tutorial.Lottery.Sets, Response.Api.Tutorial.Lottery.Sets>("api/tutorial/lottery/sets"),
        Of<Request.Api.Tutorial.Sets, Response.Api.Tutorial.Sets>("api/tutorial/sets"),
        Of<Request.Api.Migration.Name.Gets, Response.Api.Migration.Name.Gets>("api/migration/name/gets"),
        Of<Request.Api.LoginBonus.Receive, Response.Api.LoginBonus.Receive>("api/loginbonus/receive"),
        Of<Request.Api.Gift.Gets, Response.Api.Gift.Gets>("api/gift/gets"),
        Of<Request.Api.Gift.Receive, Response.Api.Gift.Receive>("api/gift/receive"),
        Of<Request.Api.Stamina.Event.Recovery, Response.Api.Stamina.Event.Recovery>("api/stamina/event/recovery"),
        Of<Request.Api.Stamina.Recovery, Response.Api.Stamina.Recovery>("api/stamina/recovery"),
        Of<Request.Api.Invite.Code, Response.Api.Invite.Code>("api/invite/code"),
        Of<Request.Api.Invite.Register, Response.Api.Invite.Register>("api/invite/register"),
        Of<Request.Api.Character.Awake, Response.Api.Character.Awake>("api/character/awake"),
        Of<Request.Api.Character.Equip, Response.Api.Character.Equip>("api/character/equip"),
        Of<Request.Api.Character.Evolve, Response.Api.Character.Evolve>("api/character/evolve"),
        Of<Request.Api.Character.LimitBreak, Response.Api.Character.LimitBreak>("api/character/limitbreak"),
        Of<Request.Api.Character.AumraBoard.Refine, Response.Api.Character.AumraBoard.Refine>(
            "api/character/aumraboard/refine"),
        Of<Request.Api.Character.Refine, Response.Api.Character.Refine>("api/character/refine"),
        Of<Request.Api.Character.Sell, Response.Api.Character.Sell>("api/character/sell"),
        Of<Request.Api.Character.Sets, Response.Api.Character.Sets>("api/character/sets"),
        Of<Request.Api.Character.Status.Refine, Response.Api.Character.Status.Refine>("api/character/status/refine"),
        Of<Request.Api.Equipment.Equip, Response.Api.Equipment.Equip>("api/equipment/equip"),
        Of<Request.Api.Equipment.Refine, Response.Api.Equipment.Refine>("api/equipment/refine"),
        Of<Request.Api.Equipment.Reset, Response.Api.Equipment.Reset>("api/equipment/reset"),
        Of<Request.Api.Equipment.Sell, Response.Api.Equipment.Sell>("api/equipment/sell"),
        Of<Request.Api.Equipment.Sets, Response.Api.Equipment.Sets>("api/equipment/sets"),
        Of<Request.Api.MemoryGem.Equip, Response.Api.MemoryGem.Equip>("api/memorygem/equip"),
        Of<Request.Api.MemoryGem.LimitBreak, Response.Api.MemoryGem.LimitBreak>("api/memorygem/limitbreak"),
        Of<Request.Api.MemoryGem.Refine, Response.Api.MemoryGem.Refine>("api/memorygem/refine"),
        Of<Request.Api.MemoryGem.Sell, Response.Api.MemoryGem.Sell>("api/memorygem/sell"),
        Of<Request.Api.MemoryGem.Sets, Response.Api.MemoryGem.Sets>("api/memorygem/sets"),
        Of<Request.Api.Item.Sell, Response.Api.Item.Sell>("api/item/sell"),
        Of<Request.Api.Quest.EpisodeTicket.Charge, Response.Api.Quest.EpisodeTicket.Charge>(
            "api/quest/episodeticket/charge"),
        Of<Request.Api.Quest.Event.Ranking.List, Response.Api.Quest.Event.Ranking.List>(
            "/api/quest/event/ranking/list"),
        Of<Request.Api.Quest.Event.Report, Response.Api.Quest.Event.Report>("/api/quest/event/report"),
        Of<Request.Api.Quest.Finish, Response.Api.Quest.Finish>("api/quest/finish"),
        Of<Request.Api.Quest.Multi.Finish, Response.Api.Quest.Multi.Finish>("api/quest/multi/finish"),
        Of<Request.Api.Quest.Multi.Gets, Response.Api.Quest.Multi.Gets>("api/quest/multi/gets"),
        Of<Request.Api.Quest.Multi.Join, Response.Api.Quest.Multi.Join>("api/quest/multi/join"),
        Of<Request.Api.Quest.Multi.Open, Response.Api.Quest.Multi.Open>("api/quest/multi/open"),
        Of<Request.Api.Quest.Multi.Start, Response.Api.Quest.Multi.Start>("api/quest/multi/start"),
        Of<Request.Api.Quest.Multi.Update, Response.Api.Quest.Multi.Update>("api/quest/multi/update"),
        Of<Request.Api.Quest.Start, Response.Api.Quest.Start>("api/quest/start"),
        Of<Request.Api.Quest.Supporter.Gets, Response.Api.Quest.Supporter.Gets>("api/quest/supporter/gets"),
        Of<Request.Api.Quest.Unlock, Response.Api.Quest.Unlock>("api/quest/unlock"),
        Of<Request.Api.Quest.Cancel, Response.Api.Quest.Cancel>("api/quest/cancel"),
        Of<Request.Api.Quest.Continue, Response.Api.Quest.Continue>("api/quest/continue"),
        Of<Request.Api.Abyss.Giveup, Response.Api.Abyss.Giveup>("api/abyss/giveup"),
        Of<Request.Api.Abyss.Recovery, Response.Api.Abyss.Recovery>("api/abyss/recovery"),
        Of<Request.Api.Abyss.Start, Response.Api.Abyss.Start>("api/abyss/start"),
        Of<Request.Api.Party.Gets, Response.Api.Party.Gets>("api/party/gets"),
        Of<Request.Api.Party.Multi.Gets, Response.Api.Party.Multi.Gets>("api/party/multi/gets"),
        Of<Request.Api.Party.Multi.Recommend, Response.Api.Party.Multi.Recommend>("api/party/multi/recommend"),
        Of<Request.Api.Party.Multi.Sets, Response.Api.Party.Multi.Sets>("api/party/multi/sets"),
        Of<Request.Api.Party.Ranking.Gets, Response.Api.Party.Ranking.Gets>("api/party/ranking/gets"),
        Of<Request.Api.Party.Ranking.Recommend, Response.Api.Party.Ranking.Recommend>("api/party/ranking/recommend"),
        Of<Request.Api.Party.Ranking.Sets, Response.Api.Party.Ranking.Sets>("api/party/ranking/sets"),
        Of<Request.Api.Party.Recommend, Response.Api.Party.Recommend>("api/party/recommend"),
        Of<Request.Api.Party.Sets, Response.Api.Party.Sets>("api/party/sets"),
        Of<Request.Api.Party.Support.Gets, Response.Api.Party.Support.Gets>("api/party/support/gets"),
        Of<Request.Api.Party.Support.Sets, Response.Api.Party.Support.Sets>("api/party/support/sets"),
        Of<Request.Api.Friend.Application.Approve, Response.Api.Friend.Application.Approve>(
            "api/friend/application/approve"),
        Of<Request.Api.Friend.Application.Delete, Response.Api.Friend.Application.Delete>(
            "api/friend/application/delete"),
        Of<Request.Api.Friend.Application.Deny, Response.Api.Friend.Application.Deny>("api/friend/application/deny"),
        Of<Request.Api.Friend.Application.Received, Response.Api.Friend.Application.Received>(
            "api/friend/application/received"),
        Of<Request.Api.Friend.Application.Sent, Response.Api.Friend.Application.Sent>("api/friend/application/sent"),
        Of<Request.Api.Friend.Apply, Response.Api.Friend.Apply>("api/friend/apply"),
        Of<Request.Api.Friend.Delete, Response.Api.Friend.Delete>("api/friend/delete"),
        Of<Request.Api.Friend.Gets, Response.Api.Friend.Gets>("api/friend/gets"),
        Of<Request.Api.Friend.Near, Response.Api.Friend.Near>("api/friend/near"),
        Of<Request.Api.Friend.Recommend, Response.Api.Friend.Recommend>("api/friend/recommend"),
        Of<Request.Api.Friend.Search, Response.Api.Friend.Search>("api/friend/search"),
        Of<Request.Api.Mission.Gets, Response.Api.Mission.Gets>("api/mission/gets"),
        Of<Request.Api.Mission.Receive, Response.Api.Mission.Receive>("api/mission/receive"),
        Of<Request.Api.BingoMission.Receive, Response.Api.BingoMission.Receive>("api/bingomission/receive"),
        Of<Request.Api.Lottery.Draw, Response.Api.Lottery.Draw>("api/lottery/draw"),
        Of<Request.Api.Lottery.Gets, Response.Api.Lottery.Gets>("api/lottery/gets"),
        Of<Request.Api.Lottery.Point.Close, Response.Api.Lottery.Point.Close>("api/lottery/point/close"),
        Of<Request.Api.Shop.Exchange, Response.Api.Shop.Exchange>("api/shop/exchange"),
        Of<Request.Debug.User.Sets, Response.Debug.User.Sets>("debug/user/sets"),
        Of<Request.Debug.Quest.EpisodeTicket.Reset, Response.Debug.Quest.EpisodeTicket.Reset>(
            "debug/quest/episodeticket/reset"),
        Of<Request.Debug.Mission.Sets, Response.Debug.Mission.Sets>("debug/mission/sets"),
        Of<Request.Debug.Gem.Sets, Response.Debug.Gem.Sets>("debug/gem/sets"),
        Of<Request.Debug.Friend.Sets, Response.Debug.Friend.Sets>("debug/friend/sets"),
    ];

    private static readonly Dictionary<Type, string> ByRequest =
        All.ToDictionary(route => route.Request, route => route.Route);

    /// <summary>The route that such a request is posted to.</summary>
    public static string RouteOf(Type request) => ByRequest[request];

    private static ApiRoute Of<TRequest, TResponse>(string route)
        where TRequest : IRequest<TResponse>
        where TResponse : ResponsePayload => new(route, typeof(TRequest), typeof(TResponse));
}
