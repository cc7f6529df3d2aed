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
        DeviceSetting.SetGraphicsMode(mode);
        var stage = Open("Battle_DrownedOrchard");
        Assert.All(Riches(), isOn => Assert.Equal(isRich, isOn));

        var quality = The<FieldVFXQualityChanger>(stage);
        quality.SwitchLighting();
        quality.SwitchLowSpecMode();
        quality.SwitchFieldVFX();
        _game.Drive("pause 0.1");
        Assert.All(Riches(), isOn => Assert.NotEqual(isRich, isOn));

        bool[] Riches() =>
        [
            The<Sky>(stage).Lighting.Lights, The<Sky>(stage).Lighting.SceneryCastsShadows,
            The<FieldVFX>(stage).Object.IsActive, The<FieldCloudShadowManager>(stage).Object.IsActive,
            !stage.Find("LightPools")!.IsActive,
        ];
    }

    [Fact]
    public void A_cloud_crosses_the_whole_floor_and_its_shade_can_spare_the_units()
    {
        var stage = Open("Battle_DrownedOrchard");
        var cloud = The<Lamp>(The<FieldCloudShadowManager>(stage).Object);
        Assert.Equal((23, -23), (cloud.Get<TranslationObject>()!.start, cloud.Get<TranslationObject>()!.end));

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
        Assert.Equal(0xD0 / 255f, lighting.Tint.R, 0.01f);
        Assert.Equal((1, 0), (lighting.ShareOf(moon, isFigure: false), lighting.ShareOf(moon, isFigure: true)));
    }

    private static T The<T>(SceneObject root) where T : class => root.GetBelow<T>().First();

    private SceneObject Open(string scene)
    {
        async Task<Template> LoadAsync() => await _game.Get<AssetStore>().Load<Template>($"stages/{scene}");
        var stage = _game.Await(LoadAsync()).Create();
        _game.Drive("pause 0.1");
        return stage;
    }
}
