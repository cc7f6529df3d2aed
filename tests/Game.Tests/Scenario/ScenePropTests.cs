using System.Numerics;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Timelines;
using Tarnel.Fadv;
using static Tarnel.SortingOrder;

namespace Tarnel.Tests.Scenario;

public sealed class ScenePropTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_typewriter_tells_of_each_expression_when_it_comes_to_it()
    {
        var label = OnCanvas<TextLabel>();
        var typewriter = label.Object.Add<EventTypewriterText>();
        var told = new List<(string, int)>();
        typewriter.onOperationTag = (who, face, _) => told.Add(($"{who} {face}", label.MaxVisibleCharacters));

        typewriter.Play("Oh. @exp Pell.Sad.Droop: No eggs. @exp Maud.Smile.Nod: Well.");
        Assert.True(_game.World.StepUntil(() => !typewriter.IsPlaying, 600));

        Assert.Equal("Oh. No eggs. Well.", label.PlainText);
        Assert.Equal([("Pell Sad", 5), ("Maud Smile", 14)], told);
    }

    [Fact]
    public void Who_blinks_has_eyes_in_every_picture()
    {
        SceneObject open = new("EyeOpen"), closed = new("EyeClose") { ActiveSelf = false };
        open.Add<AdvBlinkAnimation>().Use(new() { maximumTime = 0.4f }, closed, forceClose: false);
        var blinks = 0;

        for (var frame = 0; frame < 300; frame++)
        {
            var wasClosed = closed.ActiveSelf;
            _game.World.Step();
            Assert.NotEqual(closed.ActiveSelf, open.Transform.LocalScale.Y >= 0.36f);
            if (closed.ActiveSelf && !wasClosed) blinks++;
        }

        Assert.True(blinks > 3);
    }

    [Fact]
    public void Everybody_has_eyes_and_a_mouth_in_every_expression_also_after_another_one()
    {
        var content = ContentFolder.OfProgram().Paths[0];
        foreach (var file in Directory.EnumerateFiles(content, "*Adv.xml", SearchOption.AllDirectories))
        {
            var address = Path.ChangeExtension(Path.GetRelativePath(content, file), null).Replace('\\', '/');
            var figure = _game.Await(_game.Get<AssetStore>().Load<Template>(address).AsTask());
            var face = FigureActor.Create(figure, new SceneObject("Stage")).Face!;
            face.Blinking.maximumTime = 0.4f;
            var parts = face.Object.FindDeep("Mesh")!.Find("Face")!.Children;

            foreach (var before in face.faceList)
            {
                foreach (var expression in face.faceList)
                {
                    face.ChangeFace(before, blink: true);
                    _game.World.Step(draw: false);
                    face.ChangeFace(expression, blink: true);
                    for (var frame = 0; frame < 30; frame++)
                    {
                        _game.World.Step(draw: false);
                        var eyes = parts.Count(part => part.Name is "Eye" or "EyeClose" && IsSeen(part));
                        var mouths = parts.Count(part => part.Name == "Mouth" && IsSeen(part));
                        Assert.True((eyes, mouths) == (1, 1), $"{address}: {expression} after {before}");
                    }
                }
            }
            face.Object.DestroyNow();
        }

        static bool IsSeen(SceneObject node) => node.IsActive && node.Transform.LocalScale.Y >= 0.36f
            && (node.Children is [] || node.Children.Any(IsSeen));
    }

    [Fact]
    public void A_fading_text_comes_from_its_first_character_on()
    {
        var label = OnCanvas<TextLabel>();
        var fader = label.Object.Add<AdvFadeTypewriterText>();
        fader.text = "Forty lamps";

        fader.Play();
        _game.Drive("pause 0.2");
        Assert.Equal((1, 0), (label.GetMotion(0).Alpha, label.GetMotion(10).Alpha));
        _game.Drive("pause 0.5");

        Assert.Equal((1, false), (label.GetMotion(10).Alpha, fader.IsPlaying));
    }

    [Theory]
    [InlineData(SortingMode.PositionZ, 3, -295)]
    [InlineData(SortingMode.ReverseZ, 3, 305)]
    [InlineData(SortingMode.PositionY, 3, -1995)]
    [InlineData(SortingMode.PositionZ, 900, -32767)]
    [InlineData(SortingMode.OriginDistance, 3, 0)]
    [InlineData(SortingMode.Manual, 3, 5)]
    public void An_order_follows_from_the_place(SortingMode mode, float z, int order)
    {
        var model = new SceneObject("Glass").Add<Scenery>();
        model.Transform.Position = new Vector3(1, 2, z);
        model.Object.Add<RendererSortingOrder>().sortingOrder = new() { sortingMode = mode, orderOffset = 5 };

        _game.World.Step(draw: false);

        Assert.Equal(order, model.SortingOrder);
    }

    [Fact]
    public void A_blur_reports_its_end_once_and_switches_itself_off_when_it_is_sharp()
    {
        var (blur, ends) = (new SceneObject("Eye").Add<CameraGaussianBlur>(), 0);

        blur.StartBlur(0, 4, 1, () => ends++);
        _game.Drive("pause 0.5");
        Assert.Equal(2, blur.GetBlurScale(), 0.3);
        _game.Drive("pause 1");
        Assert.Equal((4, 1, true), (blur.GetBlurScale(), ends, blur.Enabled));
        blur.StartBlur(0, 0.2f);
        _game.Drive("pause 0.5");

        Assert.Equal((1, false), (ends, blur.Enabled));
    }

    [Fact]
    public void A_new_effect_of_an_avatar_completes_the_one_before()
    {
        var (image, isGone) = (OnCanvas<NovelCharacterImage>(), false);

        image.FadeOut(5, () => isGone = true);
        image.SetSepia(5);
        Assert.True(isGone);
        image.ResetImageEffect(0);

        Assert.Null(image.Get<RawImage>()!.Material);
    }

    [Fact]
    public void For_a_player_who_is_the_woman_the_heroes_trade_places()
    {
        var cut = new SceneObject("Cut");
        new SceneObject("Pattern_1", cut).Add<TimelinePlayer>();
        var man = new SceneObject("主人公男", new SceneObject("Lead", cut)).Add<FadvCharacterHolder>();
        var woman = new SceneObject("主人公女", new SceneObject("Second", cut)).Add<FadvCharacterHolder>();
        var player = cut.Add<PlayableDirectorPlayer>();

        player.CheckGender();
        Assert.Equal("Lead", man.Object.Parent!.Name);
        LuaScriptManager.Instance.SelectGenderWoman();
        player.CheckGender();

        Assert.Equal(("Second", "Lead"), (man.Object.Parent!.Name, woman.Object.Parent!.Name));
    }

    [Fact]
    public void A_motion_can_go_round_in_a_part_of_itself_and_is_taken_up_there_after_a_gesture()
    {
        var address = FigureAddress.Of("Character/Maud/MaudDefault/Adv/MaudDefaultAdv");
        var figure = _game.Await(_game.Get<AssetStore>().Load<Template>(address).AsTask());
        var actor = FigureActor.Create(figure, new SceneObject("Maud"));

        Assert.True(actor.Repeat("Nod", 0.2f, 0.5f));
        AssertStaysInPart();
        Assert.True(actor.Gesture("Droop", until: 0.1f));
        _game.Drive("pause 0.3");
        AssertStaysInPart();

        void AssertStaysInPart()
        {
            for (var i = 0; i < 90; i++)
            {
                _game.World.Step(draw: false);
                Assert.Equal("Nod", actor.Motion);
                Assert.InRange(actor.Clips.Layer().Time, 0.19, 0.53);
            }
        }
    }

    [Fact]
    public void What_drifts_in_a_loop_keeps_what_it_has_gone_too_far_and_stands_still_with_its_clock()
    {
        var cloud = new SceneObject("Cloud").Add<TranslationObject>();
        (cloud.speed, cloud.start, cloud.end, cloud.Loop) = (-3, 10, -5, true);

        cloud.Update();
        cloud.Update();
        Assert.Equal(9, cloud.Transform.LocalPosition.X);

        cloud.Object.Clock = new Clock("Battle") { Paused = true };
        cloud.Update();
        Assert.Equal(9, cloud.Transform.LocalPosition.X);
    }

    private static T OnCanvas<T>() where T : Component, new()
    {
        var made = SceneObject.CreateRect("Shown", CanvasContainer.CreateCanvas("Test").Object);
        made.Rect.Size = new Vector2(1000, 200);
        return made.Add<T>();
    }
}
