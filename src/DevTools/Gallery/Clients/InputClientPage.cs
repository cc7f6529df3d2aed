using Tarnel.Battle;

namespace Tarnel;

/// <summary>Puts an input client with its model on a stage of the game, and loads the effects that it plays.</summary>
public abstract class InputClientPage<T> : GamePage where T : PointerInputClient
{
    [Inject] private readonly Masters _masters = null!;

    protected T Client { get; private set; } = null!;

    protected static bool IsPlaying(long effectId) =>
        VfxManager.Instance?.Playing.Any(effect => effect.VfxData.MasterEffectId == effectId) == true;

    protected async Task OpenAsync(params long[] effectIds)
    {
        await _masters.Load();
        var effects = new SceneObject(nameof(VfxManager)).Add<VfxManager>();
        Object.Lifetime.Register(effects.Object.DestroyNow);
        await effects.Load(effectIds);
        await CreateAsync("gallery/parts/BattleView");
        Client = (await CreateAsync($"gallery/parts/{typeof(T).Name}")).Get<T>()!;
    }

    /// <summary>A place in a half of the screen, measured from its middle in shares of its size.</summary>
    protected Vector2 InHalf(TarnelInput.InputSide side, float x = 0, float y = 0) =>
        World.Screen.Size * new Vector2((side == TarnelInput.InputSide.LEFT ? 0.25f : 0.75f) + x, 0.5f + y);
}

/// <summary>Runs on the spot for as long as its place changes.</summary>
public sealed class RunsAlong : Component, ILateUpdate
{
    private const float Fade = 0.15f;

    private Vector3 _place;
    private bool _isRunning;

    public void LateUpdate()
    {
        var isRunning = _place != Transform.Position;
        _place = Transform.Position;
        if (isRunning == _isRunning) return;
        _isRunning = isRunning;
        Object.GetBelow<ClipPlayer>().First().Play(isRunning ? "Run" : "Idle", Fade);
    }
}
