namespace Tarnel.Battle;

/// <param name="relay">It was not added here: the player who owns the unit must be told to.</param>
public delegate void EfficacyAdded(EfficacyCategory category, long efficacyId, bool enableEffect, bool enableSound,
    bool enableIcon, bool relay, UnitController? sender);

public delegate void EfficacyUpdated(EfficacyCategory category, EfficacyCommonType type, int value, bool enableEffect,
    bool enableSound, bool enableNumber, UnitController? sender);

/// <summary>Where buffs, ailments and recoveries enter a unit; its three controllers keep and step them.</summary>
public static class UnitEfficacies
{
    extension(UnitController unit)
    {
        public int EfficacyCount => (unit.CommonEfficacyController?.Efficacies().Count ?? 0)
            + (unit.StatusEfficacyController?.Efficacies().Count ?? 0)
            + (unit.AilmentEfficacyController?.Efficacies().Count ?? 0);

        /// <summary>What the frame's hits carry lands on the unit that was hit, whatever target it names.</summary>
        public void UpdateEfficacy()
        {
            for (var i = 0; i < unit.DamageCollection.Count; i++)
            {
                if (unit.DamageCollection[i] is not { EfficacyGroupId: > 0 } damage) continue;
                unit.AddEfficacySelf(BattleMaster.Instance.GetEfficacyGroupData(damage.EfficacyGroupId), UnitHits.SenderOf(damage));
            }
        }

        public void AddEfficacySelf(EfficacyGroupData? group, UnitController? sender)
        {
            if (unit.DisableParametersUpdate) return;
            foreach (var data in EntriesOf(group)) unit.AddEfficacy(data, sender);
        }

        /// <summary>What now lies on the unit: none where it had fallen, or where it resists.</summary>
        public IEfficacy? AddEfficacy(EfficacyGroupCategoryData? data, UnitController? sender) =>
            data is null || unit.IsDead ? null
                : unit.AddCommonEfficacy(data.CommonEfficacyData, sender)
                    ?? unit.AddStatusEfficacy(data.StatusEfficacyData, sender, equipmentEfficacy: false)
                    ?? unit.AddAilmentEfficacy(data.AilmentEfficacyData, sender, checkRate: true);

        public IEfficacy? AddCommonEfficacy(CommonEfficacyData? data, UnitController? sender)
        {
            if (data is null || Create(data, sender) is not { } efficacy) return null;
            if (unit.CommonEfficacyController?.Add(efficacy) != true) return null;
            unit.TellAdded(EfficacyCategory.Common, data.Id, null, sender);
            unit.SendBestSupporterAchievement(sender);
            return efficacy;
        }

        public IEfficacy? AddStatusEfficacy(StatusEfficacyData? data, UnitController? sender, bool equipmentEfficacy)
        {
            if (data is null) return null;
            var efficacy = new StatusEfficacy(data);
            if (unit.StatusEfficacyController?.Add(efficacy) != true) return null;
            if (!equipmentEfficacy) unit.TellAdded(EfficacyCategory.Status, data.Id, data, sender);
            if (efficacy.BufType == EfficacyBufType.Buf) unit.SendBestSupporterAchievement(sender);
            return efficacy;
        }

        public IEfficacy? AddAilmentEfficacy(AilmentEfficacyData? data, UnitController? sender, bool checkRate)
        {
            if (data is null || unit.IsInvincible || Create(data, sender) is not { } efficacy) return null;
            if (unit.AilmentEfficacyController?.Add(efficacy, checkRate) != true) return null;
            unit.TellAdded(EfficacyCategory.Ailment, data.Id, null, sender);
            return efficacy;
        }

        public bool HasEfficacy(EfficacyGroupCategoryData data) => unit.ControllerOf(data)?.HasEfficacy(data.EfficacyId) == true;

