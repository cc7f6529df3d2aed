namespace Tarnel.Repositories;

/// <summary>The rooms of co-op play that were listed last, or the one that the player is in.</summary>
public sealed class QuestMultiRoomRepository : LocalRepository<string, Struct.QuestMultiRoom, UserQuestMultiRoom>
{
    /// <summary>Empty while the player is in none.</summary>
    public string CurrentQuestMultiRoomId { get; set; } = "";

    public UserQuestMultiRoom? GetCurrentRoom() => Models.GetValueOrDefault(CurrentQuestMultiRoomId);

    public override void Reset()
    {
        CurrentQuestMultiRoomId = "";
        base.Reset();
    }

    protected override UserQuestMultiRoom Build(Struct.QuestMultiRoom row) => new(row, Masters);
    protected override string KeyOf(UserQuestMultiRoom model) => model.QuestMultiRoomId;
}
