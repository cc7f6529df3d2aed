using System.Numerics;
using Tarnel.Engine.Gallery;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Gallery;

/// <summary>Every page of the gallery is a test: its steps are played here without a window.</summary>
public sealed class PageTests
{
    public static TheoryData<string> Pages => [.. PageCatalog.Find(typeof(World).Assembly).Select(page => page.Name)];

    [Theory]
    [MemberData(nameof(Pages))]
    public void AllStepsOfAPageHold(string name)
    {
        using var world = new World();
        using var log = Log.Capture();
        var canvas = SceneObject.CreateRect("Canvas");
        canvas.Add<Canvas>();
        var frame = SceneObject.CreateRect("Frame", canvas);
        frame.Rect.SizeDelta = new Vector2(976, 804);
        using var host = new PageHost(PageHost.LoadFrom(typeof(World).Assembly), frame);
        var page = host.Open(PageCatalog.Find(typeof(World).Assembly).Single(p => p.Name == name));
        world.Step();

        foreach (var step in page.Steps)
        {
            var played = step.Play(host.Driver);
            Assert.True(world.StepUntil(() => played.IsCompleted, 3600), $"{step.Name} doesn't end");
            Assert.True(played.Exception is null, $"{step.Name}: {played.Exception?.InnerException?.Message}");
        }
        host.Dispose();
        world.Step();
        Assert.Empty(log.Errors);
    }
}
