/*
 * Checks what battle stages show and do: how quality settings change their looks, whom puddles wet
 * and hurt, and whom clouds and lights reach. Tests of looks load a bare stage into the shared
 * game with Open and pick its parts with The. Those of puddles start a whole battle of their own
 * and ask the StageManager instance. xUnit makes a new object for each case, so no case sees
 * another's game.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Figures;

namespace Tarnel.Tests.Battle;

public sealed class FieldTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(DeviceSetting.GraphicsMode.Low, false)]
    [InlineData(DeviceSetting.GraphicsMode.Standard, true)]
    public void The_lowest_quality_does_without_lamplight_clouds_and_petals_until_they_are_switched_on(
        DeviceSetting.GraphicsMode mode, bool isRich)
    {
        // Set before the stage is created, so that it starts out in this quality.
        DeviceSetting.SetGraphicsMode(mode);
        var stage = Open("Battle_DrownedOrchard");
        Assert.All(Riches(), isOn => Assert.Equal(isRich, isOn));

        var quality = The<FieldVFXQualityChanger>(stage);
        // Each call flips its part, so the same three turn everything on from Low and off from
        // Standard.
        quality.SwitchLighting();
        quality.SwitchLowSpecMode();
        quality.SwitchFieldVFX();
        _game.Drive("pause 0.1");
        Assert.All(Riches(), isOn => Assert.NotEqual(isRich, isOn));

        // A function, so that both checks read the present state. The pools of light are negated
        // because they are expected just where real lamplight is off.
        bool[] Riches() =>
        [
            The<Sky>(stage).Lighting.Lights, The<Sky>(stage).Lighting.SceneryCastsShadows,
            The<FieldVFX>(stage).Object.IsActive, The<FieldCloudShadowManager>(stage).Object.IsActive,
            !stage.Find("LightPools")!.IsActive,
        ];
    }

    [Fact]
    public void Cold_water_takes_life_from_whoever_stands_in_it_and_from_nobody_else()
    {
        using var test = new TestBattle();
        test.LendParty(size: 3, level: 20);
        test.Start(chapterId: 210010001203, mode: BattleAutoMode.MANUAL, asksServer: false);
        // With both sides' minds paused nobody walks out of place or strikes, which leaves the
        // water as the cause of any loss.
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = true;
        test.Run(1);
        var stage = StageManager.Instance!;
        var party = test.Battle.Party.Select(team => team.ActiveMember.Ctrl!).ToList();
        var puddle = stage.Object.GetBelow<Puddle>().First().Transform.Position;
        Arena.Put(party[0], puddle, Direction.Right);
        // The second stands 1.2 beside the puddle's middle and the third stays where the battle
        // put him; both must be dry.
        Arena.Put(party[1], puddle + new Vector3(0, 0, -1.2f), Direction.Right);
        Assert.Equal([true, false, false], party.Select(member => stage.IsWet(member.Position)));
        test.Run(11);
        // Rounding to two places allows for small differences: the first has lost about 2 percent,
        // the others nothing.
        Assert.Equal([0.98f, 1, 1], party.Select(member => MathF.Round(member.Parameters.CurrentHpRatio(), 2)));
    }

    [Theory]
    [InlineData(210010001203, true)]
    [InlineData(210010001205, false)]
    public void Only_puddles_that_do_something_have_a_rim(long chapterId, bool haveRim)
    {
        using var test = new TestBattle();
        test.LendParty(size: 1, level: 20);
        test.Start(chapterId, asksServer: false);
        var puddles = StageManager.Instance!.Object.GetBelow<Puddle>().ToList();
        // Assert.All passes on an empty list, so a stage without puddles would prove nothing.
        Assert.NotEmpty(puddles);
        Assert.All(puddles, puddle => Assert.Equal(haveRim, puddle.HasRim));
    }

    /// <summary>Who doesn't look stands in it for a fifth of the time.</summary>
    [Fact]
    public void Companions_seldom_stand_in_water_that_hurts()
    {
        using var test = new TestBattle();
        test.LendParty(size: 3, level: 20);
        test.Start(chapterId: 210010001203, mode: BattleAutoMode.AUTO, asksServer: false);
        var party = test.Battle.Party.Select(team => team.ActiveMember.Ctrl!).ToList();
        Arena.Toughen([.. test.Battle.Enemies.Select(enemy => enemy.Ctrl!), .. party]);
        var (wet, all) = (0, 0);
        // 2,700 steps with three companions give at most 8,100 samples.
        for (var frame = 0; frame < 60 * 45; frame++)
        {
            test.World.Step(draw: false);
            // Who is on the move is left out of both counts, since crossing a puddle isn't
            // standing in it.
            var standing = party.FindAll(member => member.UnitState != UnitState.Move);
            wet += standing.Count(member => StageManager.Instance!.IsWet(member.Position));
            all += standing.Count;
        }
        // The cast keeps the fraction. Of 5,000 samples up to 700 may be wet, clearly fewer than
        // the fifth expected of the careless.
        Assert.InRange((float)wet / all, 0, 0.14f);
    }

    [Fact]
    public void A_cloud_crosses_the_whole_floor_and_its_shade_can_spare_the_units()
    {
        var stage = Open("Battle_DrownedOrchard");
        var cloud = The<Lamp>(The<FieldCloudShadowManager>(stage).Object);
        // The lamp that casts the shade travels from 23 to -23.
        Assert.Equal((23, -23), (cloud.Get<TranslationObject>()!.start, cloud.Get<TranslationObject>()!.end));

        // With this off the cloud still darkens the scenery in full, but its share on figures
        // falls to 0.
        The<GlobalLightingManager>(stage).EnableShadowArea = false;
        _game.Drive("pause 0.1");

        var lighting = The<Sky>(stage).Lighting;
        Assert.Equal((1, 0), (lighting.ShareOf(cloud, isFigure: false), lighting.ShareOf(cloud, isFigure: true)));
    }

    [Fact]
    public void The_northern_lights_tint_the_stage_and_the_light_on_the_ice_leaves_units_alone()
    {
        var stage = Open("Battle_WinterRoad");
        _game.Drive("pause 6.15");

        var lighting = The<Sky>(stage).Lighting;
        var moon = stage.Find("Moonlight")!.Get<Lamp>()!;
        // 0xD0 is 208, so the red expected is about 0.816, give or take 0.01.
        Assert.Equal(0xD0 / 255f, lighting.Tint.R, 0.01f);
        Assert.Equal((1, 0), (lighting.ShareOf(moon, isFigure: false), lighting.ShareOf(moon, isFigure: true)));
    }

    /// <summary>
    /// First throws if there is none, so a stage that lacks the part fails its test here.
    /// </summary>
    private static T The<T>(SceneObject root) where T : class => root.GetBelow<T>().First();

    private SceneObject Open(string scene)
    {
        async Task<Template> LoadAsync() => await _game.Get<AssetStore>().Load<Template>($"stages/{scene}");
        var stage = _game.Await(LoadAsync()).Create();
        // Lets the new stage run for a moment before anything is read from it.
        _game.Drive("pause 0.1");
        return stage;
    }
}