        /// <summary>Adds what another player or a gimmick names by its id; an ailment always takes.</summary>
        public void AddEfficacyDirectly(EfficacyCategory category, long id, bool enableEffect, bool enableSound,
            bool enableIcon, UnitController? sender)
        {
            if (unit.IsDead) return;
            var master = BattleMaster.Instance;
            switch (category)
            {
                case EfficacyCategory.Ailment:
                    unit.AddAilmentEfficacy(master.GetAilmentEfficacyData(id), sender, checkRate: false);
                    break;
                case EfficacyCategory.Status when master.GetStatusEfficacyData(id)?.Clone() is { } status:
                    (status.EnableEffect, status.EnableSound, status.EnableIcon) = (enableEffect, enableSound, enableIcon);
                    unit.AddStatusEfficacy(status, sender, equipmentEfficacy: false);
                    break;
                case EfficacyCategory.Common:
                    unit.AddCommonEfficacy(master.GetCommonEfficacyData(id), sender);
                    break;
            }
        }

        /// <summary>Repeats a recovery that another player has worked out.</summary>
        public void UpdateEfficacyDirectly(EfficacyCategory category, int type, int value, bool enableEffect,
            bool enableSound, bool enableNumber, UnitController? sender)
        {
            if (category != EfficacyCategory.Common || unit.IsDead) return;
            switch ((EfficacyCommonType)type)
            {
                case EfficacyCommonType.RecoveryHp:
                    RecoveryHpEfficacy.Recovery(unit, value, enableEffect, enableSound, enableNumber, sender);
                    break;
                case EfficacyCommonType.RecoveryMp:
                    RecoveryMpEfficacy.Recovery(unit, value, enableEffect, enableSound, enableNumber);
                    break;
                case EfficacyCommonType.AddChargePoint:
                    AddChargePointEfficacy.Recovery(unit, value, enableEffect);
                    break;
                case EfficacyCommonType.RecoveryHPByAttack:
                    RecoveryHPByAttackEfficacy.Recovery(unit, value);
                    break;
            }
        }

        public void ApplyEfficacy(long efficacyGroupId, int targetId) =>
            unit.ApplyEfficacy(BattleMaster.Instance.GetEfficacyGroupData(efficacyGroupId), targetId);

        /// <summary>Gives each entry of a group to the units that it names.</summary>
        public void ApplyEfficacy(EfficacyGroupData? group, int targetId)
        {
            if (unit.DisableParametersUpdate || group is null) return;
            foreach (var (kind, data) in group.EfficacyList) unit.ApplyEfficacy(kind, data, targetId);
        }

        public void ApplyEfficacy(EfficacyTarget kind, EfficacyGroupCategoryData? data, int allyTargetTeamId)
        {
            if (data is null) return;
            foreach (var target in unit.GetTargets(kind, allyTargetTeamId)) unit.GiveEfficacy(target, data);
        }

        /// <summary>Of a unit that lives in another game, that game is told.</summary>
        public IEfficacy? GiveEfficacy(UnitController target, EfficacyGroupCategoryData data)
        {
            if (!target.DisableParametersUpdate) return target.AddEfficacy(data, unit);
            target.Tell(data.Category, data.EfficacyId, data.StatusEfficacyData, relay: true, unit);
            return null;
        }

        public bool Holds(EfficacyGroupCategoryData data, IEfficacy efficacy) =>
            unit.ControllerOf(data)?.Efficacies().Contains(efficacy) == true;

        public void RemoveEfficacy(EfficacyGroupCategoryData data, IEfficacy efficacy)
        {
            if (unit.Holds(data, efficacy)) unit.ControllerOf(data)!.Remove(efficacy);
        }

        /// <summary>The way of equipment, of which other players aren't told.</summary>
        public void ApplyStatusEfficacy(EfficacyTarget kind, StatusEfficacyData data)
        {
            if (kind is not (EfficacyTarget.Self or EfficacyTarget.AllyAllActive)) return;
            foreach (var target in unit.GetTargets(kind, 0)) target.AddStatusEfficacy(data, null, equipmentEfficacy: true);
        }

        /// <param name="targetId">The team, or the place among the enemies, where one is to be chosen.</param>
        public UnitController[] GetTargets(EfficacyTarget kind, int targetId) =>
            [.. EfficacyTargets.Of(unit, kind, targetId).Where(static target => target.Exists())!];

