namespace Tarnel.Battle;

/// <summary>
/// Judges a character's passive skills once a frame. One whose conditions have come to hold applies its efficacies;
/// when they hold no more it takes back those without a duration.
/// </summary>
public sealed class PassiveSkillController : Component, ILateUpdate
{
    private readonly List<PassiveSkillData> _passiveSkillDatas = [];
    private readonly List<IPassiveSkillCondition> _conditions = [];
    private readonly HashSet<long> _actives = [];
    private readonly List<ReservePassiveSkill> _reserveList = [];
    private bool _endsWithObject;

    public IReadOnlyList<PassiveSkillData> PassiveSkillDatas => _passiveSkillDatas;
    public IReadOnlyList<IPassiveSkillCondition> Conditions => _conditions;

    private UnitController Controller => field ??= Object.GetAbove<UnitController>()!;

    public bool IsActive(long passiveSkillId) => _actives.Contains(passiveSkillId);

    public void Add(long passiveSkillId, bool disableVisibility)
    {
        if (BattleMaster.Instance.GetPassiveSkillData(passiveSkillId) is not { } skill) return;
        if (disableVisibility) skill.DisableVisibility();
        Add(skill);
    }

    public void Add(PassiveSkillData skill)
    {
        if (Find(skill.Id) is not null) return;
        _passiveSkillDatas.Add(skill);
        foreach (var slot in skill.Conditions) AddCondition(slot);
    }

    /// <summary>It joins at the end of the next judging.</summary>
    public void AddReserve(long passiveSkillId, bool disableVisibility) =>
        _reserveList.Add(new(passiveSkillId, IsRemove: false, disableVisibility));

    public void RemoveReserve(long passiveSkillId) => _reserveList.Add(new(passiveSkillId, IsRemove: true, false));

    public void Remove(long passiveSkillId)
    {
        if (Find(passiveSkillId) is not { } skill) return;
        DeactivateForce(skill);
        _actives.Remove(passiveSkillId);
        _passiveSkillDatas.Remove(skill);
        foreach (var unused in _conditions.FindAll(c => PassiveSkillConditionCount(c.PassiveSkillConditionId) == 0))
        {
            unused.OnDestroy();
            _conditions.Remove(unused);
        }
    }

    public int PassiveSkillConditionCount(long passiveSkillConditionId) =>
        _passiveSkillDatas.SelectMany(skill => skill.Conditions).Count(slot => slot?.Id == passiveSkillConditionId);

    public bool HasCondition(PassiveSkillConditionData slot) => ConditionOf(slot) is not null;

    public void CheckConditionAndUpdate()
    {
        for (var i = 0; i < _passiveSkillDatas.Count; i++)
        {
            if (IsSuccess(_passiveSkillDatas[i])) Activate(_passiveSkillDatas[i]);
            else Deactivate(_passiveSkillDatas[i]);
        }
        // Taking one skill away may reserve the end of another.
        for (var i = 0; i < _reserveList.Count; i++)
        {
            var (id, isRemove, disableVisibility) = _reserveList[i];
            if (isRemove) Remove(id);
            else Add(id, disableVisibility);
        }
        _reserveList.Clear();
    }

    /// <summary>A skill without conditions holds while its owner lives; a fallen one hears only of its fall.</summary>
    public bool IsSuccess(PassiveSkillData skill)
    {
        var isConditioned = false;
        foreach (var slot in skill.Conditions)
        {
            if (ConditionOf(slot) is not { } condition) continue;
            isConditioned = true;
            if (Controller.IsDead && condition is not DeadCondition) return false;
            if (!condition.IsSuccess() || (condition.Rate < 1 && condition.Rate < BattleRandom.Value)) return false;
        }
        return isConditioned || Controller.IsAlive;
    }

    public void UpdateConditions()
    {
        foreach (var condition in _conditions) condition.OnUpdate();
    }

    public void RecoverConditions()
    {
        foreach (var condition in _conditions) condition.OnRecover();
    }

    /// <summary>For when all efficacies were cleared: what still holds applies them anew.</summary>
    public void DeactivateAll() => _actives.Clear();

    public void Clear()
    {
        foreach (var skill in _passiveSkillDatas) DeactivateForce(skill);
        _passiveSkillDatas.Clear();
        _actives.Clear();
        RemoveAllConditions();
    }

    public void RemoveAllConditions()
    {
        foreach (var condition in _conditions) condition.OnDestroy();
        _conditions.Clear();
    }

    void ILateUpdate.LateUpdate()
    {
        if (!Controller.IsPaused) UpdateConditions();
    }

    private void Activate(PassiveSkillData skill)
    {
        if (!_actives.Add(skill.Id) || Controller.DisableParametersUpdate || skill.EfficacyGroupData is not { } group)
            return;
        foreach (var (target, data) in group.EfficacyList)
        {
            if (data is not null) Controller.ApplyEfficacy(target, data, 0);
        }
    }

    // In a room, what another machine applied must go here too.
    private void Deactivate(PassiveSkillData skill)
    {
        if (_actives.Remove(skill.Id) || Controller.DisableParametersUpdate) DeactivateForce(skill);
    }

    private void DeactivateForce(PassiveSkillData skill)
    {
        if (skill.EfficacyGroupData is not { } group) return;
        foreach (var (target, data) in group.EfficacyList)
        {
            if (data is not null) Controller.RemoveEfficacyIfUnlimited(target, data, 0);
        }
    }

    private void AddCondition(PassiveSkillConditionData? slot)
    {
        if (slot is null || HasCondition(slot) || PassiveSkillCondition.Create(slot) is not { } condition) return;
        condition.Controller = Controller;
        _conditions.Add(condition);
        // Not in the hook of its destruction: a member who was never on the field gets none.
        if (!_endsWithObject) Object.Lifetime.Register(RemoveAllConditions);
        _endsWithObject = true;
    }

    private PassiveSkillData? Find(long id) => _passiveSkillDatas.Find(skill => skill.Id == id);

    private IPassiveSkillCondition? ConditionOf(PassiveSkillConditionData? slot)
    {
        if (slot is null) return null;
        foreach (var condition in _conditions)
        {
            if (condition.PassiveSkillConditionId == slot.Id) return condition;
        }
        return null;
    }

    private readonly record struct ReservePassiveSkill(long PassiveSkillId, bool IsRemove, bool DisableVisibility);
}
