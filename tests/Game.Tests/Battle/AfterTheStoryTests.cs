namespace Tarnel.Tests.Battle;

/// <summary>The same evenings as the bench of that name, one by one. Run them after a change of what comes then.</summary>
public sealed class AfterTheStoryTests(ITestOutputHelper output)
{
    [Theory(Explicit = true)]
    [InlineData(1, 1)]
    [InlineData(1, 15)]
    public void Who_has_finished_the_story_finds_something_new_each_evening(int seed, int days)
    {
        using var end = new TemporaryFolder();
        Evenings.FinishTheStory(end.Path);
        using var player = new Evenings(end.Path, seed) { Tell = output.WriteLine };
        player.Play(days);
        Assert.All(player.Days, day => Assert.True(day.IsNew, $"{day}"));
    }
}
