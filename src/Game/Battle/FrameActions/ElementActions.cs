/*
 * Brings up the spirit of an element beside a character and can cut its loop short. The signals
 * differ in how For picks attribute, animation and position; ElementReceiver plays what it returns
 * and keeps the spirit on the character. ElementLoopStopReceiver reads it from there, so it needs
 * a spirit to have been called before.
 */
namespace Tarnel.Battle;

/// <summary>Calls the spirit of an element to a character's side.</summary>
public interface IElementSignal
{
    const string ActivateMagic = "Battle_ActivateMagic";

    /// <summary>The position is seen from the character; x is ahead.</summary>
    (AttributeType AttributeType, string AnimationName, Vector3 Position) For(CharacterUnitController character);
}

public sealed class ElementSignal : FrameSignal<ElementReceiver>, IElementSignal
{
    [Field] public AttributeType AttributeType { get; set; }
    [Field] public string AnimationName { get; set; } = IElementSignal.ActivateMagic;
    [Field] public Vector3 Position { get; set; }

    public (AttributeType, string, Vector3) For(CharacterUnitController character) =>
        (AttributeType, AnimationName, Position);
}

public sealed class SkillElementSignal : FrameSignal<ElementReceiver>, IElementSignal
{
    [Field] public Vector3 Position { get; set; }

    public (AttributeType, string, Vector3) For(CharacterUnitController character) =>
        (character.SkillAttributeType, IElementSignal.ActivateMagic, Position);
}

public sealed record AttributeTypeElement(AttributeType AttributeType, Vector3 Position = default);

public sealed class MagicSpecialElementSignal : FrameSignal<ElementReceiver>, IElementSignal
{
    [Field] public List<AttributeTypeElement> AttributeTypeElements { get; set; } = [];

    public (AttributeType, string, Vector3) For(CharacterUnitController character)
    {
        // The first entry for the attribute wins. Without one the answer is None with a zero
        // offset, and the receiver still calls PlayAnimation with it.
        var entry = AttributeTypeElements.Find(one => one.AttributeType == character.MagicSpecialAttribute);
        return (entry?.AttributeType ?? AttributeType.None, IElementSignal.ActivateMagic, entry?.Position ?? default);
    }
}

public sealed class ElementReceiver : FrameReceiver<IElementSignal>
{
    protected override void Receive(IElementSignal signal)
    {
        if (Unit is not CharacterUnitController character || ElementManager.Instance is not { } elements) return;
        var (attribute, animation, position) = signal.For(character);
        // Replaces the spirit kept before, so a later loop stop reaches only the newest. The
        // offset is turned by the character's direction before it is added: at (1, 0, 0) the
        // spirit comes one unit ahead, whichever way the character faces.
        character.MagicSpecialElementUnitController = elements.PlayAnimation(
            attribute, animation, character.Position + position.Facing(character.Direction), character,
            character.UnitState == UnitState.UseMagicSpecial ? 1 : 0);
    }
}

/// <summary>The spirit that was called last leaves its loop at once.</summary>
public sealed class ElementLoopStopSignal : FrameSignal<ElementLoopStopReceiver>;

public sealed class ElementLoopStopReceiver : FrameReceiver<ElementLoopStopSignal>
{
    protected override void Receive(ElementLoopStopSignal signal)
    {
        var animator = (Unit as CharacterUnitController)?.MagicSpecialElementUnitController?.TimelineAnimator;
        // Only a loop whose Condition holds is left, by moving the time to its end. Without a
        // spirit, an animation or a loop nothing happens.
        if (animator?.CurrentAnimation?.GetLoopClip(0) is { Condition: true } loop) animator.SetStartTime(loop.End);
    }
}
