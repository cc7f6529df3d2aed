using System.Numerics;
using Tarnel.Battle;
using Tarnel.Fadv;

namespace Tarnel.Tests.Scenario;

/// <summary>People of a field whom a timeline has do what fighters do.</summary>
public sealed class FieldUnitTests : IDisposable
{
    private const string Field = """
        <FadvHolder from="stages/Field/Empty">
          <FadvCharacterHolder name="Pell" at="0 0 0"/>
          <FadvCharacterHolder name="Suvi" at="2 0 0"/>
          <FadvTimelineHolder name="Test" TimelinePlayer.source="timelines/Field/Test"/>
        </FadvHolder>
        """;

    private const string Timeline = """
        { "length": 600, "markers": [{ "is": "WaitMarker", "at": 590, "name": "end" },
          { "is": "FadvElementSignal", "at": 400, "targetFadvCharacter": "Pell", "attributeType": "Fire" }], "tracks": {
          "Commands": { "is": "FadvCommandTrack", "group": "Pell", "clips": [
            { "unitState": "Move", "boolValue": true, "vectorValue": [-1, 0, 0], "from": 10, "to": 130 },
            { "unitState": "Attack", "from": 240, "to": 242 } ] },
          "Face_Suvi": { "is": "FadvExpressionTrack", "group": "Suvi", "clips": [
            { "expressionName": "Sad", "from": 10, "to": 600 } ] },
          "Mouth_Suvi": { "is": "FadvExpressionTrack", "group": "Suvi", "clips": [
            { "expressionName": "Happy", "from": 10, "to": 200 } ] },
          "Motions": { "is": "FadvAnimationTrack", "group": "Suvi", "clips": [
            { "animationId": "Normal_Run", "needLoop": true, "evaluateSoundSignal": true, "masterWeaponId": 1,
              "from": 10, "to": 130 },
            { "animationId": "Nod", "from": 130, "to": 200 },
            { "animationId": "Battle_Skill_1", "needRootMotion": true, "from": 260, "to": 300 } ] } } }
        """;

    private readonly Theatre _theatre = new(
        "en", ("stages/Field/Test.xml", Field), ("timelines/Field/Test.json", Timeline));

    public void Dispose() => _theatre.Dispose();

    [Fact]
    public void They_run_as_long_as_they_are_told_to_and_have_a_fighters_blows_effects_and_spirit()
    {
        _theatre.Begin("Story.Play(function() timeline('Test') upTo('end') end)",
            "Story.Preload({ cast = {}, field = 'Field/Test' })");
        Until(() => FadvHolder.Instance?.FindPerson("Pell")?.Transform.Position.X < -0.01f);
        _theatre.Run(30);
        var (pell, suvi) = (Person("Pell"), Person("Suvi"));
        var (unit, thigh) = (pell.Unit!.Controller, suvi.Actor!.Object.FindDeep("ThighR")!.Transform);
        for (var (i, last, stride) = (0, 0f, Quaternion.Identity); i < 60; i++)
        {
            _theatre.Run(1);
            Assert.Equal(("Normal_Run", UnitState.Move), (unit.TimelineAnimator.CurrentAnimation!.Id, unit.UnitState));
            Assert.True(pell.Transform.Position.X < last);
            Assert.NotEqual(stride, thigh.LocalRotation);
            (last, stride) = (pell.Transform.Position.X, thigh.LocalRotation);
        }
        Assert.Equal(-90, pell.Facing);
        Assert.Equal(("Sad", "Happy"), FaceOf(suvi));
        Assert.Contains(suvi.Object.GetBelow<Engine.Figures.Gear>(), gear => gear.Object.Name == "MaudStaff");

        Until(() => pell.Actor!.Motion == FigureActor.Idle && unit.UnitState == UnitState.Wait);
        Assert.Equal("Nod", suvi.Actor.Motion);
        Until(() => unit.UnitState == UnitState.Attack);
        Until(() => VfxManager.Instance!.Playing.Count > 0);
        Until(() => ElementManager.Instance!.Object.GetBelow<ElementUnitController>()
            .Any(spirit => spirit.Owner == unit && spirit.IsRunning));
        Assert.Equal(("Sad", "Sad"), FaceOf(suvi));
        Assert.InRange(Vector3.Distance(new Vector3(2, 0, 0), suvi.Transform.Position), 1.2f, 1.4f);

        // A script may ask for what only the fighter in them can do.
        EventDispatcher.I.RaiseEvent(new FadvMotionEvent("Suvi", "Battle_Attack1"));
        Until(() => suvi.Unit!.Motion == "Battle_Attack1");

        // Behind a dialog everybody stands still.
        _theatre.Run(5);
        _theatre.Scripts.PauseScript();
        _theatre.Run(1);
        var held = thigh.LocalRotation;
        _theatre.Run(5);
        Assert.Equal(held, thigh.LocalRotation);
        _theatre.Scripts.ResumeScript();
        _theatre.Run(2);
        Assert.NotEqual(held, thigh.LocalRotation);
        FadvMotionEvent.EndForcedMotions();
        Assert.Null(suvi.Unit!.Motion);
        Until(() => _theatre.Scene.IsCompleted);
        _theatre.Run(2);
        Assert.Null(VfxManager.Instance);
    }

    private static FadvCharacterHolder Person(string label) =>
        (FadvCharacterHolder)FadvHolder.Instance!.FindPerson(label)!;

    /// <summary>Whose eyes and whose mouth are to be seen.</summary>
    private static (string? Eyes, string? Mouth) FaceOf(FadvCharacterHolder person)
    {
        var shown = person.Actor!.Object.FindDeep("Mesh")!.Find("Face")!.Children.Where(node => node.IsActive).ToList();
        var face = person.Actor.Face!;
        Assert.Equal(2, shown.Count(node => node.Name is "Eye" or "Mouth"));
        return (face.ExpressionOf(FacePart.Eye), face.ExpressionOf(FacePart.Mouth));
    }

    private void Until(Func<bool> holds) =>
        Assert.True(_theatre.World.StepUntil(holds, 1200), string.Join('\n', _theatre.Complaints));
}
