namespace Tarnel;

/// <summary>
/// Sparks of a lantern, at a point or along a line of the screen. With a rate it goes on until it is stopped; without,
/// it is one burst. It runs on real time, for it answers the player, whatever the game does.
/// </summary>
public sealed class SparkEffect : Graphic, IUpdate
{
    private const float Drag = 5;
    private const float FlashTime = 0.42f;
    private const float LightUpTime = 0.12f;

    private readonly List<Spark> _sparks = [];
    private Vector2 _from;
    private Vector2 _to;
    private float _age;
    private float _due;
    private bool _isLit;
    private bool _isFlashing;

    /// <summary>Sparks at the start, and in each second after it.</summary>
    [Field] public int Burst { get; set; }
    [Field] public float Rate { get; set; }

    /// <summary>Of the largest, fastest and longest-lived sparks.</summary>
    [Field] public float SparkSize { get; set; } = 10;
    [Field] public float Speed { get; set; }
    [Field] public float Life { get; set; } = 0.6f;

    /// <summary>How hard the warm air lifts them.</summary>
    [Field] public float Rise { get; set; }

    /// <summary>Radius of the light at the pointer, and of the ring that a burst sends out.</summary>
    [Field] public float Glow { get; set; }
    [Field] public float Ring { get; set; }

    /// <summary>Width of the streak along its line.</summary>
    [Field] public float Streak { get; set; }

    /// <summary>What a spark cools down to.</summary>
    [Field] public Color Ember { get; set; } = Color.White;

    public bool IsPlaying => _isLit || _isFlashing;

    public void Play(Vector2 at) => Play(at, at);

    /// <summary>Takes pixels of the screen. One that goes on is only moved.</summary>
    public void Play(Vector2 from, Vector2 to)
    {
        (_from, _to) = (Object.Rect.FromPicture(from), Object.Rect.FromPicture(to));
        MarkChanged();
        if (_isLit) return;
        (_age, _isLit, _isFlashing) = (0, Rate > 0, Rate == 0);
        for (var i = 0; i < Burst; i++) Emit((i + Between(0, 0.7f)) / Burst);
    }

    public void Stop(bool clear = false)
    {
        _isLit = _isFlashing = false;
        if (clear) _sparks.Clear();
        MarkChanged();
    }

    public void Update()
    {
        if (!IsPlaying && _sparks.Count == 0) return;
        var delta = World.FrameTime;
        _age += delta;
        _isFlashing &= _age < FlashTime;
        for (_due += _isLit ? Rate * delta : 0; _due >= 1; _due--) Emit(Between(0, 1));
        for (var i = 0; i < _sparks.Count; i++)
        {
            var spark = _sparks[i];
            spark.Velocity += (new Vector2(0, Rise) - spark.Velocity * Drag) * delta;
            spark.Place += spark.Velocity * delta;
            spark.Spent += delta / spark.Life;
            _sparks[i] = spark;
        }
        _sparks.RemoveAll(static spark => spark.Spent >= 1);
        MarkChanged();
    }

    public override void Build(MeshBuilder mesh)
    {
        if (IsPlaying) BuildLight(mesh);
        foreach (var spark in _sparks)
        {
            var size = spark.Size * (1 - Ease.CubicIn.At(spark.Spent));
            var color = Color.Lerp(Color, Ember, spark.Spent);
            SparkShapes.AddGlow(mesh, spark.Place, size * 1.5f, Ember.WithAlpha(0.45f));
            SparkShapes.AddStar(
                mesh, spark.Place, size, Color.Lerp(Color.White, color, 0.3f + spark.Spent * 0.7f), color);
        }
    }

    private void BuildLight(MeshBuilder mesh)
    {
        var spent = _isFlashing ? _age / FlashTime : 0;
        var strength = _isFlashing ? 1 - Ease.QuadOut.At(spent) : Math.Min(1, _age / LightUpTime);
        var flicker = 1 + 0.05f * MathF.Sin(_age * 13) + 0.03f * MathF.Sin(_age * 31);
        SparkShapes.AddStreak(
            mesh, _from, _to, Streak * strength, Ember.WithAlpha(0.15f * strength), Color.WithAlpha(strength));
        SparkShapes.AddGlow(mesh, _to, Glow * flicker, Ember.WithAlpha(0.5f * strength));
        SparkShapes.AddGlow(mesh, _to, Glow * flicker / 2, Color.WithAlpha(strength));
        SparkShapes.AddStar(mesh, _to, Glow * flicker * strength / 2, Color.White, Color);
        var ring = Color.Lerp(Color, Ember, spent).WithAlpha(1 - spent);
        if (_isFlashing) SparkShapes.AddRing(mesh, _to, Ring * Ease.CubicOut.At(spent), 1.5f + 4 * strength, ring);
    }

    /// <param name="turn">Its direction, as a share of a whole turn.</param>
    private void Emit(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        _sparks.Add(new Spark
        {
            Place = Vector2.Lerp(_from, _to, MathF.Sqrt(Between(0, 1))),
            Velocity = new Vector2(cos, sin) * Speed * Between(0.5f, 1),
            Size = SparkSize * Between(0.5f, 1),
            Life = Life * Between(0.6f, 1),
        });
    }

    private static float Between(float least, float most) => float.Lerp(least, most, World.Current.Chance.NextSingle());

    private struct Spark
    {
        public Vector2 Place, Velocity;
        public float Size, Life, Spent;
    }
}
