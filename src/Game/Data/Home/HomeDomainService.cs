/*
 * Posts the home screen's requests and passes each part of the answer to the repository that holds
 * it. Only the number of received friend applications is kept here, until the next home update or
 * Reset.
 */
namespace Tarnel.Services;

/// <summary>Refreshes what the home screen shows.</summary>
public sealed class HomeDomainService(
    ServerRequest server, UserStatusRepository status, UserGiftRepository gifts, MissionRepository missions) : IReset
{
    private int _receiveFriendApplicationsCount;

    public int GetReceiveFriendApplicationsCount() => _receiveFriendApplicationsCount;

    public async Task RequestHomeUpdateAsync()
    {
        var response = await server.PostAsync(new Request.Home.Update());
        await status.UpdateDataAsync(response.userStatus);
        await gifts.UpdateDataAsync(response.gifts);
        await missions.UpdateDataAsync(response.missions);
        // Set last, so if the request or a repository update throws, the old count stays.
        _receiveFriendApplicationsCount = response.receiveFriendApplicationsCount;
    }

    /// <summary>After a talk with a villager, which missions count.</summary>
    public async Task RequestNpcTalkUpdateAsync()
    {
        var response = await server.PostAsync(new Request.Home.Talk());
        await missions.UpdateDataAsync(response.missions);
    }

    public void Reset() => _receiveFriendApplicationsCount = 0;
}
