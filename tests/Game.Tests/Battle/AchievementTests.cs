using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Master.Achievement;

namespace Tarnel.Tests.Battle;

/// <summary>Who of a co-op battle's teams has earned which title.</summary>
public sealed class AchievementTests : IDisposable
{
    private const long Episode = 210010001100;

    private readonly TestGame _game = new();

    public AchievementTests() => _game.Await(BattleMaster.Instance.Load());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_best_share_a_title_and_nobody_is_best_at_nothing()
    {
        BattleAchievement.AddAchievement(1, BestAttacker, 300);
        BattleAchievement.AddAchievement(2, BestAttacker, 500);
        BattleAchievement.AddAchievement(1, BestAttacker, 200);
        BattleAchievement.AddAchievement(1, ComboMaster, 0);
        BattleAchievement.AddAchievement(2, NoDamage, 1);
        BattleAchievement.AddAchievement(0, BestHealer, 100);
        BattleAchievement.AddAchievement(1, (Achievement)77, 100);

        Assert.Equal([1, 2], BattleAchievement.GetTeamIdsAchievementOwner(BestAttacker));
        Assert.Equal([1], BattleAchievement.GetTeamIdsAchievementOwner(NoDamage));
        Assert.Empty(BattleAchievement.GetTeamIdsAchievementOwner(ComboMaster));
        Assert.Empty(BattleAchievement.GetTeamIdsAchievementOwner(BestHealer));

        Assert.Equal([BestAttacker, NoDamage], Earned(1));
        Assert.Equal([BestAttacker], Earned(2));
        // It never reported anything.
        Assert.Equal([NoDamage], Earned(3));
        Assert.Equal([BestAttacker], BattleAchievement.GetAchievements(Episode, 1, 1).Select(row => row.Achievement));

        BattleAchievement.Reset();
        Assert.Equal([NoDamage], Earned(1));
    }

    [Fact]
    public void Whatever_a_team_can_be_best_at_has_a_title_in_every_chapter_for_several()
    {
        var (tables, kinds) = (_game.Get<Masters>(), Enum.GetValues<Achievement>().Where(kind => kind != None).ToArray());
        _game.Await(tables.Load());
        Assert.All(tables.QuestChapter.DataList.Where(chapter => chapter.PlayModeType != PlayModeType.Solo), chapter =>
            Assert.Equal(kinds, tables.MultiAchievement.DataList
                .Where(title => title.MasterQuestEpisodeId == chapter.MasterQuestEpisodeId)
                .Select(title => title.Achievement).Order()));
    }

    private static IEnumerable<Achievement> Earned(int teamId) =>
        BattleAchievement.GetMasterMultiAchievements(Episode, teamId).Select(row => row.Achievement);
}
