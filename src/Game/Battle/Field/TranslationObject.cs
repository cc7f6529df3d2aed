namespace Tarnel;

/// <summary>Drifts along one axis, as a cloud does, and stands still with its clock.</summary>
public sealed class TranslationObject : Component, IUpdate
{
    public enum Axis { X = 1, Y = 2, Z = 4 }

    [Field] private readonly float _speedCoefficient = 1;

    /// <summary>Whether it goes on from the start when it has passed the end.</summary>
    [Field] public bool Loop { get; set; }

    /// <summary>Units a frame, at the usual pace of its clock.</summary>
    [Field] public float speed { get; set; }

    [Field] public Axis axis { get; private set; } = Axis.X;
    [Field] public float start { get; set; }
    [Field] public float end { get; set; }
    [Field] public bool Paused { get; set; }

    public void Update()
    {
        if (Paused) return;
        var (place, index) = (Transform.LocalPosition, (int)axis / 2);
        place[index] += speed * _speedCoefficient * Object.Clock.Rate;
        if (Loop && (place[index] - end) * speed > 0) place[index] += start - end;
        Transform.LocalPosition = place;
    }
}
