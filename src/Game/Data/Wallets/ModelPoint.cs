namespace Tarnel.Models;

/// <summary>A wallet: what the player has of one currency.</summary>
public sealed record ModelPoint(MasterPoint Master, int CurrentQuantity)
{
    public long MasterPointId => Master.MasterPointId;
    public PointCategory PointCategory => Master.PointCategory;
    public string Name => Master.Name;
    public string? IconPath => Master.Icon;

    /// <summary>What it held before the update that made it; 0 after a load, and for gems.</summary>
    public int BeforeQuantity { get; init; }

    /// <summary>The gems that were paid for.</summary>
    public int ChargeAmount { get; init; }

    public int FreeAmount { get; init; }

    public override string ToString() => $"{Name} x{CurrentQuantity}";
}
