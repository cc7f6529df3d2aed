namespace Tarnel.Server.Routes;

/// <summary>Gives up the quest that was left open. What it has cost is not given back.</summary>
sealed class QuestCancel : Route<Request.Quest.Cancel, Response.Quest.Cancel>
{
    protected override Response.Quest.Cancel Answer(Request.Quest.Cancel request, Call call)
    {
        call.Player.openQuest = call.Player.lostQuest = null;
        return new();
    }
}
