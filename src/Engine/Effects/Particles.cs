using Tarnel.Engine.Figures;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Effects;

/// <summary>How a particle lies in space.</summary>
public enum Facing
{
    Camera,
    /// <summary>Its height lies along the way that it flies, as sparks and rain do.</summary>
    Motion,
    /// <summary>Upright in its object's x and y.</summary>
    Own,
    /// <summary>Level in its object's x and z.</summary>
    Ground,
}

/// <summary>
/// Sends out specks that move, change and go. Below an <see cref="Effect"/> it follows that one's triggers and time;
/// elsewhere, as in a stage, it has always been running. Two numbers are the least and the most, chosen by chance.
/// </summary>
public sealed class Particles : Visible, ILateUpdate, ISpeckSource
{
    private const int Most = 1000, Few = 4;

    private readonly List<Particle> _particles = [];
    private bool _isSending;
    private float _age, _due;
    private int _sent;
    private int? _seed;

    [Field] public string On { get; set; } = Effect.PlayTrigger;
    [Field] public string Until { get; set; } = "";
    [Field] public float Delay { get; set; }

    /// <summary>How many come at once.</summary>
    [Field] public int Burst { get; set; }

    /// <summary>How many come each second, and for how long; with 0 seconds, until it is told to end.</summary>
    [Field] public float Rate { get; set; }
    [Field] public float Duration { get; set; }

    /// <summary>The box in which they appear, and the radius of a level ring on which they do.</summary>
    [Field] public Vector3 Area { get; set; }
    [Field] public float Radius { get; set; }

    [Field] public Vector2 Life { get; set; } = Vector2.One;
    [Field] public Vector2 Speed { get; set; }
    [Field] public Vector3 Direction { get; set; } = Vector3.UnitY;

    /// <summary>Degrees by which they leave the direction at most; 180 is all around.</summary>
    [Field] public float Spread { get; set; }

    /// <summary>What is added to their speed each second, and what part of it they lose.</summary>
    [Field] public Vector3 Gravity { get; set; }
    [Field] public float Drag { get; set; }

    /// <summary>Metres by which they stray from their way.</summary>
    [Field] public float Wander { get; set; }

    /// <summary>Degrees a second by which they circle its y.</summary>
    [Field] public float Swirl { get; set; }

    /// <summary>Where they all arrive at the end of their lives, such as a bind point.</summary>
    [Field] public Transform? Towards { get; set; }

    /// <summary>Whether they move with the object once they are out.</summary>
    [Field] public bool Follows { get; set; }

    [Field] public SpeckShape Shape { get; set; }
    [Field] public Facing Facing { get; set; }

    /// <summary>
    /// Their width, what that is multiplied by in the course of their lives, and their height by their width.
    /// </summary>
    [Field] public Vector2 Size { get; set; } = new(0.2f);
    [Field] public float[] Grow { get; set; } = [1];
    [Field] public float Tall { get; set; } = 1;

    /// <summary>Degrees at their start, and degrees a second.</summary>
    [Field] public Vector2 Angle { get; set; }
    [Field] public Vector2 Spin { get; set; }

    /// <summary>In the course of their lives.</summary>
    [Field] public Color[] Color { get; set; } = [Engine.Color.White, Engine.Color.White.WithAlpha(0)];

    /// <summary>How much they hide of what is behind them: 0 for light, 1 for smoke and leaves.</summary>
    [Field] public float Cover { get; set; }

    /// <summary>Metres by which they are drawn nearer to the camera, so that a body doesn't swallow them.</summary>
    [Field] public float Lift { get; set; }

    public int Count => _particles.Count;
    public bool IsAlive => _isSending || _particles.Count > 0;

    bool ISpeckSource.HasSpecks => _particles.Count > 0;

    /// <summary>Starts anew; the same seed brings the same particles.</summary>
    public void Play(int seed)
    {
        (_seed, _sent) = (seed, 0);
        Restart();
    }

    internal void Begin() => (_isSending, _age, _due) = (true, -Delay, Thin(Burst));
    internal void End() => _isSending = false;

    internal void Clear()
    {
        End();
        _particles.Clear();
    }

    internal void Advance(float seconds)
    {
        var (pull, kept) = (Gravity * seconds, MathF.Exp(-Drag * seconds));
        for (var i = _particles.Count - 1; i >= 0; i--)
        {
            var particle = _particles[i];
            particle.Age += seconds;
            particle.Velocity = (particle.Velocity + pull) * kept;
            particle.Place += particle.Velocity * seconds;
            if (particle.Age < particle.Life) _particles[i] = particle;
            else _particles.RemoveAt(i);
        }
        if (_isSending) Send(seconds);
    }

