using Tarnel.Engine.Figures;

namespace Tarnel;

[Page(StudioPage.Chapter, "Figures in a view",
    "Three figures at one place, each seen only by its own camera. Drag to turn them.",
    Frame = PageFrame.Screen)]
public sealed class PortraitsPage : GamePage
{
    protected override async Task OnLoadAsync()
    {
        var whole = new Orbit(Vector3.UnitY * 0.85f, 200, 6, 4.2f);
        await ShowAsync("whole", whole);
        await ShowAsync("face", whole with { Target = Vector3.UnitY * 1.3f });
        var camera = Object.Find("face/view")!.Get<SceneView>()!.Camera;
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 0.5f);

        var ghost = await ShowAsync("ghost", whole with { Yaw = 145, Distance = 5 });
        ghost.Transform.LocalScale = new Vector3(-1, 1, 1);
        ghost.Rim = new Color(0.3f, 0.8f, 0.9f);
        _ = ghost.Get<ClipPlayer>()!.Play("Run");
        World.Tweens.Run(ghost, 1f, 0.25f, 1.5f, static (figure, alpha) => figure.Alpha = alpha).Repeat(pingPong: true);
    }

    private async Task<Figure> ShowAsync(string card, Orbit orbit)
    {
        var view = Object.Find($"{card}/view")!;
        view.Get<OrbitControl>()!.Orbit = orbit;
        return (await CreateAsync(Exhibits.Hero, view.Get<SceneView>()!.Stage)).Get<Figure>()!;
    }
}
