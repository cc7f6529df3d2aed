namespace Tarnel.Server.Routes;

/// <summary>Gives each open campaign's next day, once a game day. Called again on the same day it answers with no
/// records: the client shows every record that it gets.</summary>
sealed class LoginBonusReceive : Route<Request.LoginBonus.Receive, Response.LoginBonus.Receive>
{
    protected override Response.LoginBonus.Receive Answer(Request.LoginBonus.Receive request, Call call)
    {
        var received = new List<LoginBonus>();
        if (!call.Player.BeginDay(call.Today)) return new() { updatedLoginBonuses = [], reward = call.Rewards.Changed };
        foreach (var campaign in call.Master.LoginBonus.DataList)
        {
            var bonus = call.Player.loginBonuses.Find(b => b.masterLoginBonusId == campaign.MasterLoginBonusId);
            if (!call.Releases.IsOpen(campaign.ReleaseLabel) || !IsFor(campaign, bonus, call)) continue;
            if (bonus is null)
            {
                call.Player.loginBonuses.Add(bonus = new() { masterLoginBonusId = campaign.MasterLoginBonusId });
            }
            if (GiveNextDay(campaign, bonus, call)) received.Add(bonus);
        }
        return new() { updatedLoginBonuses = [.. received], reward = call.Rewards.Changed };
    }

    /// <summary>A campaign that has begun goes on to its end.</summary>
    private static bool IsFor(MasterLoginBonus campaign, LoginBonus? begun, Call call)
    {
        if (begun is not null) return true;
        var lastVisit = call.Player.loginBonuses.Select(b => b.lastReceivedAt).DefaultIfEmpty(call.Now).Max();
        return campaign.LoginBonusTargetType switch
        {
            // A guest is greeted at home. What he got here would keep him from coming again as he is there.
            LoginBonusTargetType.StartDash => call.Player.luggage is null
                && call.Today - call.DayOf(call.Player.status.registeredAt) <= campaign.TargetValue,
            LoginBonusTargetType.CameBack => call.Today - call.DayOf(lastVisit) >= campaign.TargetValue,
            _ => true,
        };
    }

    private static bool GiveNextDay(MasterLoginBonus campaign, LoginBonus bonus, Call call)
    {
        var days = call.Master.LoginBonusContent
            .MasterLoginBonusIdIndexer[campaign.MasterLoginBonusId]
            .OrderBy(day => day.Day).ToList();
        if (days.Count == 0 || call.DayOf(bonus.lastReceivedAt) == call.Today) return false;

        var next = days.Find(day => day.Day > bonus.lastReceivedDay);
        if (!next.IsValid || bonus.lastReceivedLap == 0)
        {
            if (campaign.Laps > 0 && bonus.lastReceivedLap >= campaign.Laps) return false;
            bonus.lastReceivedLap++;
            next = days[0];
        }
        bonus.lastReceivedDay = next.Day;
        bonus.lastReceivedAt = call.Now;
        call.Rewards.GiveGroup(next.MasterRewardGroupId);
        return true;
    }
}
