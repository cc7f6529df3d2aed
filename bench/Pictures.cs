using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Raylib;

namespace Tarnel.Bench;

/// <summary>
/// What a picture of a stage costs the processor in the lowest graphics mode, which is that of machines without a
/// graphics card. With one, it is next to nothing.
/// </summary>
internal static class Pictures
{
    private const int Rounds = 80;

    public static IEnumerable<(string Name, double Value, double Bound)> Run() =>
    [
        ("a picture of the opening's valley at 1280 x 720, ms of processor time", Measure("stages/Title"), 75),
        ("the same of the village square", Measure("stages/MainScene"), 75),
    ];

    private static double Measure(string stage) => Windowed.Measure(() =>
    {
        using var window = new GameWindow(new WindowOptions { VSync = false, Fast = true });
        DeviceSetting.SetGraphicsMode(DeviceSetting.GraphicsMode.Low);
        var assets = new AssetStore(ContentFolder.OfProgram());
        new TemplateLoader(typeof(World).Assembly).AddTo(assets);
        assets.Load<Template>(stage).Value!.Create();
        return Timing.LeastProcessorTime(Rounds, () => window.ShowNext());
    });
}
