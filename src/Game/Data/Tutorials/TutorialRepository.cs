namespace Tarnel.Repositories;

/// <summary>The steps of tutorials that the player has read. Before the load none counts as read.</summary>
public sealed class TutorialRepository(ServerRequest server, RewardUpdater rewards)
    : UserRepository<long, Struct.Tutorial, Struct.Tutorial>
{
    public event Action? OnBeforeUpdate;

    /// <summary>Whether it has been decided in this run if the opening tutorial is played.</summary>
    public bool Prepared { get; set; }

    public bool IsRead(long masterTutorialId) => Models.ContainsKey(masterTutorialId);
    public bool IsRead(MasterTutorialIds masterTutorialId) => IsRead((long)masterTutorialId);
    public bool IsReadAllTutorial() => Enum.GetValues<MasterTutorialIds>().All(IsRead);

    public bool IsReadAllForcedTutorial() =>
        Enum.GetValues<MasterTutorialIds>().Where(id => id <= MasterTutorialIds.DoneTutorial12).All(IsRead);

    /// <summary>The chapter whose clear leads to the step; 0 for none.</summary>
    public long QuestChapterId(long masterTutorialId) =>
        Masters.Tutorial.Find(masterTutorialId)?.MasterQuestChapterId ?? 0;

    public long QuestChapterId(MasterTutorialIds masterTutorialId) => QuestChapterId((long)masterTutorialId);

    /// <summary>Sends nothing for a step that is read.</summary>
    public Task ReadAsync(MasterTutorialIds masterTutorialId) =>
        IsRead(masterTutorialId) ? Task.CompletedTask : ReadAsync((long)masterTutorialId);

    /// <summary>Sends all that is read along with it.</summary>
    public Task ReadAsync(long masterTutorialId) => ReadAsync(Models.Keys.Union([masterTutorialId]).Order());

    /// <summary>Sends just these, in one request.</summary>
    public Task ReadAsync(IEnumerable<long> masterTutorialIds)
    {
        Struct.Tutorial[] rows = [.. masterTutorialIds.Select(id => new Struct.Tutorial { masterTutorialId = id })];
        return rows.Length == 0 ? Task.CompletedTask : ReadAsync(rows);
    }

    public async Task ReadAsync(IReadOnlyList<Struct.Tutorial> rows)
    {
        OnBeforeUpdate?.Invoke();
        var request = new Request.Tutorial.Sets { tutorials = [.. rows] };
        var response = ServerRequest.IsDummy
            ? null
            : await server.PostAsync(request);
        await UpdateModelAsync(rows);
        await rewards.UpdateDataAsync(response?.reward);
    }

    public override void Reset()
    {
        base.Reset();
        Prepared = false;
    }

    public override void Dispose()
    {
        OnBeforeUpdate = null;
        base.Dispose();
    }

    protected override IEnumerable<Struct.Tutorial> Rows(Response.User.Gets payload) => payload.tutorials ?? [];
    protected override Struct.Tutorial Build(Struct.Tutorial row) => row;
    protected override long KeyOf(Struct.Tutorial model) => model.masterTutorialId;
}
