using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server.Store;

namespace Tarnel.Server.Routes;

sealed class TitleStart : Route<Request.Title.Start, Response.Title.Start>
{
    private const long AboutGems = 2001;

    /// <summary>The first day of 2020. Nobody began before.</summary>
    private const long Opening = 1_577_836_800;

    protected override Response.Title.Start Answer(Request.Title.Start request, Call call)
    {
        if (call.Player.BeginDay(call.Today)) ForgetWhatIsToCome(call);
        // His clock stood still at the first start, and he would never count as a newcomer.
        if (call.Player.status.registeredAt <= Opening) call.Player.status.registeredAt = call.Now;
        PassOnJavelinSkill(call.Player.weaponLevels);
        return new()
        {
            userStatus = Rules.StaminaGauge.Renew(call), ignoreMasters = [.. HeldBack(call), .. SoldOut(call)],
            announcements = [InTheShop(call)],
        };
    }

    /// <summary>
    /// The clock may once have run ahead: what was counted on a later day would else stand until then. What was counted
    /// today still counts, also for who has set the clock back by an hour.
    /// </summary>
    private static void ForgetWhatIsToCome(Call call)
    {
        foreach (var line in call.Player.exchanges) line.countedAt = Mended(line.countedAt);
        foreach (var lottery in call.Player.lotteries) lottery.lastDrawAt = Mended(lottery.lastDrawAt);
        foreach (var ticket in call.Player.questEpisodeTickets)
        {
            ticket.lastConsumedAt = Mended(ticket.lastConsumedAt);
            ticket.lastChargedAt = Mended(ticket.lastChargedAt);
        }

        long Mended(long time) =>
            call.DayOf(time) > call.Today ? call.Now - (long)TimeSpan.FromDays(1).TotalSeconds : time;
    }

    /// <summary>Nobody fights with a javelin: who has learnt it is as good with a lance.</summary>
    private static void PassOnJavelinSkill(List<WeaponLevel> skills)
    {
        if (SkillWith(WeaponType.Javelin) is not { } learnt || SkillWith(WeaponType.Lance) is not { } lance) return;
        if (learnt.exp > lance.exp) (lance.exp, lance.level) = (learnt.exp, learnt.level);

        WeaponLevel? SkillWith(WeaponType type) => skills.Find(skill => skill.weaponType == (int)type);
    }

    /// <summary>A new player meets no login announcement on the first day, then one more each day.</summary>
    private static IEnumerable<IgnoreMaster> HeldBack(Call call) =>
        call.Master.LoginAnnouncement.DataList
            .Where(row => call.Releases.IsOpen(row.ReleaseLabel))
            .OrderByDescending(row => row.Priority)
            .Skip((int)(call.Today - call.DayOf(call.Player.status.registeredAt)))
            .Select(row => new IgnoreMaster
            {
                masterType = MasterType.MasterLoginAnnouncement, masterId = row.MasterLoginAnnouncementId,
            });

    /// <summary>Through a player's first week, the shop opens what there is to know about gems, once.</summary>
    private static ForceDisplayAnnouncement InTheShop(Call call) =>
        new()
        {
            announcementId = AboutGems,
            forceDisplayType = (long)ForceDisplayType.ShopTop,
            forceDisplayTimesType = (long)ForceDisplayTimesType.Once,
            forceDisplayClosedAt = call.Player.status.registeredAt + (long)TimeSpan.FromDays(7).TotalSeconds,
        };

    /// <summary>The offers at home that would lead to an empty shelf of the store.</summary>
    private static IEnumerable<IgnoreMaster> SoldOut(Call call)
    {
        var left = call.Offers.Where(offer => !Catalogue.IsSoldOut(offer, call.Player)).Select(offer => offer.Id);
        var shelves = call.Master.KestlibProduct.DataList.IntersectBy(left, row => row.ProductId)
            .Select(row => row.ProductType).Append(ProductType.None).ToHashSet();
        return call.Master.HomePack.DataList
            .Where(row => row.Transition == HomePackTransition.Shop && !shelves.Contains(row.ShopType))
            .Select(row => new IgnoreMaster { masterType = MasterType.MasterHomePack, masterId = row.MasterHomePackId });
    }
}
