/*
 * Plays a cut-in when the timeline passes its marker, and holds the battle while it lasts. The
 * base class checks whether a cut-in may play, holds the battle and then calls Play, where a
 * subclass picks what to show. Restart goes to the manager as the callback that releases the
 * battle again.
 */
namespace Tarnel.Battle;

/// <summary>
/// A cut-in is the played character's alone. The battle stands and takes no touches until it says so.
/// </summary>
public abstract class CutinReceiver<TSignal> : FrameReceiver<TSignal> where TSignal : class
{
    protected abstract bool IsDisabled { get; }

    protected static void Restart() => Hold(false);

    /// <summary>
    /// All checks stand before Hold(true): a cut-in refused after it would leave nobody to call
    /// Restart, and the battle would stay held.
    /// </summary>
    protected sealed override void Receive(TSignal signal)
    {
        if (Unit is not CharacterUnitController { IsControlled: true } character) return;
        if (CutinManager.Instance is not { Object.IsActive: true } cutins || CutinManager.DisableCutinManager
            || IsDisabled) return;
        Hold(true);
        Play(signal, character, cutins);
    }

    /// <summary>
    /// Runs with the battle already held, so an implementation must hand Restart to the cut-in it
    /// starts.
    /// </summary>
    protected abstract void Play(TSignal signal, CharacterUnitController character, CutinManager cutins);

    private static void Hold(bool isHeld)
    {
        BattleManager.Instance?.TimeControl(isHeld);
        EventDispatcher.I.RaiseEvent(new BattleSetTouchEnable { IsEnable = !isHeld });
    }
}

public sealed class SpecialCutinSignal : FrameSignal<SpecialCutinReceiver>
{
    [Field] public bool IsSwitch { get; set; }
}

public sealed class SpecialCutinReceiver : CutinReceiver<SpecialCutinSignal>
{
    protected override bool IsDisabled => CutinManager.DisableSpecialAttack;

    protected override void Play(SpecialCutinSignal signal, CharacterUnitController character, CutinManager cutins) =>
        cutins.PlaySpecialCutin(character.AttributeType, character.CharacterId, signal.IsSwitch, character.Direction,
            Restart, null);
}

/// <summary>Shows those who gave their part to the element attack, and its spirit.</summary>
public sealed class MagicSpecialCutinSignal : FrameSignal<MagicSpecialCutinReceiver>
{
    /// <summary>The elements whose spirit is shown; left out, all.</summary>
    [Field] public AttributeType[]? AttributeTypeElements { get; set; }
}

public sealed class MagicSpecialCutinReceiver : CutinReceiver<MagicSpecialCutinSignal>
{
    /// <summary>
    /// Play relies on the second half, as it uses the battle manager without a null check.
    /// </summary>
    protected override bool IsDisabled => CutinManager.DisableMagicSpecial || BattleManager.Instance is null;

    protected override void Play(MagicSpecialCutinSignal signal, CharacterUnitController character, CutinManager cutins)
    {
        var (battle, element) = (BattleManager.Instance!, character.MagicSpecialAttribute);
        var (attack, player) = (battle.ElementAttack, battle.CurrentPlayer ?? character);
        // With no contributors the lists become Water and the current player's id, so neither is
        // empty. The element gives way to None only if AttributeTypeElements is set and lacks it;
        // for a null list the test is null == false, which doesn't hold.
        cutins.PlayMagicSpecialCutin(
            [.. attack.MagicSpecialCutinChracterAttributeTypes.DefaultIfEmpty(AttributeType.Water)],
            [.. attack.MagicSpecialCutinChracterIds.DefaultIfEmpty(player.CharacterId)],
            signal.AttributeTypeElements?.Contains(element) == false ? AttributeType.None : element, Restart, null);
    }
}
