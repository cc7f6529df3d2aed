using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class StatusTests() : DataFixture(
    """
    {
      "MasterDefineValue": [
        { "MasterDefineValueId": 1, "DefineName": "CHARACTER_MAX_POSSESSION_COUNT_DEFAULT", "Value": 100 },
        { "MasterDefineValueId": 2, "DefineName": "CHARACTER_EXTEND_POSSESSION_COUNT", "Value": 10 },
        { "MasterDefineValueId": 3, "DefineName": "CHARACTER_MAX_POSSESSION_COUNT", "Value": 130 },
        { "MasterDefineValueId": 4, "DefineName": "EQUIPMENT_MAX_POSSESSION_COUNT_DEFAULT", "Value": 50 } ],
      "MasterUserLevel": [
        { "MasterUserLevelId": 1, "Level": 1 }, { "MasterUserLevelId": 2, "Level": 2, "RequiredExp": 100 },
        { "MasterUserLevelId": 3, "Level": 3, "RequiredExp": 300 } ],
      "MasterStaminaProduct": [
        { "MasterStaminaProductId": 1, "StaminaType": 2, "SortOrder": 2, "Price": 70 },
        { "MasterStaminaProductId": 2, "StaminaType": 1, "SortOrder": 2, "Price": 40 } ]
    }
    """)
{
    [Theory]
    [InlineData(60, 900, 60, "00:00:00", "00:00:00")]
    [InlineData(10, 299, 10, "00:00:01", "03:15:01")]
    [InlineData(10, 300, 11, "00:05:00", "03:15:00")]
    [InlineData(10, 12000, 50, "00:00:00", "00:00:00")]
    [InlineData(10, -10, 10, "00:05:10", "03:20:10")]
    public void Stamina_grows_by_a_point_every_five_minutes(
        int stored, int secondsAgo, int now, string next, string full)
    {
        var row = new Struct.Stamina { quantity = stored, maxQuantity = 50,
            lastUpdatedTime = ServerTime.UnixSeconds - secondsAgo };
        var gauge = Updated(new() { stamina = row }).Stamina;

        Assert.Equal((now, next, full), (gauge.Quantity, gauge.TimeToNextRecover, gauge.TimeToFullRecover));
    }

    [Fact]
    public void An_update_remembers_the_level_before_it_and_a_reward_does_not()
    {
        var second = Updated(new() { userRank = new() { level = 2, exp = 130 } });
        Assert.Equal((30, 170, 200),
            (second.GetCurrentLevelExp(), second.GetRequiredExpForNext(), second.GetMaxRequiredExpForNext()));

        var last = Updated(new() { userRank = new() { level = 3, exp = 350 } });
        Assert.Equal((2, 170, 0), (last.PrevLevel, last.GetPrevRequiredExpForNext(), last.GetRequiredExpForNext()));

        Game.Await(Get<RewardUpdater>().UpdateDataAsync(new() { userStatuses = [last.userStatus] }));
        Assert.Null(Get<UserService>().GetSync()!.PrevStamina);
    }

    [Theory]
    [InlineData(1, 110, true, 40)]
    [InlineData(3, 130, false, -1)]
    public void Room_and_recoveries_can_be_bought_up_to_a_limit(int bought, int room, bool canExtend, int price)
    {
        var status = Updated(new()
        {
            extendCharacterCount = bought, extendEquipmentCount = bought, stamina =
                new() { recoveryCountByGem = bought },
        });

        Assert.Equal(
            (room, canExtend), (status.GetLimitCharacterHasCount(), status.CanExtendCharacterPossessionCount()));
        Assert.Equal((50, false), (status.GetLimitEquipmentHasCount(), status.CanExtendEquipmentPossessionCount()));
        Assert.Equal(price, status.GetRequiredStaminaRecoverGemCount(StaminaType.Normal));
    }

    private UserStatus Updated(Struct.UserStatus row) =>
        Game.Await(Get<UserStatusRepository>().UpdateDataAsync(row))![0];
}
