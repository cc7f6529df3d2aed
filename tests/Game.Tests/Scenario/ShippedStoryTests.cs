using System.Text.RegularExpressions;

namespace Tarnel.Tests.Scenario;

public sealed class ShippedStoryTests
{
    [Theory]
    [InlineData("en", 0)]
    [InlineData("ja", 1)]
    public void Every_scene_can_be_read_to_its_end_and_skipped(string language, int answer)
    {
        using var theatre = new Theatre(language);
        if (answer == 1) theatre.Scripts.SelectGenderWoman();

        foreach (var name in Theatre.Shipped("Story.Play"))
        {
            theatre.Begin(name);
            theatre.ReadOn(answer: answer);
            Assert.False(theatre.Scripts.IsUseSkip, name + string.Join('\n', theatre.Complaints));
            Assert.True(theatre.Read.Count > 1, name);
            Assert.All(theatre.Read, line => Assert.DoesNotMatch(@"^[TCP]\d\d$|\{[^:}]*\}|\.\.主", line));
            Assert.Equal(
                language == "ja", theatre.Read.All(line => Regex.IsMatch(line, @"[\p{IsHiragana}\p{IsKatakana}…。]")));

            theatre.Begin(name);
            theatre.ReadOn(lines: 1);
            theatre.Skip();
            Assert.True(theatre.Scripts.IsUseSkip);
        }

        theatre.AssertQuiet();
    }

    [Fact]
    public void A_scene_in_the_field_walks_its_people_up_to_each_mark_and_holds_them_during_the_talk()
    {
        using var theatre = new Theatre();
        theatre.Begin("adventure_1_0_1");

        theatre.ReadOn(1);
        theatre.Run(300);

        var field = Fadv.FadvHolder.Instance!;
        Assert.Equal(0.02, field.GetFadvCharacterHolder("Qvx")!.Transform.Position.X, 0.05);
        Assert.Equal(-7.7, field.GetFadvCharacterHolder("Pell")!.Transform.Position.X, 0.05);
    }

    [Theory]
    [InlineData("adventure_1_1_1", 9)]
    [InlineData("adventure_1_0_1", 7)]
    public void A_skip_at_any_line_leaves_nothing_behind(string name, int lines)
    {
        using var theatre = new Theatre();
        theatre.Begin(name);
        theatre.ReadOn();
        var clean = Traces();

        for (var line = 1; line <= lines; line++)
        {
            theatre.Begin(name);
            theatre.ReadOn(line);
            Assert.False(theatre.Scene.IsCompleted, string.Join('\n', [.. theatre.Read, .. theatre.Complaints]));
            theatre.Skip();
            Assert.Equal(clean, Traces());
        }

        theatre.AssertQuiet();

        object Traces()
        {
            theatre.Run(60);
            var world = theatre.World;
            return (world.Scenes.All<Component>().Count(), world.Cameras.InOrder.Count, world.Tweens.Count,
                theatre.Game.Get<AssetStore>().Loaded.Count(), SoundManager.Instance.CurrentCueName(),
                SoundManager.Instance.GetVolume(MainGroup.BGM), theatre.Scripts.IsPause());
        }
    }
}
