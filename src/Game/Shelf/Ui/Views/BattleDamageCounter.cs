using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>A number in a font that comes and goes by its clips, and says when it has gone.</summary>
public abstract class BattleDamageText : Component, INeedsParts
{
    [Field] public TextMeshVertexMotion Number { get; private set; } = null!;

    public Action? onHideAnimationCompleted { get; set; }

    /// <summary>For when the text has changed.</summary>
    public void OnUpdateCharacter() => Number.OnUpdateCharacter();

    public void OnHide() => this.PlayClip("Hide");

    [ClipEnd("Hide")]
    protected void OnHidden() => onHideAnimationCompleted?.Invoke();
}

/// <summary>The number of a hit, whose characters bounce one by one.</summary>
public sealed class BattleDamageCounter : BattleDamageText
{
    private static readonly float[] EvenBetweenPoints = [30, 0], OddBetweenPoints = [0, 60, 30];

    /// <summary>In frames.</summary>
    [Field] private readonly int _startDuration = 12, _bounceDuration = 20;
    [Field] private readonly float _distance = 70;

    public void OnShow(DamageType type)
    {
        this.Stopped();
        this.PlayClip(type is DamageType.CRITICAL or DamageType.WEAK or DamageType.RESIST ? $"{type}" : "Show");
        if (type == DamageType.RESIST) return;
        var frames = _startDuration + _bounceDuration;
        World.Tweens.Run(this, 0f, frames, frames * World.FrameTime, static (self, frame) => self.Bounce(frame))
            .With(Ease.Linear);
    }

    private void Bounce(float frame)
    {
        var share = frame < _startDuration
            ? Ease.CubicOut.At(frame / _startDuration)
            : 1 - Ease.BounceOut.At((frame - _startDuration) / _bounceDuration);
        var count = Number.GetCharacterCount();
        var heights = count % 2 == 0 ? EvenBetweenPoints : OddBetweenPoints;
        for (var k = 0; k < count; k++)
            Number.OnChangePositionByIndex(new Vector3(1, (_distance + heights[k % heights.Length]) * share, 1), k);
    }
}

/// <summary>The word that announces the sum of an attack.</summary>
public sealed class BattleTotalDamageDealt : BattleDamageText
{
    public void OnShow() => this.PlayClip("Show");
}

/// <summary>The flash over a critical number.</summary>
public sealed class BattleCriticalDamage : BattleDamageText
{
    private Action? _onPeak;

    /// <param name="cb">Runs when the flash is brightest.</param>
    public void Show(Action? cb)
    {
        _onPeak = cb;
        this.PlayClip("Show");
    }

    [ClipEnd("Show")]
    private void OnPeak()
    {
        _onPeak?.Invoke();
        OnHide();
    }
}
