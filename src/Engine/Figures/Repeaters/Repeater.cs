namespace Tarnel.Engine.Figures;

/// <summary>Puts what is below it at many places of its model, each a little different if asked.</summary>
public abstract class Repeater : Component
{
    private List<RepeatedCopy>? _copies;

    /// <summary>Another seed gives other chances.</summary>
    [Field] public int Seed { get; set; }

    /// <summary>By what part of their size copies are larger or smaller.</summary>
    [Field] public float Vary { get; set; }

    /// <summary>By what part copies are lighter or darker.</summary>
    [Field] public float Shade { get; set; }

    /// <summary>By how many degrees about x, y and z copies are turned at most, either way.</summary>
    [Field] public Vector3 Spin { get; set; }

    /// <summary>How far copies are out of place at most.</summary>
    [Field] public Vector3 Jitter { get; set; }

    /// <summary>Each place gets one of the children, by chance, instead of all.</summary>
    [Field] public bool Pick { get; set; }

    /// <summary>The ground on whose hills the copies stand.</summary>
    [Field] public Terrain? On { get; set; }

    internal List<RepeatedCopy> Copies => _copies ??= [.. CreateCopies()];

    protected abstract IEnumerable<Matrix4x4> Places(Random chance);

    protected static float Spread(Random chance) => chance.NextSingle() * 2 - 1;

    protected static Matrix4x4 Turned(Vector3 degrees) => Matrix4x4.CreateFromQuaternion(Angles.ToRotation(degrees));

    private IEnumerable<RepeatedCopy> CreateCopies()
    {
        var (chance, children) = (new Random(Seed), Object.Children);
        Vector3 Spread3() => new(Spread(chance), Spread(chance), Spread(chance));
        foreach (var place in children.Count == 0 ? [] : Places(chance))
        {
            var matrix = Matrix4x4.CreateScale(1 + Vary * Spread(chance)) * Turned(Spin * Spread3()) * place;
            matrix.Translation = OnGround(matrix.Translation + Jitter * Spread3());
            var brightness = 1 + Shade * Spread(chance);
            foreach (var child in Pick ? [children[chance.Next(children.Count)]] : children)
            {
                yield return new RepeatedCopy(child, matrix, brightness);
            }
        }
    }

    private Vector3 OnGround(Vector3 place)
    {
        if (On is null) return place;
        var there = On.Transform.ToLocal(Transform.ToWorld(place));
        return Transform.ToLocal(On.Transform.ToWorld(there with { Y = On.HeightAt(there.X, there.Z) + place.Y }));
    }
}

internal readonly record struct RepeatedCopy(SceneObject Of, Matrix4x4 Matrix, float Brightness);
