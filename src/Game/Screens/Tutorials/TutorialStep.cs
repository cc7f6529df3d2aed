namespace Tarnel;

/// <summary>What ends a step of a tutorial.</summary>
public enum TutorialStepKind
{
    /// <summary>A click anywhere, or the key for going on.</summary>
    Read,

    /// <summary>As what is read, but whoever goes to the control and clicks presses it at once.</summary>
    Offer,

    /// <summary>A click on the control.</summary>
    Tap,

    /// <summary>A click on the control that leads away from it; one that its screen drops doesn't count.</summary>
    Leave,

    /// <summary>An event of the broker. Meanwhile the player may do anything.</summary>
    Hint,
}

/// <param name="Path">A view's name and names below it, as drives write them; empty for none.</param>
/// <param name="Label">The message.</param>
/// <param name="Key">The event that ends a hint.</param>
public sealed record TutorialStep(TutorialStepKind Kind, string Path, string Label, string Key = "");
