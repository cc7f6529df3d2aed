/*
 * Answers with the gifts that GiftsAt yields at the time of the call.
 */
namespace Tarnel.Server.Routes;

sealed class GiftGets : Route<Request.Gift.Gets, Response.Gift.Gets>
{
    protected override Response.Gift.Gets Answer(Request.Gift.Gets request, Call call) =>
        new() { gifts = call.Player.GiftsAt(call.Now) };
}
