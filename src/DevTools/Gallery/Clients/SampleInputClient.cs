using Tarnel.Battle;
using static Tarnel.TarnelInput;
using static VkoUI.UIBattleConstant;

namespace Tarnel;

/// <summary>Tries out the numbers of blows: the left hand moves its object, the right one strikes it.</summary>
public sealed class SampleInputClient : PointerInputClient
{
    public const long TapEffect = 10500000000001, LongPressEffect = 10500000000003;

    /// <summary>In metres per second.</summary>
    [Field] public float Speed { get; set; } = 5;

    /// <summary>Without one there are effects alone.</summary>
    [Field] public UIBattleController? Controller { get; set; }

    public override void Input(TarnelInput input)
    {
        if (input.Hand == InputSide.LEFT && input.isPress)
        {
            var direction = PlayerInputClient.GetWorldDirection(input.Position - input.StartPosition);
            Transform.Position += direction * Speed * Object.Clock.Delta;
        }
        else if (input.Hand == InputSide.RIGHT && input.isRelease)
        {
            var (effect, type, value) = input.LongPress
                ? (LongPressEffect, DamageType.CRITICAL, 4649)
                : (TapEffect, DamageType.RESIST, 1);
            VfxManager.Instance?.PlayVfx(Object.GetOrAdd<EffectController>(), effect);
            Controller?.PlayDamage(Object, new() { type = type, value = value }, Transform.Position);
        }
    }

    protected override void OnStart() => BootInput();
}
