namespace Tarnel.Server.Routes;

sealed class PartyGets : Route<Request.Party.Gets, Response.Party.Gets>
{
    protected override Response.Party.Gets Answer(Request.Party.Gets request, Call call) =>
        new() { parties = [.. call.Player.parties] };
}

sealed class MultiPartyGets : Route<Request.Party.Multi.Gets, Response.Party.Multi.Gets>
{
    protected override Response.Party.Multi.Gets Answer(Request.Party.Multi.Gets request, Call call)
    {
        FirstFellows.Follow(call);
        return new() { multiParties = [.. call.Player.multiParties] };
    }
}

sealed class SupportPartyGets : Route<Request.Party.Support.Gets, Response.Party.Support.Gets>
{
    protected override Response.Party.Support.Gets Answer(Request.Party.Support.Gets request, Call call) =>
        new() { supportParty = call.Player.supportParty };
}
