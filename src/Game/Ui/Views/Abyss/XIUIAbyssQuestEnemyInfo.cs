namespace VkoUI;

/// <summary>Who waits on the floor in focus, and how far the player has come against him.</summary>
public sealed partial class XIUIAbyssQuestEnemyInfo : XIUICustomBase
{
    public enum EnemyInfoDisplayType { NONE, STAGE_NUMBER, BOSS_GAUGE }

    [Part] public readonly XIUIFloorEnemy enemy;
    [Part<EnemyInfoDisplayType>] public readonly XIUIFrame infoContainer;
    [Part<int[]>] public readonly XIUIText stageNumber;
    [Part] public readonly XIUIAbyssQuestBossGauge bossGauge;
}

public sealed partial class XIUIAbyssQuestBossGauge : XIUICustomBase
{
    [Field] private readonly XIUIFrame _bars;
    [Field] private readonly XIUIText _percent;

    public override void OnSet()
    {
        _bars.Set(entity.hp > 0.5f ? 0 : entity.hp > 0.25f ? 1 : 2);
        _bars.activeFrame!.Get<Image>()!.Fill = entity.hp;
        // A boss that stands never reads 0, nor a wounded one 100.
        _percent.Set(Math.Max(1, (int)(entity.hp * 100)));
    }

    public partial class Entity
    {
        /// <summary>The share that is left.</summary>
        public float hp = 1;
    }
}
