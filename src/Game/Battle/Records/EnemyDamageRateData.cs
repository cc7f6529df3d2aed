namespace Tarnel.Battle;

/// <summary>How hard each kind of attack hits an enemy, in ten-thousandths.</summary>
public sealed class EnemyDamageRateData
{
    public long Id;
    public int PhysicalDamageRate, MagicDamageRate, AxeDamageRate, BoomerangDamageRate, BowDamageRate;
    public int FlailDamageRate, GloveDamageRate, KnifeDamageRate, LanceDamageRate, StaffDamageRate, SwordDamageRate;
    public int WhipDamageRate, EarthDamageRate, WindDamageRate, WaterDamageRate, FireDamageRate, DarkDamageRate;
    public int LightDamageRate, MoonDamageRate, WoodDamageRate;
    public int PhysicalDamageReduceRate, MagicDamageReduceRate, AxeDamageReduceRate, BoomerangDamageReduceRate;
    public int BowDamageReduceRate, FlailDamageReduceRate, GloveDamageReduceRate, KnifeDamageReduceRate;
    public int LanceDamageReduceRate, StaffDamageReduceRate, SwordDamageReduceRate, WhipDamageReduceRate;
    public int EarthDamageReduceRate, WindDamageReduceRate, WaterDamageReduceRate, FireDamageReduceRate;
    public int DarkDamageReduceRate, LightDamageReduceRate, MoonDamageReduceRate, WoodDamageReduceRate;

    public static EnemyDamageRateData Of(MasterEnemyDamageRate row) => new()
    {
        PhysicalDamageRate = row.PhysicalDamageRate, PhysicalDamageReduceRate = row.PhysicalDamageReduceRate,
        MagicDamageRate = row.MagicDamageRate, MagicDamageReduceRate = row.MagicDamageReduceRate,
        AxeDamageRate = row.AxeDamageRate, AxeDamageReduceRate = row.AxeDamageReduceRate,
        BoomerangDamageRate = row.BoomerangDamageRate, BoomerangDamageReduceRate = row.BoomerangDamageReduceRate,
        BowDamageRate = row.BowDamageRate, BowDamageReduceRate = row.BowDamageReduceRate,
        FlailDamageRate = row.FlailDamageRate, FlailDamageReduceRate = row.FlailDamageReduceRate,
        GloveDamageRate = row.GloveDamageRate, GloveDamageReduceRate = row.GloveDamageReduceRate,
        KnifeDamageRate = row.KnifeDamageRate, KnifeDamageReduceRate = row.KnifeDamageReduceRate,
        LanceDamageRate = row.LanceDamageRate, LanceDamageReduceRate = row.LanceDamageReduceRate,
        StaffDamageRate = row.StaffDamageRate, StaffDamageReduceRate = row.StaffDamageReduceRate,
        SwordDamageRate = row.SwordDamageRate, SwordDamageReduceRate = row.SwordDamageReduceRate,
        WhipDamageRate = row.WhipDamageRate, WhipDamageReduceRate = row.WhipDamageReduceRate,
        EarthDamageRate = row.EarthDamageRate, EarthDamageReduceRate = row.EarthDamageReduceRate,
        WindDamageRate = row.WindDamageRate, WindDamageReduceRate = row.WindDamageReduceRate,
        WaterDamageRate = row.WaterDamageRate, WaterDamageReduceRate = row.WaterDamageReduceRate,
        FireDamageRate = row.FireDamageRate, FireDamageReduceRate = row.FireDamageReduceRate,
        DarkDamageRate = row.DarkDamageRate, DarkDamageReduceRate = row.DarkDamageReduceRate,
        LightDamageRate = row.LightDamageRate, LightDamageReduceRate = row.LightDamageReduceRate,
        MoonDamageRate = row.MoonDamageRate, MoonDamageReduceRate = row.MoonDamageReduceRate,
        WoodDamageRate = row.WoodDamageRate, WoodDamageReduceRate = row.WoodDamageReduceRate,
    };

    public EnemyDamageRateData Clone() => (EnemyDamageRateData)MemberwiseClone();
}
