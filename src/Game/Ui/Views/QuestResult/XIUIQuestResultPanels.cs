/*
 * Lists the steps of the two result pages in the order in which the arrays hold them. CreateStream
 * on each page pairs a state with the part that presents it and plays nothing itself. An entry
 * without a part, such as RANK_UP, marks a place in the sequence only.
 */
using static VkoUI.QuestResultStream;

namespace VkoUI;

/// <summary>The first page of a result: how it went, and who has grown.</summary>
public sealed partial class XIUIQuestResultPlayerStats : XIUICustomBase
{
    [Part] public readonly XIUIQuestResultMissions mission;
    [Part] public readonly XIUIQuestResultClearTime clearTime;
    [Part] public readonly XIUIQuestResultUserRank userRank;
    [Part] public readonly XIUIQuestResultGrowthParty growthParty;

    /// <summary>
    /// With true the list has four entries, USER_RANK first; with false it has six, led by MISSION
    /// and CLEAR_TIME.
    /// </summary>
    public QuestResultStream[] CreateStream(bool excludeMissionAndClearTimeStream)
    {
        QuestResultStream[] growth =
        [
            new(State.USER_RANK, userRank), new(State.RANK_UP), new(State.PROFIENCY_UP),
            new(State.GROWTH_PARTY, growthParty),
        ];
        return excludeMissionAndClearTimeStream
            ? growth
            : [new(State.MISSION, mission), new(State.CLEAR_TIME, clearTime), .. growth];
    }
}

/// <summary>The second page: what the quest has brought.</summary>
public sealed partial class XIUIQuestResultReward : XIUICustomBase
{
    [Part] public readonly XIUIQuestResultGoldReward goldReward;
    [Part] public readonly XIUIQuestResultFirstClearReward firstClearReward;
    [Part] public readonly XIUIQuestResultClearReward clearReward;
    [Part] public readonly XIUIQuestResultDropItems dropItemList;

    /// <summary>
    /// FIRST_CLEAR_REWARD stands before CLEAR_REWARD here but after it in the State enum, so the
    /// array's order counts, not the enum's.
    /// </summary>
    public QuestResultStream[] CreateStream() =>
    [
        new(State.GOLD_REWARD, goldReward), new(State.FIRST_CLEAR_REWARD, firstClearReward),
        new(State.CLEAR_REWARD, clearReward), new(State.DROP_ITEM, dropItemList),
    ];
}
