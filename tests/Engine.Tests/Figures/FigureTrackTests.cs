using System.Numerics;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Tests.Figures;

public sealed class FigureTrackTests : Studio
{
    private readonly Figure _figure;

    public FigureTrackTests() => _figure = Make<Figure>("""
        <Figure space="true" rotation="0 90 0">
          <Object name="Root"><Object name="Head"/><Mirror><Object name="LegR"/></Mirror></Object>
          <clip name="Up" loop="true" length="1"><part name="Head" move="0: 0 4 0"/></clip>
          <clip name="Kick" length="1"><part name="LegR" move="0: 0 0 8"/></clip>
          <clip name="Walk" loop="true" ease="Linear">
            <part name="Root" move="0: 0 0 0, 1: 0 0 2"/>
            <part name="LegR" twin="0.25" move="0: 0 0 0, 1: 4 4 0"/>
          </clip>
          <clip name="Bow" flows="true"><part name="Head" move="0: 0, 1: 1, 2: 2, 3: 2"/></clip>
        </Figure>
        """);

    private ClipPlayer Clips => _figure.Get<ClipPlayer>()!;

    [Fact]
    public void Overlapping_clips_blend_and_what_none_moves_is_at_rest()
    {
        var player = Play(
            new FigureClip { Name = "Up", End = 2, EaseOut = 1 },
            new FigureClip { Name = "Kick", Start = 1, End = 3, EaseIn = 1 });
        player.Evaluate(1.25);
        Assert.Equal((3, 2), (At("Head").Y, At("LegR").Z));
        player.Evaluate(1);
        Assert.Equal((0, 8), (At("Head").Y, At("LegR").Z));
    }

    [Fact]
    public void It_covers_what_the_figure_plays_by_itself_and_gives_way_when_it_stops()
    {
        Clips.Play("Up");
        var player = Play(new FigureClip { Name = "Kick", End = 3, EaseIn = 1 });
        player.Evaluate(0.5);
        Step(1);
        Assert.Equal((2, 4), (At("Head").Y, At("LegR").Z));
        player.Stop();
        Assert.Equal((4, 0), (At("Head").Y, At("LegR").Z));
    }

    [Fact]
    public void The_next_timeline_takes_over_from_the_pose_of_a_paused_one()
    {
        var first = Play(new FigureClip { Name = "Up", End = 1 });
        first.Evaluate();
        first.Pause();
        var second = Play(new FigureClip { Name = "Kick", End = 1 });
        ((FigureTrack)second.Timeline!.Tracks[0]).TakeOver = 30;
        second.Evaluate();
        Assert.Equal((4, 0), (At("Head").Y, At("LegR").Z));
        second.Evaluate(0.25);
        first.Stop();
        Assert.Equal((2, 4), (At("Head").Y, At("LegR").Z));
        second.Evaluate(0.25);
        Assert.Equal((0, 8), (At("Head").Y, At("LegR").Z));
    }

    [Fact]
    public void The_root_moves_inside_the_figure_or_moves_the_figure_but_never_by_a_jump_in_time()
    {
        var player = Play(new FigureClip { Name = "Walk", End = 9, Offset = Vector3.UnitY });
        player.Evaluate(0.5);
        Assert.Equal((new Vector3(0, 1, 1), Vector3.Zero), (At("Root"), _figure.Transform.Position));

        _figure.AppliesRootMotion = true;
        player.Evaluate(1);
        player.Time = 7;
        player.Evaluate(0.25);
        Near(Vector3.Zero, At("Root"));
        Near(new Vector3(2.5f, 0, 0), _figure.Transform.Position);

        var told = Vector3.Zero;
        _figure.RootMoved += (place, _) => told = place;
        player.Evaluate(0.25);
        Near(new Vector3(3, 0, 0), told);
        Near(new Vector3(2.5f, 0, 0), _figure.Transform.Position);
    }

    [Fact]
    public void Tracks_follow_a_change_of_binding()
    {
        var player = Play(new FigureClip { Name = "Up", End = 1 });
        player.Timeline!.Add(new ActivationTrack { Name = "Hidden" });
        var (other, head) = (_figure.Object.Copy(), _figure.FindNode("Head")!);
        player.Bind("Hidden", head);
        player.Evaluate();
        player.Bind("Body", other);
        player.Bind("Hidden", _figure.FindNode("LegL"));
        player.Evaluate();
        Assert.Equal(4, other.FindDeep("Head")!.Transform.LocalPosition.Y);
        Assert.Equal((true, false), (head.IsActive, _figure.FindNode("LegL")!.IsActive));
    }

    [Fact]
    public void A_twin_is_mirrored_and_later_and_a_flowing_curve_neither_stops_at_keys_nor_overshoots()
    {
        Clips.Play("Walk");
        Near(new Vector3(-3, 3, 0), At("LegL"));
        Clips.Play("Bow").Layer!.Seek(1.1);
        Assert.InRange(At("Head").Y, 1.09f, 1.12f);
        Clips.Layer().Seek(2.3);
        Assert.Equal(2, At("Head").Y, 4);
    }

    private Vector3 At(string node) => _figure.FindNode(node)!.Transform.LocalPosition;

    private TimelinePlayer Play(params FigureClip[] clips)
    {
        var track = new FigureTrack { Name = "Body" };
        foreach (var clip in clips) track.Add(clip);
        var player = new SceneObject("Player").Add<TimelinePlayer>(
            p => (p.Source, p.IsManual) = (new Timeline().Add(track), true));
        player.Bind("Body", _figure.Object);
        player.Play();
        return player;
    }
}
