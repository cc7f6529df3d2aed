using Tarnel.Engine.Figures;

namespace Tarnel;

[Page(Chapter, "Stages",
    "Every stage, with the hero for scale. Drag to go round it; the wheel goes nearer.",
    Frame = PageFrame.Screen)]
public sealed class StagePage : StudioPage
{
    private IReadOnlyList<string> _stages = [];
    private int _triangles;

    public override IEnumerable<PageStep> Steps =>
    [
        Drag("Go round it", () => View.Object.Rect, new Vector2(160, -50)),
        Check("The camera has moved", () => Orbit.Yaw > 10),
        Step("Back to the battle's view", "click \"As in battle\""),
        Check("It looks along z again", () => Orbit == Orbit.Battle),
    ];

    protected override async Task OnOpenAsync()
    {
        _stages = Exhibits.FindStages();
        await ShowStageAsync(Exhibits.SampleStage);
        (await ShowAsync("Hero", Exhibits.Hero)).Transform.Rotation = Angles.ToRotation(new Vector3(0, 140, 0));
    }

    protected override void DrawControls(Gui gui)
    {
        var quality = World.Cameras.Quality;
        gui.Value("Triangles", $"{_triangles}");
        quality.Shadows = gui.Choice("Shadows", quality.Shadows);
        quality.Smoothing = gui.Choice("Smoothing", quality.Smoothing);
        gui.Space(12);
        if (gui.Button("As in battle")) Orbit = Orbit.Battle;
        gui.Space(12);
        if (Choose(gui, "Stage", _stages) is { } stage) ShowStageAsync(stage).Forget();
    }

    private async Task ShowStageAsync(string address)
    {
        var stage = await ShowAsync("Stage", address);
        _triangles = stage.GetBelow<Model>().Sum(model => model.Triangles);
        if (stage.GetBelow<Camera>().FirstOrDefault() is not { } own) return;
        // It would draw into the window, so the page's camera only takes its place.
        own.Enabled = false;
        Orbit = Orbit.Of(own);
    }
}
