namespace Tarnel.Services;

public sealed class LoginBonusService(ServerRequest server, LoginBonusRepository bonuses, RewardUpdater rewards)
{
    /// <summary>Receives what is due today; the server decides what that is.</summary>
    public async Task RequestLoginBonus()
    {
        var response = await server.PostAsync(new Request.LoginBonus.Receive());
        await bonuses.UpdateDataAsync(response.updatedLoginBonuses);
        bonuses.KeepUnread();
        await rewards.UpdateDataAsync(response.reward);
    }
}
