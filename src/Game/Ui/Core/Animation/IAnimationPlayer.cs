namespace VkoUI;

/// <summary>An effect that plays from a start value to an end value: a counter, a typewriter, a gauge.</summary>
public interface IAnimationPlayer
{
    /// <summary>
    /// By it the effect joins an <see cref="XIUIAnimationKicker"/> above it; an empty one joins none.
    /// </summary>
    string animTag { get; }

    Action? onComplete { get; set; }

    /// <summary>A ratio that a counting text applies to what it shows.</summary>
    double Numerator { get; set; }

    double Denominator { get; set; }

    /// <summary>Jumps to the start value.</summary>
    void First();

    void Play();

    /// <summary>Jumps to the end value.</summary>
    void Last();
}
