namespace Tarnel.Battle;

/// <summary>
/// How hard it is to knock an enemy over, to break it, or to bring it down by its weak point. One whose AI is
/// <see cref="AIAsset.SteadierByFall"/> learns from each time that it has lain.
/// </summary>
public sealed class Steadiness(EnemyUnitController enemy)
{
    private int _falls;
    private bool _lay;

    /// <summary>How many times as much it takes as the first time.</summary>
    public float Factor => 1 + _falls * Learning;

    /// <summary>What such an enemy takes where it lies doesn't bring it down again as soon as it stands.</summary>
    public bool IgnoresWeakPoint => Learning > 0 && IsLying;

    private float Learning => enemy.AIController?.SteadierByFall ?? 0;
    private bool IsLying => enemy.UnitState == UnitState.Down || enemy.BreakParam.DownTime > 0;

    public void Update()
    {
        var hasFallen = IsLying && !_lay;
        _lay = IsLying;
        if (!hasFallen || Learning <= 0) return;
        _falls++;
        // This also forgets what had shaken it before.
        enemy.Parameters.Origin.DurabilityData.Down = enemy.Parameters.Current.DurabilityData.Down =
            (int)(enemy.EnemyData!.UnitData.DurabilityData.Down * Factor);
    }

    public void Clear() => (_falls, _lay) = (0, false);
}
