namespace Tarnel.Battle;

/// <param name="relay">It was not added here: the player who owns the unit must be told to.</param>
public delegate void EfficacyAdded(EfficacyCategory category, long efficacyId, bool enableEffect, bool enableSound,
    bool enableIcon, bool relay, UnitController? sender);

public delegate void EfficacyUpdated(EfficacyCategory category, EfficacyCommonType type, int value, bool enableEffect,
    bool enableSound, bool enableNumber, UnitController? sender);

// Where buffs, ailments and recoveries enter a unit; its three controllers keep and step them.
public abstract partial class UnitController
{
    public EfficacyAdded? OnEfficacyAdded { get; set; }
    public EfficacyUpdated? OnEfficacyUpdated { get; set; }
    public Action<EfficacyAilmentType>? OnAilmentEfficacyRemoved { get; set; }

    /// <summary>What the frame's hits carry lands on the unit that was hit, whatever target it names.</summary>
    public void UpdateEfficacy()
    {
        for (var i = 0; i < DamageCollection.Count; i++)
        {
            if (DamageCollection[i] is not { EfficacyGroupId: > 0 } damage) continue;
            AddEfficacySelf(BattleMaster.Instance.GetEfficacyGroupData(damage.EfficacyGroupId), SenderOf(damage));
        }
    }

    public void AddEfficacySelf(EfficacyGroupData? group, UnitController? sender)
    {
        if (DisableParametersUpdate) return;
        foreach (var data in EntriesOf(group)) AddEfficacy(data, sender);
    }

    /// <summary>What now lies on the unit: none where it had fallen, or where it resists.</summary>
    public IEfficacy? AddEfficacy(EfficacyGroupCategoryData? data, UnitController? sender) =>
        data is null || IsDead ? null
            : AddCommonEfficacy(data.CommonEfficacyData, sender)
                ?? AddStatusEfficacy(data.StatusEfficacyData, sender, equipmentEfficacy: false)
                ?? AddAilmentEfficacy(data.AilmentEfficacyData, sender, checkRate: true);

    public IEfficacy? AddCommonEfficacy(CommonEfficacyData? data, UnitController? sender)
    {
        if (data is null || Create(data, sender) is not { } efficacy) return null;
        if (CommonEfficacyController?.Add(efficacy) != true) return null;
        TellAdded(EfficacyCategory.Common, data.Id, null, sender);
        SendBestSupporterAchievement(sender);
        return efficacy;
    }

    public IEfficacy? AddStatusEfficacy(StatusEfficacyData? data, UnitController? sender, bool equipmentEfficacy)
    {
        if (data is null) return null;
        var efficacy = new StatusEfficacy(data);
        if (StatusEfficacyController?.Add(efficacy) != true) return null;
        if (!equipmentEfficacy) TellAdded(EfficacyCategory.Status, data.Id, data, sender);
        if (efficacy.BufType == EfficacyBufType.Buf) SendBestSupporterAchievement(sender);
        return efficacy;
    }

    public IEfficacy? AddAilmentEfficacy(AilmentEfficacyData? data, UnitController? sender, bool checkRate)
    {
        if (data is null || IsInvincible || Create(data, sender) is not { } efficacy) return null;
        if (AilmentEfficacyController?.Add(efficacy, checkRate) != true) return null;
        TellAdded(EfficacyCategory.Ailment, data.Id, null, sender);
        return efficacy;
    }

    public int EfficacyCount => (CommonEfficacyController?.Efficacies().Count ?? 0)
        + (StatusEfficacyController?.Efficacies().Count ?? 0) + (AilmentEfficacyController?.Efficacies().Count ?? 0);

    public bool HasEfficacy(EfficacyGroupCategoryData data) => ControllerOf(data)?.HasEfficacy(data.EfficacyId) == true;

    /// <summary>Adds what another player or a gimmick names by its id; an ailment always takes.</summary>
    public void AddEfficacyDirectly(EfficacyCategory category, long id, bool enableEffect, bool enableSound,
        bool enableIcon, UnitController? sender)
    {
        if (IsDead) return;
        var master = BattleMaster.Instance;
        switch (category)
        {
            case EfficacyCategory.Ailment:
                AddAilmentEfficacy(master.GetAilmentEfficacyData(id), sender, checkRate: false);
                break;
            case EfficacyCategory.Status when master.GetStatusEfficacyData(id)?.Clone() is { } status:
                (status.EnableEffect, status.EnableSound, status.EnableIcon) = (enableEffect, enableSound, enableIcon);
                AddStatusEfficacy(status, sender, equipmentEfficacy: false);
                break;
            case EfficacyCategory.Common:
                AddCommonEfficacy(master.GetCommonEfficacyData(id), sender);
                break;
        }
    }

    /// <summary>Repeats a recovery that another player has worked out.</summary>
    public void UpdateEfficacyDirectly(EfficacyCategory category, int type, int value, bool enableEffect,
        bool enableSound, bool enableNumber, UnitController? sender)
    {
        if (category != EfficacyCategory.Common || IsDead) return;
        switch ((EfficacyCommonType)type)
        {
            case EfficacyCommonType.RecoveryHp:
                RecoveryHpEfficacy.Recovery(this, value, enableEffect, enableSound, enableNumber, sender);
                break;
            case EfficacyCommonType.RecoveryMp:
                RecoveryMpEfficacy.Recovery(this, value, enableEffect, enableSound, enableNumber);
                break;
            case EfficacyCommonType.AddChargePoint:
                AddChargePointEfficacy.Recovery(this, value, enableEffect);
                break;
            case EfficacyCommonType.RecoveryHPByAttack:
                RecoveryHPByAttackEfficacy.Recovery(this, value);
                break;
        }
    }

