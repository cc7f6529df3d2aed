namespace Tarnel.Tests.Data;

public sealed class StampTests() : DataFixture(
    """
    {
      "MasterMultiStampGroup": [ { "MasterMultiStampGroupId": 1 }, { "MasterMultiStampGroupId": 2 } ],
      "MasterMultiPhrase": [ { "MasterMultiPhraseId": 1 }, { "MasterMultiPhraseId": 2 } ],
      "MasterMultiStamp": [
        { "MasterMultiStampId": 10, "MasterMultiStampGroupId": 1 },
        { "MasterMultiStampId": 20, "MasterMultiStampGroupId": 2 },
        { "MasterMultiStampId": 30, "MasterMultiStampGroupId": 2 } ]
    }
    """)
{
    [Fact]
    public void A_reward_gives_a_whole_group_which_then_follows_the_players_order()
    {
        Owned.stamps = [new() { masterMultiStampGroupId = 1 }];
        var stamps = Loaded<MultiStampRepository>();
        Assert.Equal([10], Listed());

        Game.Await(Get<RewardUpdater>().UpdateDataAsync(new() { stamps = [new() { masterMultiStampGroupId = 2 }] }));
        stamps.UpdatePriority([30, 99, 10]);

        Assert.Equal([30, 10, 20], Listed());

        IEnumerable<long> Listed() => stamps.FindOwnedStamps(true).Select(stamp => stamp.MasterMultiStampId);
    }

    [Fact]
    public void The_order_of_phrases_outlives_a_reset()
    {
        var settings = Get<MultiChatSettingService>();
        Loaded<MultiPhraseRepository>();
        settings.SetMultiPhrasePriority([2]);

        Get<DataReset>().Reset();
        var phrases = Loaded<MultiPhraseRepository>();
        settings.LoadMultiPhrasePriority();

        Assert.Equal([2, 1], phrases.FindActive(needsPrioritySort: true).Select(phrase => phrase.MasterMultiPhraseId));
    }
}
