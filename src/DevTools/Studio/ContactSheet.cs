using Tarnel.Engine.Effects;
using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Many small pictures of figures, their clips, effects or stages in one, for those who make them.</summary>
public sealed class ContactSheet(ContentFolder content, AssetStore assets)
{
    private const int Width = 1920, Frames = 8;

    private readonly List<byte> _pixels = [];
    private readonly SceneObject _booth = new SceneObject("Sheet").Add<Booth>().Object;

    /// <summary>With a stage among the names, the figures among them stand on that.</summary>
    /// <param name="clips">Of each figure; "all" for all.</param>
    public async Task<Picture> DrawAsync(string[] names, string[]? clips = null)
    {
        var exhibits = new Exhibits(content);
        List<SceneObject> shown = [];
        foreach (var name in names) shown.Add(await CreateAsync(exhibits.Resolve(name)));
        if (shown.Find(made => made.GetBelow<Sky>().Any()) is { } stage)
        {
            SceneObject[] figures = [.. shown.Where(made => made != stage)];
            if (stage.GetBelow<Camera>().FirstOrDefault() is { } own) DrawJourney(stage, own, figures);
            else DrawStage(stage, figures);
        }
        else
        {
            await CreateAsync(Exhibits.Turntable);
            foreach (var made in shown) made.ActiveSelf = false;
            foreach (var made in shown) DrawAlone(made, clips);
        }
        _booth.DestroyNow();
        return new Picture(Width, _pixels.Count / 4 / Width, [.. _pixels]);
    }

    private async Task<SceneObject> CreateAsync(string address)
    {
        using var template = assets.Load<Template>(address);
        return (await template).Create(_booth, made =>
        {
            made.Name = Exhibits.NameOf(address);
            // A prop has no model of its own: it is merged into the scenery that it stands in.
            if (made.Get<Model>() is null && made.Get<Effect>() is null) made.Add<Scenery>();
        });
    }

    private void DrawAlone(SceneObject made, string[]? clips)
    {
        made.ActiveSelf = true;
        if (made.Get<Effect>() is { } effect) DrawEffect(effect);
        else if (clips is null) DrawSides(made.Get<Model>()!);
        else foreach (var clip in ClipsOf(made, clips)) DrawClip(made.Get<Model>()!, clip);
        made.ActiveSelf = false;
    }

    private static IEnumerable<Clip> ClipsOf(SceneObject figure, string[] names)
    {
        var player = figure.Get<ClipPlayer>();
        return (names is ["all"] ? player?.Names ?? [] : names)
            .Select(
                name => player?.Find(name) ?? throw new FileNotFoundException($"{figure.Name} has no clip \"{name}\""));
    }

    private void DrawSides(Model model)
    {
        if (model.Extent.Min.Y < 0) model.Transform.Position = Vector3.UnitY * -model.Extent.Min.Y;
        var around = Orbit.Around(model);
        var head = model.Object.FindDeep("Head")?.Transform.Position + Vector3.UnitY * around.Distance * 0.03f;
        DrawRow(
            600,
            ($"{model.Object.Name}: {model.Triangles} triangles", () => around with { Yaw = 180 }),
            ("", () => around with { Yaw = 225 }),
            ("", () => around with { Yaw = 270 }),
            ("", () => around with { Yaw = 20 }),
            ("", () => head is { } face
                ? around with { Target = face, Distance = around.Distance * 0.42f }
                : around with { Pitch = 50 }));
    }

    private void DrawClip(Model model, Clip clip)
    {
        var around = Orbit.Around(model);
        DrawRow(300, [.. Enumerable.Range(0, Frames).Select<int, (string, Func<Orbit>)>(frame =>
        {
            var time = clip.Length * frame / (clip.Loops ? Frames : Frames - 1);
            return ($"{(frame == 0 ? clip.Name : "")} {time:0.00}", () =>
            {
                model.Get<ClipPlayer>()!.Pose(this, [new WeightedClip(clip, time, 1)]);
                var root = model.Object.FindDeep(Clip.RootNode)?.Transform.Position ?? default;
                return around with { Target = around.Target + root, Yaw = 245, Distance = around.Distance * 1.3f };
            });
        })]);
    }

