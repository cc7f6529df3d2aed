namespace Tarnel.Battle;

/// <summary>Shakes the camera when the battle says so, through the impulse source on its object.</summary>
public sealed class BattleImpulse : Component
{
    protected override void OnEnable() => EventDispatcher.I.AddEventListener<BattleImpulseEvent>(OnImpulse);

    protected override void OnDisable() =>
        World.Only<EventDispatcher>().RemoveEventListener<BattleImpulseEvent>(OnImpulse);

    private void OnImpulse(BattleImpulseEvent e)
    {
        var source = Object.GetOrAdd<ImpulseSource>();
        source.AmplitudeGain = e.ImpulseGain;
        source.Generate();
    }
}
