/*
 * Joins an abyss's master row with its release: the limits come straight from the row, while
 * IsActive asks the release at every call and so can change during the model's life.
 */
namespace Tarnel.Models;

public sealed class ModelAbyss(MasterAbyss master, ModelRelease release)
{
    public long MasterAbyssId => master.MasterAbyssId;
    public long MasterQuestEpisodeId => master.MasterQuestEpisodeId;
    public int TopFloorNumber => master.TopFloorNumber;
    public int TopSectionNumber => master.TopSectionNumber;
    public int MaxChallengeCount => master.MaxChallengeCount;
    public int MaxRecoveryChallengeCount => master.MaxRecoveryChallengeCount;
    public int DefaultCharacterUseCount => master.DefaultCharacterUseCount;
    public bool IsActive => release.IsActive();
}
