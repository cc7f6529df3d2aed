/*
 * Draws a number as one quad per digit and derives its whole animation from the time since it was
 * set. SetDamageNumber picks the sheet, splits the number and puts _time to 0. Update advances
 * _time and marks the graphic as changed until LongestSeconds; Build then works out size, height
 * and alpha from _time. A new number can thus replace one that is still moving.
 */
using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>
/// The digits of a number, with the entrance of its kind. They are one graphic and a function of the time, for a busy
/// battle shows hundreds.
/// </summary>
public sealed class BattleDamage : Graphic, IUpdate
{
    private const int MostDigits = 8;
    private const float DEFAULT_SCALE = 0.74f, CRITICAL_SCALE = 1, SmallScale = 0.66f;
    private const float RiseSeconds = 0.25f, FallSeconds = 1 / 3f, TotalDelay = 7 / 60f, TotalStep = 4 / 60f;
    /// <summary>
    /// Must outlast every entrance. It is 0.85 seconds, while the eighth digit of a total ends at
    /// about 0.78 and a bounce at about 0.58.
    /// </summary>
    private const float LongestSeconds = TotalDelay + MostDigits * TotalStep + 0.2f;

    private static readonly float[] EvenBetweenPoints = [30, 0], OddBetweenPoints = [0, 45, 30];

    private readonly int[] _digits = new int[MostDigits];

    /// <summary>Each is a sheet of the ten digits.</summary>
    [Field] private readonly IReadOnlyList<Sprite> _default = [], _effective = [], _damageTaken = [];
    [Field] private readonly IReadOnlyList<Sprite> _recoverHp = [], _recoverMp = [], _totalDamage = [];

    /// <summary>From one digit to the next, and the least height of a bounce.</summary>
    [Field] private readonly float _advance = 44, _distance = 30;

    private IReadOnlyList<Sprite> _sprites = [];
    private DamageType _type;
    private int _count;
    /// <summary>
    /// Starts at the end, so Update does nothing until a number is set.
    /// </summary>
    private float _time = LongestSeconds;

    /// <summary>From left to right.</summary>
    public ReadOnlySpan<int> Digits => _digits.AsSpan(MostDigits - _count);

    /// <summary>
    /// CRITICAL and WEAK shrink to 1 within 0.3 seconds. RESIST grows from 0.9 to 1.2 in 0.05
    /// seconds and settles at 1 after 0.1.
    /// </summary>
    private float Scale => _type switch
    {
        DamageType.CRITICAL => float.Lerp(2.5f, CRITICAL_SCALE, Ease.ExpoOut.At(Share(0, 0.3f))),
        DamageType.WEAK => float.Lerp(2, 1, Ease.ExpoOut.At(Share(0, 0.3f))),
        DamageType.RESIST => 0.9f + 0.3f * Ease.CubicOut.At(Share(0, 0.05f)) - 0.2f * Share(0.05f, 0.05f),
        DamageType.DEFAULT or DamageType.DRAIN => DEFAULT_SCALE,
        DamageType.TOTAL => 1,
        _ => SmallScale,
    };

    public void SetDamageNumber(int number, DamageType type, bool isEffectiveDamage)
    {
        _sprites = type switch
        {
            DamageType.NONE => [],
            DamageType.TOTAL => _totalDamage,
            DamageType.RECOVERY_HP => _recoverHp,
            DamageType.RECOVERY_MP => _recoverMp,
            DamageType.DAMAGE_TAKEN => _damageTaken,
            _ => isEffectiveDamage ? _effective : _default,
        };
        (_type, _time, _count, number) = (type, 0, 0, Math.Max(0, number));
        // Fills the array from its end: 305 puts 5, 0 and 3 into slots 7, 6 and 5. The body runs
        // before the test, so 0 still shows one digit; of a number longer than eight digits only
        // the last eight remain.
        do _digits[MostDigits - ++_count] = number % 10;
        while ((number /= 10) > 0 && _count < MostDigits);
        MarkChanged();
    }

    public void Update()
    {
        if (_time >= LongestSeconds) return;
        _time += Object.Clock.Delta;
        MarkChanged();
    }

    public override void Build(MeshBuilder mesh)
    {
        // NONE has no sheet, and indexing an empty one below would throw.
        if (_sprites.Count == 0) return;
        var scale = Scale;
        for (var k = 0; k < _count; k++)
        {
            var sprite = _sprites[Digits[k]];
            var (grown, alpha) = _type == DamageType.TOTAL ? CountIn(k) : (1, 1);
            // Centres the row on the origin: with an advance of 44, three digits stand at -44, 0
            // and 44, two at -22 and 22.
            var middle = new Vector2((k - (_count - 1) / 2f) * _advance, Bounce(k)) * scale;
            var half = sprite.Size / 2 * scale * grown;
            mesh.Texture = sprite.Texture;
            mesh.AddQuad(Rect.FromCorners(middle - half, middle + half), sprite.Uv, Color.WithAlpha(alpha));
        }
    }

    private float Share(float from, float seconds) => Math.Clamp((_time - from) / seconds, 0, 1);

    private float Bounce(int k)
    {
        if (_type is DamageType.CRITICAL or DamageType.WEAK or DamageType.RESIST or DamageType.TOTAL) return 0;
        var heights = _count % 2 == 0 ? EvenBetweenPoints : OddBetweenPoints;
        // The first term lifts the digit and the second takes the same height away again, so each
        // ends at 0. With a _distance of 30, three digits peak at 30, 75 and 60.
        return (_distance + heights[k % heights.Length])
            * (Ease.CubicOut.At(Share(0, RiseSeconds)) - Ease.BounceOut.At(Share(RiseSeconds, FallSeconds)));
    }

    private (float Scale, float Alpha) CountIn(int k)
    {
        // Digits follow each other from the left; the third, k = 2, starts at 0.25 seconds. Each
        // grows from 0.1 to 1.25, then settles at 1, while its alpha rises over both steps.
        var start = TotalDelay + k * TotalStep;
        return (0.1f + 1.15f * Ease.CubicInOut.At(Share(start, 0.1f)) - 0.25f * Ease.QuadOut.At(
            Share(start + 0.1f, 0.1f)),
            Ease.QuadOut.At(Share(start, 0.2f)));
    }
}
