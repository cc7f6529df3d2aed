/*
 * Builds shipped stages and effects in a test game and measures what play depends on: free ground,
 * a gate that bars the way, the hero's place in the picture and effects that end. Create loads a
 * template and makes the object, and time is then moved on by stepping the world or by advancing a
 * clip or effect directly.
 */
using System.Numerics;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Effects;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Ways;

namespace Tarnel.Tests.DevTools;

/// <summary>What the game relies on in the shipped stages and effects.</summary>
public sealed class StageContentTests : IDisposable
{
    /// <summary>
    /// Static because the test data below is gathered from it before a test object exists.
    /// </summary>
    private static readonly Exhibits Shipped = new(ContentFolder.OfProgram());

    private readonly TestGame _game = new();

    public static TheoryData<string> BattleStages =>
        [.. Shipped.FindStages().Where(address => address.StartsWith("stages/Battle_", StringComparison.Ordinal))];

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(BattleStages))]
    public void A_battle_stage_has_a_free_middle_and_a_gate_that_bars_the_way(string address)
    {
        var stage = Create(address);
        var floor = stage.Find("NavMeshBase")!.Get<WalkableFloor>()!;
        var gate = stage.Find("Gate")!;
        bool Reaches(Vector3 goal) => floor.Contains(goal) && floor.FindWay(Vector3.Zero, goal, []);
        // Two units behind the gate, measured along the gate's own axis, so it holds for a gate
        // turned any way.
        var beyond = gate.Transform.ToWorld(new Vector3(0, 0, 2));

        // Sixteen lines across the middle, from z -2 to 1.75, must each run from x -7 to 7 without
        // a hit.
        for (var z = -2f; z <= 1.8f; z += 0.25f) Assert.False(floor.Cast(new(-7, 0, z), new(7, 0, z), out _));
        Assert.False(Reaches(beyond));
        PlayThrough(gate, "Open");
        Assert.True(Reaches(beyond));
        PlayThrough(gate, "Shut");
        Assert.False(Reaches(beyond));
    }

    [Fact]
    public void The_camera_of_the_square_keeps_the_hero_clear_of_the_menus()
    {
        var stage = Create("stages/MainScene");
        var (camera, place) = (stage.GetBelow<Camera>().Single(), stage.Find("HeroPlace")!.Transform);

        // The camera moves with its clip, so the hero's feet are measured once a second for 40
        // seconds.
        for (var second = 0; second < 40; second++)
        {
            stage.Get<ClipPlayer>()!.Advance(1);
            var feet = camera.WorldToViewport(place.Position);
            Assert.InRange(feet.X, 0.33f, 0.45f);
            Assert.InRange(feet.Y, 0.12f, 0.2f);
        }
    }

    [Fact]
    public void Every_effect_of_the_battle_ends_by_itself_or_when_it_is_let_go()
    {
        const float lastFlakesOfSky = 7;
        Assert.All(Shipped.Find("effects/VFX/Battle", "Effect"), address =>
        {
            var effect = Create(address).Get<Effect>()!;
            effect.Advance(0.1f);
            Assert.True(effect.IsPlaying);
            // False sorts before true, so the triggers that end an effect are fired last, after
            // the others have had their turn.
            foreach (var trigger in effect.Triggers.Skip(1).OrderBy(IsEnding)) effect.Trigger(trigger);
            // Effects with a Sky below them get 7 seconds to run out, the others 2.5.
            effect.Advance(effect.Object.GetBelow<Sky>().Any() ? lastFlakesOfSky : 2.5f);
            Assert.False(effect.IsPlaying);
        });

        static bool IsEnding(string trigger) => trigger is "Release" or "UnlockLoop";
    }

    private void PlayThrough(SceneObject prop, string clip)
    {
        prop.Get<ClipPlayer>()!.Play(clip);
        // The world is stepped for 90 frames, and the clip must have taken effect on the floor by
        // then.
        for (var frame = 0; frame < 90; frame++) _game.World.Step();
    }

    private SceneObject Create(string address)
    {
        async Task<Template> LoadAsync() => await _game.Get<AssetStore>().Load<Template>(address);
        return _game.Await(LoadAsync()).Create();
    }
}
