/*
 * Tries out single battle views without a battle around them. Most tests get their view from
 * Create, which loads a template by its address and returns the component on it; the gesture test
 * builds its own touch area. They then call the view's setters or drive time and touches through
 * the test game, and read the outcome from the scene objects, the events heard or the view's own
 * answer.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Master;
using static VkoUI.BattleUIGestureRecognizer;
using static VkoUI.UIBattleConstant;

namespace Tarnel.Tests.Battle;

/// <summary>Parts of the battle's views, each by itself.</summary>
public sealed class BattleWidgetTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Icons_turn_pages_blink_near_their_end_and_stand_still_in_a_pause()
    {
        var row = Create<XIUIBattleAdditionalEffectList>("parts/XIUIBattleAdditionalEffectList");
        // Eight effects for a row of six icons, so two land on the second page: NONE in its first
        // place and POISON in its second.
        EfficacyType[] types = [0, 0, 0, 0, 0, 0, EfficacyType.NONE, EfficacyType.POISON];
        row.Set(new() { effectList =
            [.. types.Select(type => new BattleAdditionalEffect { efficacyType = type, remain = 9.5f })] });
        row.Pause();
        // If time ran on during the pause, the page would have turned, and by the next check 6 +
        // 5.4 = 11.4 seconds would have used up the 9.5 that remain.
        _game.Drive("pause 6");
        Assert.Equal("111111", Shown());
        row.Resume();
        _game.Drive("pause 5.4");
        // The second page shows POISON alone, and NONE keeps its place without an icon. With 9.5 -
        // 5.4 = 4.1 seconds left nothing blinks yet; half a second later, at 3.6, the alpha has to
        // be below 1.
        Assert.Equal("010000", Shown());
        Assert.False(row.entity.effectList[7].isBlinking);
        _game.Drive("pause 0.5");
        Assert.InRange(row.Object.Children[1].Get<Image>()!.RendererAlpha, 0.2f, 0.95f);

        string Shown() => string.Concat(row.Object.GetBelow<Image>().Select(icon => icon.Enabled ? 1 : 0));
    }

    /// <summary>
    /// Time tells the endings apart. A touch held still for 0.3 seconds is a long press and no tap;
    /// a drag let go at once ends as a flick, but after 0.4 seconds of rest as a swipe.
    /// </summary>
    [Theory]
    [InlineData("tap 960 540", "TouchStart Tap")]
    [InlineData("press 960 540|pause 0.3|release", "TouchStart OnceLongPress LongPress")]
    [InlineData("press 960 540|drag 1040 540|release", "TouchStart Flick Swipe FlickEnded")]
    [InlineData("press 960 540|drag 1040 540|pause 0.4|release", "TouchStart Flick Swipe SwipeEnded")]
    public void Touches_are_told_as_gestures(string steps, string told)
    {
        var area = SceneObject.CreateRect("area", CanvasContainer.GetDefaultUICanvas().Object);
        area.Rect.Size = new Vector2(800);
        area.Add<TouchArea>();
        var recognizer = area.Add<BattleUIGestureRecognizer>();
        List<Gesture> heard = [];
        // Listens to every value of Gesture, so one that should not occur gets into the text as
        // well and fails the test.
        foreach (var gesture in Enum.GetValues<Gesture>()) recognizer.AddGesture(gesture, (_, _) => heard.Add(gesture));
        _game.Drive(["pause 0.1", .. steps.Split('|'), "pause 0.3"]);
        // Distinct makes the order of first appearance count, and not how often a gesture is
        // repeated during the touch.
        Assert.Equal(told, string.Join(' ', heard.Distinct()));
    }

    /// <summary>
    /// From x = 1 a width of -3.5 reaches to -2.5, and the margin of 0.5 widens this to the range
    /// from -3 to 1.5, ends included. The point's height of 9 must not matter.
    /// </summary>
    [Theory]
    [InlineData(-3, 1, true)]
    [InlineData(-3.01f, 0, false)]
    [InlineData(1.5f, 1.5f, true)]
    [InlineData(1.6f, 0, false)]
    public void An_area_that_reaches_left_has_its_margin_on_every_side_also_while_hidden(
        float x, float z, bool isInside)
    {
        var area = Create<BattleAttackPrediction>("battle/AttackPrediction", onCanvas: false);
        area.Transform.Position = Vector3.UnitX;
        area.SetSize(new Vector2(-3.5f, 2));
        area.SetVisible(false);
        Assert.Equal(isInside, area.TestInsidePosition(new Vector3(x, 9, z), new Vector2(0.5f)));
    }

    /// <summary>
    /// The highlight needs three things at once: selectable, enabled and not dead. A setter must
    /// weigh them together, since SetDead(false) comes here while the team is disabled and
    /// SetEnabled(true) while it is dead.
    /// </summary>
    [Fact]
    public void News_of_another_team_doesnt_offer_it_again_for_what_it_cant_be_given()
    {
        var team = Create<XIUIBattleCockpitMultiPlayerParty>("parts/XIUIBattleCockpitMultiPlayerParty");
        team.SetSelectable(true);
        team.SetEnabled(false);
        team.SetDead(false);
        Assert.False(IsOffered());
        team.SetEnabled(true);
        Assert.True(IsOffered());
        team.SetDead(true);
        team.SetEnabled(true);
        Assert.False(IsOffered());

        bool IsOffered() => team.Object.FindDeep("selectableHighlight")!.ActiveSelf;
    }

    [Fact]
    public void The_map_of_a_stage_is_the_same_whatever_was_shown_before()
    {
        var map = Create<UIMiniMap>("parts/Battle/MiniMap");
        var first = Show(stage: 2);
        Assert.Contains("treasure", first);
        // Stage 0 is shown in between so that icons it left behind or moved would spoil the second
        // picture of stage 2.
        Assert.NotEqual(first, Show(stage: 0));
        Assert.Equal(first, Show(stage: 2));

        // Puts the map into words, as the name and place of each active image. Places are rounded
        // to whole units, so tiny differences don't count.
        string Show(int stage)
        {
            map.SetCurrentStage(TestBattle.Gloamwood, stage, QuestChapterDifficulty.Normal, []);
            _game.Drive("pause 0.3");
            return string.Join(' ', map.Object.GetBelow<Image>().Where(icon => icon.Object.IsActive)
                .Select(icon => $"{icon.Object.Name} {icon.Object.Rect.AnchoredPosition:0}"));
        }
    }

    /// <summary>
    /// With onCanvas false the object gets no parent, as suits an area that is placed in the world.
    /// </summary>
    private T Create<T>(string address, bool onCanvas = true) where T : Component =>
        _game.Await(PrimitiveAssetLoader<Template>.Instantiate(address).UseAsync())
            .Create(onCanvas ? CanvasContainer.GetDefaultUICanvas().Object : null).Get<T>()!;
}
