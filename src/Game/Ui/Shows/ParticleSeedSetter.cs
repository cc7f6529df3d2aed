using Tarnel.Engine.Effects;

namespace Pelk.Animation;

/// <summary>Lets the particles of its object fly in one of some chosen ways, another each time that it is shown.</summary>
public sealed class ParticleSeedSetter : Component
{
    [Field] private readonly int[] _seedList = [];

    public void SetRandomSeed() => SetRandomSeed(-1);

    /// <param name="index">Of the seed; -1 for any.</param>
    public void SetRandomSeed(int index) =>
        Object.Get<Particles>()!.Play(_seedList[index < 0 ? World.Current.Chance.Next(_seedList.Length) : index]);

    protected override void OnEnable() => SetRandomSeed();
}
