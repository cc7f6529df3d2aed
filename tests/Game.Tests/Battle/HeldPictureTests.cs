using System.Collections;
using System.Reflection;
using Tarnel.Battle;
using Tarnel.Engine.Graphics;

namespace Tarnel.Tests.Battle;

public class HeldPictureTests
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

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

    private static IEnumerable<string> Lost(World world)
    {
        var entries = ((IDictionary)typeof(SpriteStore).GetField("_entries", Any)!.GetValue(world.Sprites)!).Values
            .Cast<object>().Where(entry => (int)Get(entry, "Uses")! > 0)
            .Select(entry => (Texture: (Texture?)Get(entry, "Texture"), Area: (Rect)Get(entry, "Area")!)).ToList();
        var roots = world.Scenes.All<Component>().Select(one => RootOf(one.Object)).Distinct().ToList();
        foreach (var changer in roots.SelectMany(root => root.GetBelow<XIUIImageChanger>()))
        {
            foreach (var sprite in changer.spriteList.OfType<Sprite>())
                if (!IsHeld(sprite)) yield return $"{changer.Object}: {sprite.Name}";
        }
        foreach (var image in roots.SelectMany(root => root.GetBelow<Image>()))
            if (image.Sprite is { } sprite && !IsHeld(sprite)) yield return $"{image.Object}: {sprite.Name}";

        bool IsHeld(Sprite sprite) => sprite == world.Sprites.Missing || entries.Exists(entry =>
            entry.Texture == sprite.Texture
            && entry.Area.X <= sprite.Uv.X * sprite.Texture.Width + 0.5f
            && entry.Area.X + entry.Area.Width >= (sprite.Uv.X + sprite.Uv.Width) * sprite.Texture.Width - 0.5f
            && entry.Area.Y <= sprite.Uv.Y * sprite.Texture.Height + 0.5f
            && entry.Area.Y + entry.Area.Height >= (sprite.Uv.Y + sprite.Uv.Height) * sprite.Texture.Height - 0.5f);
    }

    private static SceneObject RootOf(SceneObject part)
    {
        while (part.Parent is { } above) part = above;
        return part;
    }

    private static object? Get(object entry, string name) => entry.GetType().GetProperty(name, Any)!.GetValue(entry);
}