    void ILateUpdate.LateUpdate()
    {
        if (Effect is null) Advance(Object.Clock.Delta);
    }

    void ISpeckSource.AddSpecks(SpeckPainter painter)
    {
        var (now, shown) = (Transform.WorldMatrix, Shown);
        foreach (var particle in _particles)
        {
            var (space, share) = (Follows ? now : particle.Space, particle.Age / particle.Life);
            var (right, up) = AxesOf(particle, space, painter);
            var half = particle.Size / 2 * GrowthAt(share) * space.Y.Length();
            var place = Vector3.Transform(PlaceOf(particle), space);
            if (Towards is not null) place = Vector3.Lerp(place, Towards.Position, share * share);
            painter.Add(Shape, painter.Nearer(place, Lift), right * half,
                up * half * Tall, Paint.Mix(Color, share) * shown, Cover);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Effect is null) Restart();
    }

    private void Restart()
    {
        Clear();
        Begin();
        for (var warmed = 0f; Rate > 0 && Duration == 0 && warmed < Life.Y; warmed += 0.1f) Advance(0.1f);
    }

    private void Send(float seconds)
    {
        _age += seconds;
        if (_age < 0) return;
        for (_due += Thin(Rate) * seconds; _due >= 1; _due--)
        {
            if (_particles.Count < Most) _particles.Add(CreateParticle(_sent++));
        }
        if (Rate <= 0 || (Duration > 0 && _age >= Duration)) End();
    }

    private float Thin(float number) =>
        MathF.Min(number, MathF.Max(Few, number * World.Cameras.Quality.ParticleShare));

    private Particle CreateParticle(int number)
    {
        float Chance(int what) => Noise.Of(number, what, _seed ?? (int)Id);
        float Between(Vector2 range, int what) => float.Lerp(range.X, range.Y, Chance(what));
        var (x, z) = MathF.SinCos(MathF.Tau * Chance(0));
        var ahead = float.Lerp(1, MathF.Cos(float.DegreesToRadians(Spread)), Chance(1));
        var aside = MathF.Sqrt(1 - ahead * ahead);
        var way = Vector3.Transform(new Vector3(x * aside, -z * aside, ahead), Direction.ToRotation());
        return new Particle
        {
            Space = Transform.WorldMatrix,
            Place = (new Vector3(Chance(2), Chance(3), Chance(4)) - new Vector3(0.5f)) * Area
                + new Vector3(x, 0, z) * Radius,
            Velocity = way * Between(Speed, 5),
            Life = MathF.Max(Between(Life, 6), World.FrameTime),
            Size = Between(Size, 7),
            Angle = Between(Angle, 8),
            Spin = Between(Spin, 9),
            Seed = Chance(10) * 500,
        };
    }

    private Vector3 PlaceOf(in Particle particle)
    {
        var place = particle.Place;
        if (Wander > 0)
        {
            var (time, seed) = (particle.Age * 0.7f, particle.Seed);
            var stray = new Vector3(Noise.At(time, seed), Noise.At(time, seed + 7), Noise.At(time, seed + 14));
            place += (stray * 2 - Vector3.One) * Wander * MathF.Min(1, particle.Age * 2);
        }
        return Swirl == 0 ? place : Vector3.Transform(place, Angles.ToRotation(Vector3.UnitY * Swirl * particle.Age));
    }

    private (Vector3 Right, Vector3 Up) AxesOf(in Particle particle, in Matrix4x4 space, SpeckPainter painter)
    {
        if (Facing == Facing.Motion)
        {
            var across = Vector3.Cross(Vector3.TransformNormal(particle.Velocity, space), painter.Ahead).Normalized();
            if (across != Vector3.Zero) return (across, Vector3.Cross(painter.Ahead, across));
        }
        var (right, up) = Facing is Facing.Own or Facing.Ground
            ? (space.X.AsVector3().Normalized(), (Facing == Facing.Own ? space.Y : space.Z).AsVector3().Normalized())
            : (painter.Right, painter.Up);
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(particle.Angle + particle.Spin * particle.Age));
        return (right * cosine + up * sine, up * cosine - right * sine);
    }

    private float GrowthAt(float share)
    {
        var place = share * (Grow.Length - 1);
        return Grow.Length == 0
            ? 1
            : float.Lerp(Grow[(int)place], Grow[Math.Min((int)place + 1, Grow.Length - 1)], place % 1);
    }

    private struct Particle
    {
        /// <summary>Where its object was when it came out; place and velocity count in that space.</summary>
        public Matrix4x4 Space;
        public Vector3 Place, Velocity;
        public float Age, Life, Size, Angle, Spin, Seed;
    }
}
