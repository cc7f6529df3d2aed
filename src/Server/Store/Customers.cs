using Tarnel.Server.Platform;
using Tarnel.Server.Players;

namespace Tarnel.Server.Store;

/// <summary>
/// Lets operations of the store work on the player of the calling device; a refusal undoes all of it.
/// </summary>
public sealed class Customers(PlatformAccounts accounts, PlayerStore players)
{
    public PlatformOperation Serve(Func<PlatformCall, Player, object> operation) => call =>
        players.Find(accounts.Of(call).Id) is { } userId
            ? players.Change(userId, player => operation(call, player))
            : throw new PlatformRefusal(PlatformCode.COMMON_NOT_EXIST_USER, "The player has never signed in");
}
