using Edit = Tarnel.ApiSchema.Payload.Request.Debug.User.Sets;
using Done = Tarnel.ApiSchema.Payload.Response.Debug.User.Sets;

namespace Tarnel.Server.Routes;

/// <summary>Adds or replaces rows by their keys, at no cost and beyond the limits of possession.</summary>
sealed class DebugUserSets : Route<Edit, Done>
{
    protected override Done Answer(Edit edit, Call call)
    {
        var (player, master) = (call.Player, call.Master);
        Put(player.weapons, edit.weapon, row => row.masterWeaponId, master.Weapon.Find);
        Put(player.costumes, edit.costume, row => row.masterCostumeId, master.Costume.Find);
        Put(player.titles, edit.title, row => row.masterUserTitleId, master.Title.Find);
        Put(player.stamps, edit.stamp, row => row.masterMultiStampGroupId, master.MultiStampGroup.Find);
        Put(player.linkLevels, edit.linkLevel, row => row.masterIdentityId, master.Identity.Find);
        Put(player.questChapters, edit.questChapter, row => row.masterQuestChapterId, master.QuestChapter.Find);
        Put(player.weaponLevels, edit.weaponLevel, row => row.weaponType,
            type => Enum.IsDefined((WeaponType)type) ? type : null);
        if (edit.tutorial is { } read) player.tutorials = [.. read.Select(Given).Distinct()];
        PutAmounts(edit, call);
        PutOwned(edit, call);
        if (edit.userStatus is [var status, ..]) PutStatus(Given(status), call);
        foreach (var row in (edit.inviteSenderReward ?? []).Select(Given))
        {
            Require(master.InviteCondition.Find(row.masterInviteConditionId) is not null
                && row.rewardIssueCount is >= 0 and <= int.MaxValue);
            player.social.invitesRewarded[row.masterInviteConditionId] = (int)row.rewardIssueCount;
        }
        call.Strength.WriteToParties();
        return new();
    }

    private static void PutAmounts(Edit edit, Call call)
    {
        var points = edit.point?.Where(row =>
            call.Master.Point.Find(Given(row).masterPointId)?.PointCategory != PointCategory.Gem).ToArray();
        Put(call.Player.points, points, row => row.masterPointId, call.Master.Point.Find);
        Put(call.Player.items, edit.item, row => row.masterItemId,
            id => call.Master.FindItem(id) is { } item and not MasterPoint ? item : null);
        Require(points?.All(row => row.quantity >= 0) != false && edit.item?.All(row => row.quantity >= 0) != false);
        foreach (var item in edit.item ?? [])
            item.quantity = Math.Min(item.quantity, call.Master.FindItem(item.masterItemId)!.MaxLimit);
    }

    private static void PutOwned(Edit edit, Call call)
    {
        var (player, master) = (call.Player, call.Master);
        foreach (var row in (edit.character ?? []).Select(Given))
        {
            Require(master.Character.Find(row.masterCharacterId) is not null && row is { level: > 0, exp: >= 0 });
            row.registeredAt = Place(player.characters, row, one => one.characterId)?.registeredAt ?? call.Now;
            row.characterId ??= player.NewId();
            (row.equipmentIds, row.statusItems) = (row.equipmentIds ?? [], row.statusItems ?? []);
            row.masterAumraBoardPanelIds ??= [];
            row.masterCharacterStrategyIds ??= [];
            player.everOwned.Add(row.masterCharacterId);
        }
        foreach (var row in (edit.memoryGem ?? []).Select(Given))
        {
            Require(master.MemoryGem.Find(row.masterMemoryGemId) is not null && row is { level: > 0, exp: >= 0 });
            row.registeredAt = Place(player.memoryGems, row, one => one.memoryGemId)?.registeredAt ?? (int)call.Now;
            row.memoryGemId ??= player.NewId();
            player.everOwned.Add(row.masterMemoryGemId);
        }
        foreach (var row in (edit.equipment ?? []).Select(Given))
        {
            Require(master.Equipment.Find(row.masterEquipmentId) is not null && row is { level: > 0, exp: >= 0 });
            row.registeredAt = Place(player.equipments, row, one => one.equipmentId)?.registeredAt ?? call.Now;
            row.equipmentId ??= player.NewId();
            row.subOptions ??= [];
        }
    }

    private static void PutStatus(UserStatus wanted, Call call)
    {
        var held = call.Player.status;
        Require(wanted is { extendCharacterCount: >= 0, extendMemoryGemCount: >= 0, extendEquipmentCount: >= 0 }
            && wanted.userRank is { exp: >= 0 } rank
            && call.Master.UserLevel.DataList.Any(row => row.Level == rank.level));
        held.userRank = wanted.userRank;
        (held.extendCharacterCount, held.extendMemoryGemCount, held.extendEquipmentCount) =
            (wanted.extendCharacterCount, wanted.extendMemoryGemCount, wanted.extendEquipmentCount);
        PutStamina(held.stamina!, wanted.stamina);
        PutStamina(held.eventStamina!, wanted.eventStamina);

        void PutStamina(Stamina gauge, Stamina? given)
        {
            if (given is null) return;
            Require(given is { quantity: >= 0, maxQuantity: > 0 });
            (gauge.quantity, gauge.maxQuantity, gauge.lastUpdatedTime) = (given.quantity, given.maxQuantity, call.Now);
        }
    }

    /// <returns>The row that it replaces; none for a row without an id, which is new.</returns>
    private static T? Place<T>(List<T> held, T row, Func<T, string?> idOf) where T : class
    {
        if (idOf(row) is not { } id)
        {
            held.Add(row);
            return null;
        }
        var index = held.FindIndex(one => idOf(one) == id);
        Require(index >= 0);
        (var before, held[index]) = (held[index], row);
        return before;
    }

    private static void Put<T>(List<T> held, T[]? rows, Func<T, long> keyOf, Func<long, object?> find) where T : class
    {
        foreach (var row in (rows ?? []).Select(Given))
        {
            Require(find(keyOf(row)) is not null);
            var index = held.FindIndex(one => keyOf(one) == keyOf(row));
            if (index < 0) held.Add(row);
            else held[index] = row;
        }
    }

    private static T Given<T>(T? row) where T : class =>
        row ?? throw new Refused(ErrorCode.InvalidInputData, "A row is missing");

    private static void Require(bool holds)
    {
        if (!holds) throw new Refused(ErrorCode.InvalidInputData, "A row has an unknown id or an impossible amount");
    }
}
