using Tarnel.Engine.Clips;

namespace Tarnel;

/// <summary>The scene behind the home screen. It stays loaded under the other screens, switched off.</summary>
public sealed class VillageSquare
{
    private const string SceneName = "MainScene";
    private const string AtEase = "AtEase";

    private SceneAssetLoader? _scene;
    private SceneObject? _stage;
    private PrimitiveAssetLoader<Template>? _heroLoader;
    private SceneObject? _hero;

    public bool IsShown
    {
        get => _stage.Exists() && _stage.ActiveSelf;
        set
        {
            if (_stage.Exists()) _stage.ActiveSelf = value;
        }
    }

    /// <summary>Takes the place of whatever scene is open.</summary>
    public async Task OpenAsync()
    {
        if (_stage.Exists()) return;
        Close();
        _scene = SceneAssetLoader.Instantiate(SceneName, LoadSceneMode.Single);
        _stage = (await _scene.UseAsync()).Roots[0];
        IsShown = false;
    }

    /// <summary>Where the figure can't be had the square stays empty.</summary>
    public async Task PlaceHeroAsync(ModelCharacter hero)
    {
        var address = FigureAddress.Of(hero.HomeAssetPath);
        if (_hero.Exists() && _heroLoader?.FilePath == address) return;
        RemoveHero();
        try
        {
            var figure = await (_heroLoader = PrimitiveAssetLoader<Template>.Instantiate(address)).UseAsync();
            _hero = figure.Create(_stage!.Find("HeroPlace"));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DefaultLogger.LogWarning($"{hero.Name} can't stand in the square: {e.Message}");
        }
    }

    /// <summary>The hero puts the weapon away and waves.</summary>
    public void Greet()
    {
        if (!_hero.Exists() || _hero.Get<ClipPlayer>() is not { } clips || !clips.Has(AtEase)) return;
        WeaponUtils.CleanUpWeapon(clips);
        clips.Play(clips.Auto = AtEase);
    }

    /// <summary>The first sight of the day: the camera comes down from the evening sky.</summary>
    public async Task PlayHomeInAsync(CancellationToken token)
    {
        var camera = _stage!.GetOrAdd<ClipPlayer>();
        var descent = camera.Play("HomeIn");
        await Wait.Until(() => !descent.IsPlaying, token);
        _ = camera.Play("Drift");
    }

    public void Close()
    {
        RemoveHero();
        if (_scene is null) return;
        _scene.Unload();
        (_scene, _stage) = (null, null);

        // What is made next must not fall to the scene that outlasts all others.
        var scenes = World.Current.Scenes;
        if (scenes.Active == scenes.Lasting) scenes.Open("Empty");
    }

    private void RemoveHero()
    {
        if (_hero.Exists()) _hero.DestroyNow();
        _heroLoader?.Unload();
        (_hero, _heroLoader) = (null, null);
    }
}
