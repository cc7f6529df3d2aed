/*
 * Checks how clips written in XML move the parts of an object: keys and poses, events, rest
 * values, ends, loops, clocks, fades and layers, and the messages for faulty clips. Create puts
 * the clip text into a small Dancer document, loads it and makes the object; the test then plays
 * clips and steps the world by hand. Time is counted in frames, 0.05 seconds being three steps.
 * Dancer's log and counter show which events and end handlers were called.
 */
using System.Numerics;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Tests.Documents;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Clips;

public sealed class ClipPlayerTests : IDisposable
{
    private readonly World _world = new();
    private readonly TestContent _content = new();

    public void Dispose() => _world.Dispose();

    private Dancer Create(string contents, string attributes = "")
    {
        _content["a.xml"] = $"""
            <Dancer {attributes}>
              <Object name="panel" at="10 20" CanvasGroup.alpha="1"/>
              <TestLabel name="label"/>
              {contents}
            </Dancer>
            """;
        // The load is waited for without stepping the world, so it must finish without needing a
        // frame.
        return _content.Store().Load<Template>("a").AsTask().GetAwaiter().GetResult().Create().Get<Dancer>()!;
    }

    [Fact]
    public void AKeyIsTheOneBeforeWithItsPosesAndValuesLaidOverIt()
    {
        _content["bows.xml"] = """
            <clips>
              <pose name="Bent" Arm="40" Leg="10"/>
              <clip name="Bow" ease="Linear">
                <key at="0" pose="Bent" Leg="20"/>
                <key at="0.05" Leg="50"/>
                <key at="0.1" Arm="10"/>
              </clip>
            </clips>
            """;
        var dancer = Create("<Object name=\"Arm\"/><Object name=\"Leg\"/>", "ClipPlayer.sets=\"bows\"");
        dancer.Clips.Play("Bow");
        // At 0 the pose gives Arm 40 and Leg 10, and the key's own Leg 20 wins over it. At 0.05
        // only Leg changes, so Arm stays 40; at 0.1 only Arm changes, so Leg stays 50. Three steps
        // lead from one key to the next.
        foreach (var expected in new[] { (40, 20), (40, 50), (10, 50) })
        {
            Assert.Equal(expected, (Turn("Arm"), Turn("Leg")));
            for (var i = 0; i < 3; i++) _world.Step();
        }

        int Turn(string part) =>
            (int)MathF.Round(Angles.ToDegrees(dancer.Object.Find(part)!.Transform.LocalRotation).Z);
    }

