/*
 * Plays two stages in each of two battles, goes home and through the shop, and at each stop asks
 * Lost for pictures whose sprites the world doesn't hold. It all happens in one game, so a sprite
 * let go at a change of stage, battle or screen shows up in the next check.
 */
using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

public class HeldPictureTests
{
    [Fact]
    public void What_a_battle_shows_is_held_from_stage_to_stage_and_in_the_next_battle()
    {
        using var game = TestGame.StartedAtHome();
        foreach (var chapter in (long[])[210010001103, 210010001105])
        {
            game.Await(game.Container.Create<QuickBattle>().StartAsync(chapter, asksServer: false));
            var quest = game.Get<UserInfo>().currentQuestInfo;
            for (var stage = 0; stage < 2; stage++)
            {
                Assert.True(game.World.StepUntil(() => BattleManager.Instance is { InQuest: true }, 3600));
                game.Drive("pause 1");
                Assert.Empty(Lost(game.World).Distinct());
                game.Drive("set Battle WeakenEnemies", "set Auto AUTO");
                // Read before waiting, as a change of this index is the sign that the stage is
                // over.
                var before = quest.currentStageIndex;
                Assert.True(
                    game.World.StepUntil(() => quest.currentStageIndex != before, 7200), $"Stuck in stage {stage}");
            }
            game.World.Messages.Publish(new OutGameTransition(UIIndex.Home));
            game.WaitForHome();
            foreach (var screen in (UIIndex[])[UIIndex.ShopTop, UIIndex.Home])
            {
                game.JumpTo(screen);
                Assert.Empty(Lost(game.World).Distinct());
            }
        }
    }

    /// <summary>
    /// Covers the sprites that images show now and also those an image changer has in its list;
    /// OfType passes over empty entries there.
    /// </summary>
    private static IEnumerable<string> Lost(World world)
    {
        var roots = world.Scenes.All<Component>().Select(one => RootOf(one.Object)).Distinct().ToList();
        foreach (var changer in roots.SelectMany(root => root.GetBelow<XIUIImageChanger>()))
        {
            foreach (var sprite in changer.spriteList.OfType<Sprite>())
                if (!world.Sprites.IsHeld(sprite)) yield return $"{changer.Object}: {sprite.Name}";
        }
        foreach (var image in roots.SelectMany(root => root.GetBelow<Image>()))
            if (image.Sprite is { } sprite && !world.Sprites.IsHeld(sprite)) yield return $"{image.Object}: {sprite.Name}";
    }

    private static SceneObject RootOf(SceneObject part)
    {
        while (part.Parent is { } above) part = above;
        return part;
    }
}
