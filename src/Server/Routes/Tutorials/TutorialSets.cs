namespace Tarnel.Server.Routes;

/// <summary>Marks tutorials read.</summary>
sealed class TutorialSets : Route<Request.Tutorial.Sets, Response.Tutorial.Sets>
{
    protected override Response.Tutorial.Sets Answer(Request.Tutorial.Sets request, Call call)
    {
        var read = request.tutorials ?? [];
        var known = call.Player.tutorials.Select(t => t.masterTutorialId).ToHashSet();
        call.Player.tutorials.AddRange(read.Where(t => known.Add(t.masterTutorialId)));
        return new() { updatedTutorials = read };
    }
}