    [Fact]
    public void AClipMovesItsPartsFrameByFrameAndHoldsItsEnd()
    {
        var dancer = Create("""
            <clip name="In" ease="Linear">
              <part name="panel" alpha="0: 0, 0.05: 1" move="0: 0 -30, 0.05: 0 0" rotation="0: 0, 0.05: 90"
                    active="0: true"/>
              <part name="label" alpha="0: 0.5" lines="0: 1, 0.05: 4" color="0.05: red"/>
              <event at="0" call="Note" with="begin"/>
              <event at="0.05" call="OnShown"/>
            </clip>
            """);
        var (panel, label) = (dancer.Object.Find("panel")!, dancer.Object.Find("label")!.Get<TestLabel>()!);
        var clip = dancer.Clips.Play("In");
        // Play shows the first frame at once, and "move" is added to the rest place: 20 - 30 =
        // -10. The event at 0 waits for the first step.
        Assert.Equal((0, new Vector2(10, -10)), (panel.Get<CanvasGroup>()!.Alpha, panel.Rect.AnchoredPosition));
        Assert.Empty(dancer.Log);

        _world.Step();
        Assert.Equal(1 / 3f, panel.Get<CanvasGroup>()!.Alpha, 1e-5f);
        Assert.Equal(0, panel.Rect.AnchoredPosition.Y, 1e-4f);
        Assert.Equal(30, Angles.ToDegrees(panel.Transform.LocalRotation).Z, 1e-3f);
        Assert.Equal(2, label.Lines);
        Assert.Equal(["begin"], dancer.Log);

        _world.Step();
        Assert.True(clip.IsPlaying);
        _world.Step();
        Assert.False(clip.IsPlaying);
        // The layer's time is not cut back to the clip's length, though the parts hold their last
        // key.
        Assert.True(clip.Layer!.NormalizedTime > 1);
        Assert.Equal(
            (1, new Vector2(10, 20), 4), (panel.Get<CanvasGroup>()!.Alpha, panel.Rect.AnchoredPosition, label.Lines));
        Assert.Equal(["begin", "shown"], dancer.Log);

        // A clip that has ended no longer writes its values, so others may set them.
        panel.Get<CanvasGroup>()!.Alpha = 0.3f;
        _world.Step();
        Assert.Equal(0.3f, panel.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void WhatTheNextClipLeavesOutGoesBackToItsRest()
    {
        var dancer = Create("""
            <clip name="Default"/>
            <clip name="In"><part name="panel" move="0: 0 0, 0.1: 100 0"/></clip>
            <clip name="Out"><part name="panel" alpha="0: 1, 0.1: 0" scale="0: 1, 0.1: 2"/></clip>
            """);
        var panel = dancer.Object.Find("panel")!;
        dancer.Clips.Play("Out");
        // Ten frames are about 0.17 seconds, more than the clip's 0.1, so it has surely ended.
        for (var i = 0; i < 10; i++) _world.Step();
        Assert.Equal((0, new Vector3(2)), (panel.Get<CanvasGroup>()!.Alpha, panel.Transform.LocalScale));

        dancer.Clips.Play("Default");
        dancer.Clips.Play("In");
        // "In" names neither alpha nor scale, so what "Out" left at 0 and 2 is back at rest before
        // any step.
        Assert.Equal((1, Vector3.One, new Vector2(10, 20)),
            (panel.Get<CanvasGroup>()!.Alpha, panel.Transform.LocalScale, panel.Rect.AnchoredPosition));
        for (var i = 0; i < 10; i++) _world.Step();
        Assert.Equal(new Vector2(110, 20), panel.Rect.AnchoredPosition);

        // A place set from outside after the clip's end is kept: "Default" does not bring back
        // (10, 20).
        panel.Rect.AnchoredPosition = new Vector2(5, 5);
        dancer.Clips.Play("Default");
        Assert.Equal(new Vector2(5, 5), panel.Rect.AnchoredPosition);
    }

    [Fact]
    public void EveryWaitForAnEndEnds()
    {
        var dancer = Create("""
            <clip name="Out"><part name="panel" alpha="0: 1, 0.1: 0"/></clip>
            <clip name="Spin" loop="true" length="1"/>
            """);
        // A clip that does not exist ends at once and still calls its end handler, so code that
        // waits for it goes on.
        var missing = dancer.Clips.Play("Missing").AsTask();
        Assert.Equal((true, "end of Missing"), (missing.IsCompletedSuccessfully, Assert.Single(dancer.Log)));

        // Playing the same clip again replaces the running one, whose waiter is cancelled and not
        // completed.
        var replaced = dancer.Clips.Play("Out").AsTask();
        var played = dancer.Clips.Play("Out").AsTask();
        Assert.True(replaced.IsCanceled);
        for (var i = 0; i < 6; i++) _world.Step();
        Assert.True(played.IsCompletedSuccessfully);

        var hidden = dancer.Clips.Play("Out").AsTask();
        // Hiding the object cancels the wait but takes the clip to its end, so alpha is 0 though
        // no frame has passed.
        dancer.Object.ActiveSelf = false;
        Assert.True(hidden.IsCanceled);
        Assert.Equal(0, dancer.Object.Find("panel")!.Get<CanvasGroup>()!.Alpha);

        dancer.Log.Clear();
        // On a hidden object a clip that does not loop is over at once, with its end handler
        // called.
        Assert.True(dancer.Clips.Play("Out").AsTask().IsCompletedSuccessfully);
        Assert.Equal(["end of Out"], dancer.Log);
        // The three are "Missing", the "Out" that ran through and the one played while hidden; the
        // two cancelled ones add nothing.
        Assert.Equal(3, dancer.Ends);
        Assert.True(dancer.Clips.Play("Spin").IsPlaying);
        dancer.Object.ActiveSelf = true;
        _world.Step();
        // The looping clip counted as playing while hidden, but its time starts only with the
        // first step after the object is shown.
        Assert.Equal(World.FrameTime, dancer.Clips.Layer().Time, 1e-6);
    }

    [Fact]
    public void ClipsPlayFromAnyPointAtAnySpeedInRoundsAndOnAnotherClock()
    {
        var dancer = Create("""
            <clip name="Walk" loop="true" length="0.1" ease="Linear">
              <part name="panel" at="0: 0 0, 0.1: 100 0"/>
              <event at="0.05" call="Note" with="step"/>
            </clip>
            """);
        float X() => MathF.Round(dancer.Object.Find("panel")!.Rect.AnchoredPosition.X, 3);
        // "from" is a share of the length: 0.5 of 0.1 seconds is 0.05, where x is 50.
        var layer = dancer.Clips.Play("Walk", from: 0.5f).Layer!;
        Assert.Equal(50, X());
        for (var i = 0; i < 12; i++) _world.Step();
        // Twelve frames are two rounds of six, so 0.5 becomes 2.5. The event is met three times,
        // because the clip both starts and stops on its time.
        Assert.Equal((50, 2.5f, 3), (X(), layer.NormalizedTime, dancer.Log.Count));

        dancer.Clips.Clock = _world.Clock.Child("Battle");
        dancer.Clips.Clock.Paused = true;
        _world.Step();
        Assert.Equal(50, X());
        dancer.Clips.Clock.Paused = false;
        layer.Speed = -1;
        _world.Step();
        // One frame backwards is a sixth of the clip: 50 - 16.667 = 33.333.
        Assert.Equal(33.333f, X());
        // Seek takes seconds, not a share, and shows the result without a step: 0.02 of 0.1
        // seconds is x 20.
        layer.Seek(0.02);
        Assert.Equal(20, X());
        dancer.Clips.Stop();
        _world.Step();
        Assert.Equal(20, X());
        // Stop leaves the parts where they are; Rewind puts them back to rest, here x 10.
        dancer.Clips.Rewind();
        Assert.Equal(10, X());
    }

    [Fact]
    public void ClipsFadeIntoEachOtherAndLayersCoverByWeight()
    {
        var dancer = Create("""
            <clip name="Left"><part name="panel" at="0: -100 0" rotation="0: -90"/></clip>
            <clip name="Right"><part name="panel" at="0: 100 0"/></clip>
            <clip name="Up" layer="1"><part name="panel" at="0: 0 100"/></clip>
            """);
        var rect = dancer.Object.Find("panel")!.Rect;
        dancer.Clips.Play("Left");
        _world.Step();
        dancer.Clips.Play("Right", fade: 0.1f);
        Assert.Equal(new Vector2(-100, 0), rect.AnchoredPosition);
        // Three of the fade's six frames are half of it: x lies midway between -100 and 100.
        // "Right" has no rotation, so the turn fades from -90 towards the rest value 0.
        for (var i = 0; i < 3; i++) _world.Step();
        Assert.Equal(0, rect.AnchoredPosition.X, 1e-3f);
        Assert.Equal(-45, Angles.ToDegrees(rect.LocalRotation).Z, 1e-2f);
        for (var i = 0; i < 3; i++) _world.Step();
        Assert.Equal((new Vector2(100, 0), Quaternion.Identity), (rect.AnchoredPosition, rect.LocalRotation));

        dancer.Clips.Play("Up");
        Assert.Equal(new Vector2(0, 100), rect.AnchoredPosition);
        // The upper layer now counts a quarter and the lower one the rest: (100, 0) * 0.75 + (0,
        // 100) * 0.25 = (75, 25). The change shows without a step.
        dancer.Clips.Layer(1).Weight = 0.25f;
        Assert.Equal(new Vector2(75, 25), rect.AnchoredPosition);
    }

    /// <summary>
    /// A near miss such as "colour" gets a suggestion. An event without "with" looks for a method
    /// with no parameter, one that has it for a method with one.
    /// </summary>
    [Theory]
    [InlineData("<part name=\"pnael\" at=\"0: 1\"/>", "a.xml:4: Dancer has no part \"pnael\"")]
    [InlineData("<part name=\"label\" colour=\"0: red\"/>",
        "a.xml:4: label has no \"colour\" that a clip can move; did you mean \"color\"?")]
    [InlineData("<part name=\"label\" text=\"0: 1\"/>", "a.xml:4: label has no \"text\" that a clip can move")]
    [InlineData("<part alpha=\"1\"/>", "a.xml:4: \"1\" is no key; write a time and a value, such as \"0.3: 1\"")]
    [InlineData("<part at=\"0.5: 1, 0.2: 2\"/>", "a.xml:4: the times of a curve rise: 0.5 comes before 0.2")]
    [InlineData("<part at=\"0: 1 Lineer\"/>", "a.xml:4: \"Lineer\" is no Ease; did you mean \"Linear\"?")]
    [InlineData("<event call=\"OnShwon\"/>",
        "a.xml:4: no component of Dancer has a method \"OnShwon\" with no parameter; did you mean \"OnShown\"?")]
    [InlineData("<event call=\"OnShown\" with=\"3\"/>",
        "a.xml:4: no component of Dancer has a method \"OnShown\" with one parameter")]
    [InlineData("<event tiem=\"3\"/>", "a.xml:4: <event> has no \"tiem\"; there are: at, call, with")]
    [InlineData("<clip/>", "a.xml:4: a clip has parts and events, not <clip>")]
    public void FaultsInClipsNameTheirPlace(string line, string expected)
    {
        var fault = Assert.Throws<DocumentException>(() => Create($"<clip name=\"In\">{line}</clip>") is null);
        Assert.StartsWith(expected, fault.Message);
    }

    /// <summary>
    /// The method names here are also written in the clips and expected messages above, so they
    /// must be renamed together.
    /// </summary>
    public sealed class Dancer : Component
    {
        public List<string> Log { get; } = [];
        public int Ends { get; private set; }
        public ClipPlayer Clips => Object.GetOrAdd<ClipPlayer>();

        public void OnShown() => Log.Add("shown");
        public void Note(string text) => Log.Add(text);

        [ClipEnd("Missing")]
        private void OnMissingEnded() => Log.Add("end of Missing");

        /// <summary>
        /// Without a name the handler is called for the end of any clip, beside the one that names
        /// it.
        /// </summary>
        [ClipEnd]
        private void OnAnyEnded() => Ends++;

        [ClipEnd("Out")]
        private void OnOutEnded() => Log.Add("end of Out");
    }
}