        public void RemoveEfficacyIfUnlimited(long groupId, UnitController? sender) =>
            unit.RemoveEfficacyIfUnlimited(BattleMaster.Instance.GetEfficacyGroupData(groupId), sender);

        public void RemoveEfficacyIfUnlimited(EfficacyGroupData? group, UnitController? sender)
        {
            foreach (var data in EntriesOf(group)) unit.RemoveIfUnlimited(data);
        }

        public void RemoveEfficacyIfUnlimited(EfficacyTarget kind, EfficacyGroupCategoryData? data, int teamId)
        {
            if (data is null) return;
            foreach (var target in unit.GetTargets(kind, teamId)) target.RemoveIfUnlimited(data);
        }

        /// <param name="left">So many of them are still given by others.</param>
        public void RemoveIfUnlimited(EfficacyGroupCategoryData data, int left = 0) =>
            unit.ControllerOf(data)?.RemoveIfUnlimited(data.EfficacyId, left);

        /// <summary>The unit has left the volume that gave it the group.</summary>
        public void RemoveOrExitEfficacy(EfficacyGroupData? group, UnitController? sender)
        {
            foreach (var data in EntriesOf(group))
            {
                if (data.Category == EfficacyCategory.Common) unit.RemoveOrExitCommonEfficacy(data.CommonEfficacyData, sender);
                else unit.RemoveIfUnlimited(data);
            }
        }

        public void RemoveOrExitCommonEfficacy(CommonEfficacyData? data, UnitController? sender)
        {
            if (data is null || unit.CommonEfficacyController is not { } controller) return;
            foreach (var efficacy in controller.Efficacies().Where(efficacy => efficacy.EfficacyId == data.Id).ToArray())
            {
                if (efficacy is not ITriggerEfficacy trigger) continue;
                if (trigger.IsPlacementEfficacy) trigger.OnExitTrigger();
                else if (efficacy.IsUnlimited) controller.Remove(efficacy);
            }
        }

        private EfficacyController? ControllerOf(EfficacyGroupCategoryData data) => data.Category switch
        {
            EfficacyCategory.Common => unit.CommonEfficacyController,
            EfficacyCategory.Status => unit.StatusEfficacyController,
            _ => unit.AilmentEfficacyController,
        };

        private void TellAdded(EfficacyCategory category, long id, StatusEfficacyData? status, UnitController? sender)
        {
            if (!unit.DisableParametersUpdate) unit.Tell(category, id, status, relay: false, sender);
        }

        private void Tell(
            EfficacyCategory category, long id, StatusEfficacyData? status, bool relay, UnitController? sender) =>
            unit.OnEfficacyAdded?.Invoke(category, id,
                status?.EnableEffect ?? false, status?.EnableSound ?? false, status?.EnableIcon ?? false, relay, sender);

        private void SendBestSupporterAchievement(UnitController? sender)
        {
            if (Roomnet.InRoom && sender is CharacterUnitController { BattleTeamData: { SlotId: 1 } team }
                && unit is CharacterUnitController { BattleTeamData.SlotId: not 1 })
            {
                RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.BestSupporter, 1);
            }
        }
    }

    private static IEnumerable<EfficacyGroupCategoryData> EntriesOf(EfficacyGroupData? group)
    {
        if (group is null) yield break;
        foreach (var (kind, data) in group.EfficacyList)
        {
            if (kind != EfficacyTarget.Invalid && data is not null) yield return data;
        }
    }

    private static IEfficacy? Create(CommonEfficacyData data, UnitController? sender)
    {
        var efficacy = CommonEfficacy.Create(data, sender);
        if (efficacy is null) DefaultLogger.LogError($"MasterEfficacyCommon {data.Id}: no battle knows {data.Type}");
        return efficacy;
    }

    private static IEfficacy? Create(AilmentEfficacyData data, UnitController? sender) =>
        AilmentEfficacy.Create(data, sender);
}
