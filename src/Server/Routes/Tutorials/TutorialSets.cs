namespace Tarnel.Server.Routes;

/// <summary>Marks tutorials read and gives each one's reward once. Clients send the read ones along.</summary>
sealed class TutorialSets : Route<Request.Tutorial.Sets, Response.Tutorial.Sets>
{
    private const long First = 14001000001, Last = 14001000999;

    protected override Response.Tutorial.Sets Answer(Request.Tutorial.Sets request, Call call)
    {
        var read = call.Player.tutorials.Select(t => t.masterTutorialId).ToHashSet();
        foreach (var tutorial in request.tutorials ?? [])
        {
            if (tutorial.masterTutorialId is < First or > Last)
                throw new Refused(ErrorCode.InvalidInputData, "There is no such tutorial");
            if (!read.Add(tutorial.masterTutorialId)) continue;
            call.Player.tutorials.Add(tutorial);
            var rows = call.Master.Tutorial.MasterTutorialIdIndexer;
            if (rows.TryGetValue(tutorial.masterTutorialId, out var row))
                call.Rewards.GiveGroup(row.MasterRewardGroupId);
        }
        return new() { updatedTutorials = request.tutorials, reward = call.Rewards.Changed };
    }
}
