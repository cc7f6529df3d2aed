using Tarnel.Fadv;

namespace Tarnel;

/// <summary>Shakes what stands on the novel's canvases, and with the background the field.</summary>
public sealed class NovelCanvasShakeHandler : Component
{
    public enum ShakePattern { Background, Character, BackgroundAndCharacter }

    private readonly Shaker _shaker = new();
    private Canvas[] _canvases = [];

    public ShakePattern shakePattern { get; set; } = ShakePattern.BackgroundAndCharacter;

    public void Initialize(Canvas[] canvases) => _canvases = canvases;

    public IEnumerable<Canvas> GetCanvases() => _canvases.Where(canvas =>
        canvas.Object.Name.StartsWith(LuaAdvCanvasHandler.BackgroundCanvasName, StringComparison.Ordinal)
            ? shakePattern != ShakePattern.Character
            : shakePattern != ShakePattern.Background);

    /// <summary>Begins at once; who wants to can wait for it.</summary>
    public Routine Shake(float magnitude, float frequency, float duration)
    {
        if (shakePattern != ShakePattern.Character) FadvHolder.Instance?.ShakeStage(magnitude, frequency, duration);
        var shaken = GetCanvases().SelectMany(canvas => canvas.Object.Children);
        return StartRoutine(_shaker.Shake(shaken, magnitude, frequency, duration));
    }
}
