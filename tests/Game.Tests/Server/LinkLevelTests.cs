/*
 * Checks, on a small table of its own, that link levels are paid from what the server's player
 * holds and not from what a request says. Post builds a fresh master for each call and hands the
 * request to the route, while _player carries gems and received levels from one call to the next.
 * The order of the posts therefore matters.
 */
using System.Text.Json;
using Tarnel.Master;
using Tarnel.Server;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;

namespace Tarnel.Tests.Server;

public sealed class LinkLevelTests
{
    private const string Tables =
        """
        {
          "MasterUserLinkLevel": [
            { "MasterIdentityId": 1, "Level": 2, "MasterRewardGroupId": 1 },
            { "MasterIdentityId": 1, "Level": 3, "MasterRewardGroupId": 1 },
            { "MasterIdentityId": 1, "Level": 4, "MasterRewardGroupId": 1 },
            { "MasterIdentityId": 1, "Level": 5, "MasterRewardGroupId": 1 } ],
          "MasterReward": [ { "MasterRewardGroupId": 1, "RewardType": 1, "Quantity": 10 } ]
        }
        """;

    /// <summary>
    /// Level 4 reached and 2 received leaves levels 3 and 4 to pay, 10 gems apiece.
    /// </summary>
    private readonly Player _player =
        new() { region = "EU", linkLevels = [new() { masterIdentityId = 1, level = 4, receivedLevel = 2 }] };

    [Fact]
    public void Each_level_that_was_reached_is_rewarded_once_whatever_the_client_claims()
    {
        // Whom the player hasn't met, he can't have seen: no reason to refuse the others.
        Post("sets", new
        {
            linkLevels = new[] { new { masterIdentityId = 2, level = 1, receivedLevel = 0 },
                new { masterIdentityId = 1, level = 5, receivedLevel = 0 } },
        });
        // One level is paid here, 10 gems; the other waits for receiveall, which brings the sum to
        // 20.
        Post("receive", new { masterIdentityId = 1 });
        Assert.Equal(10, _player.gem.freeAmount);
        Post("receiveall", new { });

        Assert.Equal(20, _player.gem.freeAmount);
        // The claimed level 5 left no trace, and the unknown identity 2 got no row.
        Assert.True(_player.linkLevels is [{ level: 4, receivedLevel: 4, isConfirmed: true }]);
        Assert.Throws<Refused>(() => Post("receive", new { masterIdentityId = 2 }));
    }

    private void Post(string route, object request)
    {
        var settings = new TableSettings([1]);
        var master = Masters.OpenedOnDemand(new TableReader(new TableRows(Tables, settings), settings));
        Route.All[$"api/user/linklevel/{route}"].Answer(
            JsonSerializer.SerializeToUtf8Bytes(request), new Call(_player, 0, null!, master, new Random(1)));
    }
}
