namespace Tarnel.Engine;

// What a component opts in to. Each hook runs only while the component is enabled and its object active.

/// <summary>Called once a frame, after pointer and key events.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Called once a frame when clips and timelines have written their values.</summary>
public interface IAfterAnimation
{
    void AfterAnimation();
}

/// <summary>Called once a frame after everything has moved, before layout and drawing.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>
/// Called when the object's place or size is out of date; not again until its world matrix has been read. Only note it
/// here: this runs in the middle of the change.
/// </summary>
public interface IMoved
{
    void OnMoved();
}

/// <summary>
/// Called when the object's rectangle, seen from its pivot, has changed; a mere change of place is none. Only note it
/// here: this runs in the middle of the change.
/// </summary>
public interface IResized
{
    void OnResized();
}

/// <summary>
/// Called when an object at any depth below this one has moved to another parent or place among its siblings. Only note
/// it here: this runs in the middle of the change.
/// </summary>
public interface IBelowChanged
{
    void OnBelowChanged();
}

/// <summary>Runs components of a type earlier (below 0) or later (above 0) than others in each phase.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>A field or property that documents can set and copies of an object keep.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class FieldAttribute : Attribute
{
    /// <summary>
    /// Whether the part that is found for it by name is its alone: no other such field gets the same.
    /// </summary>
    public bool Owns { get; set; }
}

/// <summary>
/// A component whose document must give it a part for each of its fields that can't be null. An object of the field's
/// name is enough: it gets the component that the field asks for.
/// </summary>
public interface INeedsParts;
