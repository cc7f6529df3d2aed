namespace Tarnel.Server.Routes;

/// <summary>
/// Marks tutorials read and gives each one's reward once. Clients send the read ones along, and unknown ones are passed
/// over.
/// </summary>
sealed class TutorialSets : Route<Request.Tutorial.Sets, Response.Tutorial.Sets>
{
    private const long First = 14001000001, Last = 14001000999;

    protected override Response.Tutorial.Sets Answer(Request.Tutorial.Sets request, Call call)
    {
        var read = call.Player.tutorials.Select(t => t.masterTutorialId).ToHashSet();
        var known = Array.FindAll(request.tutorials ?? [], row => row?.masterTutorialId is >= First and <= Last);
        foreach (var tutorial in known)
        {
            if (!read.Add(tutorial.masterTutorialId)) continue;
            call.Player.tutorials.Add(tutorial);
            var rows = call.Master.Tutorial.MasterTutorialIdIndexer;
            if (rows.TryGetValue(tutorial.masterTutorialId, out var row))
                call.Rewards.GiveGroup(row.MasterRewardGroupId);
        }
        return new() { updatedTutorials = known, reward = call.Rewards.Changed };
    }
}
