/*
 * Checks the life of an effect: its triggers, its clock and opacity, its control by a timeline and
 * the thinning of its particles. Most tests make the same Charge effect, step the world and
 * compare particle counts or the light of the lamp with what the elapsed time predicts. Sixty
 * steps make one second, which is what the expected numbers rest on.
 */
using System.Numerics;
using Tarnel.Engine.Effects;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Tests.Figures;

public sealed class EffectTests : Studio
{
    /// <summary>
    /// "gather" runs from the start until Release, and 60 a second living 0.25 seconds leave about
    /// 15 alive. "burst" sends 7 at Release that live 0.5 seconds, and the clip raises the lamp
    /// from 0 to 1 within one second.
    /// </summary>
    private const string Charge = """
        <Effect space="true">
          <BindPoint name="Hand"><Particles name="gather" until="Release" rate="60" life="0.25"/></BindPoint>
          <Particles name="burst" on="Release" burst="7" life="0.5"/>
          <Lamp name="lamp" flicker="0"/>
          <clip name="Play" ease="Linear"><part name="lamp" intensity="0: 0, 1: 1"/></clip>
        </Effect>
        """;

    [Fact]
    public void Triggers_start_and_end_its_parts_and_it_ends_with_the_last_of_them()
    {
        var effect = Make<Effect>(Charge);
        effect.RemovesItself = true;
        var ends = 0;
        effect.Ended += () => ends++;
        Assert.Equal(["Play", "Release"], effect.Triggers);
        Step(100);
        Assert.InRange(Count(effect, "gather"), 14, 16);
        Assert.False(effect.Trigger("Unknown"));
        Assert.True(effect.Trigger("Release"));
        Step(20);
        // Twenty steps are a third of a second: longer than "gather" lives, shorter than "burst".
        // Twenty more pass the half second, so the last part is over, Ended comes once and the
        // effect removes itself.
        Assert.Equal((0, 7, 0), (Count(effect, "gather"), Count(effect, "burst"), ends));
        Step(20);
        Assert.Equal((1, false), (ends, effect.Exists()));
    }

    [Fact]
    public void It_follows_its_clock_its_opacity_and_what_is_bound_and_is_dark_when_stopped()
    {
        var effect = Make<Effect>(Charge);
        var (lamp, hand) = (effect.Object.GetBelow<Lamp>().Single(), new SceneObject("Hand").Transform);
        // With its own child clock the effect can be slowed and paused while the rest of the world
        // runs on.
        effect.Object.Clock = World.Clock.Child("Battle");
        (effect.Object.Clock.Scale, effect.Opacity, hand.Position) = (0.5f, 0.5f, Vector3.One);
        Assert.True(effect.Bind("Hand", hand));
        Step(60);
        effect.Object.Clock.Paused = true;
        Step(60);
        // One second at half speed brings the lamp to 0.5, and half the opacity makes that 0.25.
        // The 60 steps while paused add nothing.
        Assert.Equal(0.25f, lamp.Light.A, 3);
        Near(Vector3.One, effect.BindPoints[0].Transform.Position);
        effect.Stop();
        Assert.Equal((0, 0), (lamp.Light.A, Count(effect, "gather")));
    }

    [Fact]
    public void A_timeline_keeps_it_at_the_time_of_its_clip_also_when_that_goes_back()
    {
        var effect = Make<Effect>(Charge);
        effect.Object.ActiveSelf = false;
        // The clip begins at 1, so the time of the effect is that of the timeline less 1.
        var timeline =
            new Timeline().Add(new ControlTrack().Add(new ControlClip { Source = "Charge", Start = 1, End = 3 }));
        var player = new SceneObject("Player").Add<TimelinePlayer>(p => (p.Source, p.IsManual) = (timeline, true));
        player.SetReference("Charge", effect.Object);
        player.Evaluate(1.75);
        // The player is manual, so these frames must not move the effect on from 0.75.
        Step(10);
        Assert.Equal(0.75, effect.Time, 3);
        // Evaluate takes a step and not a time: 1.75 - 0.5 is 1.25, which is 0.25 into the clip,
        // and the lamp follows back to that value.
        player.Evaluate(-0.5);
        Assert.Equal(0.25f, effect.Object.GetBelow<Lamp>().Single().Intensity, 3);
    }

    /// <summary>
    /// With a share of one half, 100 become 50, but small bursts lose less: 6 keep 4, and a single
    /// particle stays.
    /// </summary>
    [Theory, InlineData(100, 50), InlineData(6, 4), InlineData(1, 1)]
    public void Low_quality_thins_a_crowd_but_keeps_what_stands_alone(int burst, int sent)
    {
        World.Cameras.Quality.ParticleShare = 0.5f;
        var effect = Make<Effect>($"""
            <Effect space="true"><Particles name="burst" burst="{burst}"/></Effect>
            """);
        Step(2);
        Assert.Equal(sent, Count(effect, "burst"));
    }

    /// <summary>
    /// Counts the living particles of a part found by name at any depth; the part must exist and
    /// have Particles.
    /// </summary>
    private static int Count(Effect effect, string part) => effect.Object.FindDeep(part)!.Get<Particles>()!.Count;
}
