/*
 * Plays the last stage of each chosen chapter twice and watches what is in the picture. The first
 * time nobody plays, and each frame is checked for the boss; the second time the battle runs on
 * auto, and the active damage numbers are counted. One BenchBattle serves all chapters, so each
 * Begin needs its Leave before the next quest can be entered from home. The figures are drawn from
 * the frames of all chapters together.
 */
using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Master;
using Tarnel.Models;
using VkoUI;
using static Tarnel.Bench.BenchBattle;

namespace Tarnel.Bench;

/// <summary>What a player sees of the story's last stages: their bosses, and how many numbers at once.</summary>
internal static class BattleSight
{
    /// <summary>
    /// A minute, at the 60 frames a second by which the results are divided.
    /// </summary>
    private const int Frames = 60 * 60;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var rig = new BenchBattle(() => world.Step(draw: false));
        var (seen, frames, longest, numbers) = (0, 0, 0, new List<int>());
        foreach (var chapter in BossesOf(rig))
        {
            Begin(rig, chapter, BattleAutoMode.MANUAL);
            var (gone, most) = (0, 0);
            // Some of the last stages have none.
            for (var frame = 0; frame < Frames && Fight.GetFirstPriorityBoss() is not null; frame++, frames++)
            {
                rig.Run(1);
                // Counts frames in a row without the boss and starts again at 0 when it is back.
                // 90 such frames make 1.5 s.
                gone = IsBossInPicture(world) ? 0 : gone + 1;
                if (gone == 0) seen++;
                most = Math.Max(most, gone);
            }
            Console.Error.WriteLine($"{chapter}: the boss is gone for {most / 60.0:0.0} s at most");
            longest = Math.Max(longest, most);
            Leave(rig);
            Begin(rig, chapter, BattleAutoMode.AUTO);
            var views = world.Scenes.All<UIBattleDamage>().ToArray();
            for (var frame = 0; frame < Frames; frame++)
            {
                // Each frame gives one entry, so 3,600 for each chapter; sorted later, they give
                // the median and the 99th percentile.
                rig.Run(1);
                numbers.Add(views.Count(view => view.Object.IsActive));
            }
            Leave(rig);
        }
        numbers.Sort();
        return
        [
            ("share of the time in which a boss is out of the picture, nobody playing", 1 - (double)seen / frames, 0.05),
            ("seconds for which it is gone at most", longest / 60.0, 3),
            ("damage numbers at once, median", numbers[numbers.Count / 2], 3),
            ("99 in 100 of them", numbers[numbers.Count * 99 / 100], 8),
        ];
    }

    private static IEnumerable<long> BossesOf(BenchBattle rig) => rig.Game.Resolve<Masters>().QuestChapter.DataList
        .Where(row => row is { MasterQuestStageGroupId: > 0, Difficulty: QuestChapterDifficulty.Normal }
            && row.MasterQuestEpisodeId is 210010001100 or 210010001200 or 210010001300)
        .Select(row => row.MasterQuestChapterId).ToArray();

    private static void Begin(BenchBattle rig, long chapter, BattleAutoMode mode)
    {
        rig.Enter(chapter, level: 30, mode, asksServer: false);
        GoToTheBoss(rig);
    }

    /// <summary>To the last stage of a quest that has just been entered. Nobody falls there.</summary>
    public static void GoToTheBoss(BenchBattle rig)
    {
        var quest = rig.Game.Resolve<UserInfo>().currentQuestInfo;
        // The stage is chosen before the fight is awaited, so that the units changed below are
        // those of the last stage.
        quest.GoToStage(quest.stages!.Length - 1);
        rig.ReachTheFight();
        foreach (var unit in Fight.Members.Select(UnitController (one) => one.Ctrl!)
            .Concat(Fight.Enemies.Select(one => one.Ctrl!)))
        {
            unit.Parameters.Origin.StatusData.Hp = unit.Parameters.Current.StatusData.Hp = 10_000_000;
        }
    }

    public static bool IsBossInPicture(World world)
    {
        // Without a boss or a camera there is nothing to miss, and the frame counts as one with
        // the boss in the picture.
        if (Fight.GetFirstPriorityBoss()?.Ctrl is not { } boss || world.Cameras.Main is not { } camera) return true;
        var place = camera.WorldToViewport(boss.GetCenter());
        // The centre alone decides: at X = 1.02 the boss counts as gone, even if its edge still
        // shows.
        return place is { X: > 0 and < 1, Y: > 0 and < 1 };
    }

    private static void Leave(BenchBattle rig)
    {
        // Asks for the home screen, waits until its view is active, and then gives it 180 more
        // frames, three seconds, to settle.
        World.Current.Messages.Publish(new OutGameTransition(UIIndex.Home));
        rig.Until(() => World.Current.Scenes.All<UIHomeView>().Any(view => view.Object.IsActive));
        rig.Run(180);
    }
}
