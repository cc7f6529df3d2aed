/*
 * Plays short scale and move clips on one animation terminal and checks their order, their
 * blending and their pausing. The constructor builds the terminal and attaches callbacks that
 * write starts and ends, with the frame counted from there, into a shared list. The tests then
 * play clips, step the stage and compare that list or the transform.
 */
namespace Tarnel.Tests.Ui;

public sealed class ClipGroupTests : IDisposable
{
    private readonly ViewStage _stage = new();
    private readonly List<string> _seen = [];
    private readonly UILegacyAnimationTerminal _terminal;

    public ClipGroupTests()
    {
        _terminal = _stage.Make<UILegacyAnimationTerminal>("""
            <UILegacyAnimationTerminal>
              <clip name="Grow"><part scale="0: 1, 0.5: 2"/></clip>
              <clip name="Shrink"><part scale="0: 2, 0.5: 0.5"/></clip>
              <clip name="Go"><part at="0: 0 0, 1: 60 0 Linear"/></clip>
            </UILegacyAnimationTerminal>
            """);
        _stage.Step();
        // Taken after the first step, so that a clip played at once ends at its own length: half a
        // second for Grow is frame 30.
        var start = _stage.World.Frame;
        foreach (var clip in _terminal.animation.Names)
        {
            _terminal.AddCallback(
                clip, () => _seen.Add($"+{clip}"), () => _seen.Add($"{clip}@{_stage.World.Frame - start}"));
        }
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Go follows Grow and ends at 30 + 60 = 90, and the repeated Grow adds no entry. The group
    /// starts at frame 100, so its members end at 130 and 160.
    /// </summary>
    [Fact]
    public void A_sequence_plays_in_turn_and_a_sync_group_together()
    {
        _terminal.Sequence("Grow", "Go", "Grow").Done(() => _seen.Add("done")).Play();
        _stage.Step(100);
        _terminal.Sync("Go", "Shrink").Done(() => _seen.Add("done")).Play();
        _stage.Step(100);

        Assert.Equal("Grow@30 Go@90 done +Shrink +Go Shrink@130 Go@160 done", string.Join(' ', _seen));
    }

    [Fact]
    public void The_latest_clip_shows_and_others_keep_what_it_does_not_move()
    {
        foreach (var clip in new[] { "Grow", "Go", "Shrink", "Grow" })
        {
            _terminal.Play(clip);
            _stage.Step(70);
        }

        // Grow ends at scale 2, while the 60 that Go reached stays, since the later clips only
        // scale.
        Assert.Equal((2, 60), (_terminal.Transform.LocalScale.X, _terminal.Object.Rect.AnchoredPosition.X));
    }

    [Fact]
    public void A_pause_holds_all_and_terminating_shows_the_end()
    {
        _terminal.Play("Go");
        _stage.Step(30);
        _terminal.Pause();
        _terminal.Play("Grow");
        // Has no effect while paused: the position stays at 30, and Grow is never reported.
        _terminal.Terminate();
        _stage.Step(70);
        Assert.Equal(30, _terminal.Object.Rect.AnchoredPosition.X, 0.01f);

        _terminal.Resume();
        _terminal.Terminate();
        Assert.Equal(60, _terminal.Object.Rect.AnchoredPosition.X);
        Assert.Equal(["+Go", "Go@100"], _seen);
    }
}