    private void DrawEffect(Effect effect)
    {
        effect.Transform.Position = Vector3.UnitY * 0.02f;
        effect.Advance(3);
        var length = (float)effect.Time;
        effect.Play();
        DrawRow(300, [.. Enumerable.Range(0, Frames).Select<int, (string, Func<Orbit>)>(frame =>
        {
            // Most happens early.
            var time = length * MathF.Pow((frame + 1f) / (Frames + 1), 1.6f);
            return ($"{(frame == 0 ? effect.Object.Name : "")} {time:0.00}", () =>
            {
                effect.Advance(time - (float)effect.Time);
                return new Orbit(Vector3.UnitY * 0.7f, 0, 14, 8);
            });
        })]);
    }

    private void DrawStage(SceneObject stage, SceneObject[] figures)
    {
        for (var i = 0; i < figures.Length; i++)
        {
            var x = (i - (figures.Length - 1) / 2f) * 2;
            figures[i].Transform.Position = new Vector3(x, 0, 0);
            figures[i].Transform.Rotation = Angles.ToRotation(Vector3.UnitY * (x <= 0 ? 125 : -125));
        }
        var battle = Orbit.Battle;
        DrawRow(1080, (CaptionOf(stage), () => battle));
        DrawRow(
            360,
            ("from the left", () => battle with { Yaw = 50, Pitch = 16 }),
            ("from the right", () => battle with { Yaw = -50, Pitch = 16 }),
            ("from above", () => battle with { Pitch = 50, Distance = 40 }));
    }

    /// <summary>A stage with a camera of its own is seen through that, at four times of its clip.</summary>
    private void DrawJourney(SceneObject stage, Camera own, SceneObject[] figures)
    {
        own.Enabled = false;
        var place = stage.FindDeep("HeroPlace") ?? stage;
        foreach (var figure in figures) figure.Transform.WorldMatrix = place.Transform.WorldMatrix;
        var player = stage.Get<ClipPlayer>();
        var clip = player?.Names.Select(player.Find).FirstOrDefault();
        (string, Func<Orbit>) CellAt(float share) => (share == 0 ? CaptionOf(stage) : $"{clip?.Length * share} s", () =>
        {
            if (clip is not null) player!.Pose(this, [new WeightedClip(clip, clip.Length * share, 1)]);
            return Orbit.Of(own);
        });
        DrawRow(1080, CellAt(0));
        DrawRow(360, CellAt(0.25f), CellAt(0.5f), CellAt(0.75f));
    }

    private static string CaptionOf(SceneObject stage) =>
        $"{stage.Name}: {stage.GetBelow<Model>().Sum(model => model.Triangles)} triangles";

    private void DrawRow(int height, params (string Caption, Func<Orbit> Prepare)[] cells)
    {
        var (world, width) = (World.Current, Width / cells.Length);
        using var target = world.Graphics.CreateTarget(width, height);
        var camera = new SceneObject("Camera", _booth).Add<Camera>(camera => camera.Target = target);
        var canvas = SceneObject.CreateRect("Captions").Add<Canvas>(canvas => canvas.Camera = camera);
        var label = SceneObject.CreateRect("Caption", canvas.Object).Add<TextLabel>(label => label.FontSize = 17);
        label.Object.Rect.Fill(new Vector4(8));
        var pictures = Array.ConvertAll(cells, cell =>
        {
            label.Text = cell.Caption;
            cell.Prepare().ApplyTo(camera);
            world.Draw();
            return world.Graphics.Read(target);
        });
        for (var y = 0; y < height; y++)
        {
            foreach (var picture in pictures) _pixels.AddRange(picture.AsSpan(y * width * 4, width * 4));
        }
        canvas.Object.DestroyNow();
        camera.Object.DestroyNow();
    }
}
