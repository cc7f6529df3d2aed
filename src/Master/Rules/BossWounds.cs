namespace Tarnel.Master;

/// <summary>The boss of an abyss keeps its wounds, less what it heals between two tries.</summary>
public static class BossWounds
{
    public static int BossHpLeft(this MasterQuestChapter chapter, int full, long damage) =>
        (int)Math.Clamp((long)full + Ratios.Share(full, chapter.BossRestoreRatio) - damage, 0, full);
}
