namespace Tarnel.Master;

/// <summary>How many things of one kind a player may own: a default, and a step for each extension.</summary>
public sealed class Possession
{
    private readonly string _kind;

    private Possession(string kind) => _kind = kind;

    public static Possession Characters { get; } = new("CHARACTER");
    public static Possession MemoryGems { get; } = new("MEMORY_GEM");
    public static Possession Equipment { get; } = new("EQUIPMENT");

    public int Step(Masters masters) => Define(masters, "EXTEND_POSSESSION_COUNT");
    public int GemsPerStep(Masters masters) => Define(masters, "EXTEND_POSSESSION_REQUIRED_GEM");
    public int Ceiling(Masters masters) => Define(masters, "MAX_POSSESSION_COUNT");

    public int Limit(Masters masters, int extensions) =>
        Define(masters, "MAX_POSSESSION_COUNT_DEFAULT") + Step(masters) * extensions;

    private int Define(Masters masters, string name) => (int)masters.Define($"{_kind}_{name}");
}