    public void ApplyEfficacy(long efficacyGroupId, int targetId) =>
        ApplyEfficacy(BattleMaster.Instance.GetEfficacyGroupData(efficacyGroupId), targetId);

    /// <summary>Gives each entry of a group to the units that it names.</summary>
    public void ApplyEfficacy(EfficacyGroupData? group, int targetId)
    {
        if (DisableParametersUpdate || group is null) return;
        foreach (var (kind, data) in group.EfficacyList) ApplyEfficacy(kind, data, targetId);
    }

    public void ApplyEfficacy(EfficacyTarget kind, EfficacyGroupCategoryData? data, int allyTargetTeamId)
    {
        if (data is null) return;
        foreach (var unit in GetTargets(kind, allyTargetTeamId)) GiveEfficacy(unit, data);
    }

    /// <summary>Of a unit that lives in another game, that game is told.</summary>
    public IEfficacy? GiveEfficacy(UnitController unit, EfficacyGroupCategoryData data)
    {
        if (!unit.DisableParametersUpdate) return unit.AddEfficacy(data, this);
        unit.Tell(data.Category, data.EfficacyId, data.StatusEfficacyData, relay: true, this);
        return null;
    }

    public bool Holds(EfficacyGroupCategoryData data, IEfficacy efficacy) =>
        ControllerOf(data)?.Efficacies().Contains(efficacy) == true;

    public void RemoveEfficacy(EfficacyGroupCategoryData data, IEfficacy efficacy)
    {
        if (Holds(data, efficacy)) ControllerOf(data)!.Remove(efficacy);
    }

    /// <summary>The way of equipment, of which other players aren't told.</summary>
    public void ApplyStatusEfficacy(EfficacyTarget kind, StatusEfficacyData data)
    {
        if (kind is not (EfficacyTarget.Self or EfficacyTarget.AllyAllActive)) return;
        foreach (var unit in GetTargets(kind, 0)) unit.AddStatusEfficacy(data, null, equipmentEfficacy: true);
    }

    /// <param name="targetId">The team, or the place among the enemies, where one is to be chosen.</param>
    public UnitController[] GetTargets(EfficacyTarget kind, int targetId) =>
        [.. EfficacyTargets.Of(this, kind, targetId).Where(static unit => unit.Exists())!];

    public void RemoveEfficacyIfUnlimited(long groupId, UnitController? sender) =>
        RemoveEfficacyIfUnlimited(BattleMaster.Instance.GetEfficacyGroupData(groupId), sender);

    public void RemoveEfficacyIfUnlimited(EfficacyGroupData? group, UnitController? sender)
    {
        foreach (var data in EntriesOf(group)) RemoveIfUnlimited(data);
    }

    public void RemoveEfficacyIfUnlimited(EfficacyTarget kind, EfficacyGroupCategoryData? data, int teamId)
    {
        if (data is null) return;
        foreach (var unit in GetTargets(kind, teamId)) unit.RemoveIfUnlimited(data);
    }

    /// <param name="left">So many of them are still given by others.</param>
    public void RemoveIfUnlimited(EfficacyGroupCategoryData data, int left = 0) =>
        ControllerOf(data)?.RemoveIfUnlimited(data.EfficacyId, left);

    /// <summary>The unit has left the volume that gave it the group.</summary>
    public void RemoveOrExitEfficacy(EfficacyGroupData? group, UnitController? sender)
    {
        foreach (var data in EntriesOf(group))
        {
            if (data.Category == EfficacyCategory.Common) RemoveOrExitCommonEfficacy(data.CommonEfficacyData, sender);
            else RemoveIfUnlimited(data);
        }
    }

    public void RemoveOrExitCommonEfficacy(CommonEfficacyData? data, UnitController? sender)
    {
        if (data is null || CommonEfficacyController is not { } controller) return;
        foreach (var efficacy in controller.Efficacies().Where(efficacy => efficacy.EfficacyId == data.Id).ToArray())
        {
            if (efficacy is not ITriggerEfficacy trigger) continue;
            if (trigger.IsPlacementEfficacy) trigger.OnExitTrigger();
            else if (efficacy.IsUnlimited) controller.Remove(efficacy);
        }
    }

    public virtual void ClearEfficacyGroup()
    {
        CommonEfficacyController?.Clear();
        StatusEfficacyController?.Clear();
        AilmentEfficacyController?.Clear();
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

    private EfficacyController? ControllerOf(EfficacyGroupCategoryData data) => data.Category switch
    {
        EfficacyCategory.Common => CommonEfficacyController,
        EfficacyCategory.Status => StatusEfficacyController,
        _ => AilmentEfficacyController,
    };

    private void TellAdded(EfficacyCategory category, long id, StatusEfficacyData? status, UnitController? sender)
    {
        if (!DisableParametersUpdate) Tell(category, id, status, relay: false, sender);
    }

    private void Tell(
        EfficacyCategory category, long id, StatusEfficacyData? status, bool relay, UnitController? sender) =>
        OnEfficacyAdded?.Invoke(category, id,
            status?.EnableEffect ?? false, status?.EnableSound ?? false, status?.EnableIcon ?? false, relay, sender);

    private void SendBestSupporterAchievement(UnitController? sender)
    {
        if (Roomnet.InRoom && sender is CharacterUnitController { BattleTeamData: { SlotId: 1 } team }
            && this is CharacterUnitController { BattleTeamData.SlotId: not 1 })
        {
            RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.BestSupporter, 1);
        }
    }
}
