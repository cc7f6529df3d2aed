namespace Tarnel.Battle;

/// <summary>
/// Judges a character's passive skills once a frame. One whose conditions have come to hold applies its efficacies;
/// when they hold no more it takes back those of them that have no duration, and no others of the same kind.
/// </summary>
public sealed class PassiveSkillController : Component, ILateUpdate
{
    private readonly List<PassiveSkillData> _passiveSkillDatas = [];
    private readonly List<IPassiveSkillCondition> _conditions = [];

    /// <summary>What each active skill has given. None for one that was applied in another player's game.</summary>
    private readonly Dictionary<long, List<Gift>?> _actives = [];

    private readonly List<ReservePassiveSkill> _reserveList = [];
    private bool _endsWithObject;

    private static IEnumerable<PassiveSkillController> Passives =>
        BattleManager.Instance?.Members.Select(member => member.Ctrl?.PassiveSkillController)
            .OfType<PassiveSkillController>() ?? [];

    [Spare] public IReadOnlyList<PassiveSkillData> PassiveSkillDatas => _passiveSkillDatas;
    public IReadOnlyList<IPassiveSkillCondition> Conditions => _conditions;

    private UnitController Controller => field ??= Object.GetAbove<UnitController>()!;

    public bool IsActive(long passiveSkillId) => _actives.ContainsKey(passiveSkillId);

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
        Deactivate(skill);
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

    public bool Watches<T>() where T : IPassiveSkillCondition => _conditions.Exists(static one => one is T);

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

    /// <summary>For when the owner's efficacies were cleared: what still holds applies them anew, to all.</summary>
    public void DeactivateAll()
    {
        foreach (var skill in _passiveSkillDatas) Deactivate(skill);
    }

    public void Clear()
    {
        DeactivateAll();
        _passiveSkillDatas.Clear();
        RemoveAllConditions();
    }

    /// <summary>Gives a unit that had fallen what it lacks of the lasting gifts.</summary>
    public void GiveAgain(UnitController unit)
    {
        foreach (var gifts in _actives.Values)
        {
            foreach (var gift in gifts ?? [])
            {
                if (gift.Unit == unit && gift is { Data.Duration: 0, Data.Category: not EfficacyCategory.Ailment }
                    && !gift.IsHeld)
                {
                    gift.Give(Controller);
                }
            }
        }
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
        if (_actives.ContainsKey(skill.Id)) return;
        if (Controller.DisableParametersUpdate)
        {
            _actives.Add(skill.Id, null);
            return;
        }
        List<Gift> gifts = [];
        _actives.Add(skill.Id, gifts);
        foreach (var (target, data) in skill.EfficacyGroupData?.EfficacyList ?? [])
        {
            if (data is null) continue;
            foreach (var unit in Controller.GetTargets(target, 0))
            {
                gifts.Add(new Gift(unit, data));
                gifts[^1].Give(Controller);
            }
        }
        if (Array.Exists(skill.Conditions, slot => ConditionOf(slot) is not null))
            EventDispatcher.I.RaiseEvent(new BattlePassiveSkillEvent { Owner = Controller, Skill = skill });
    }

    private void Deactivate(PassiveSkillData skill)
    {
        var wasActive = _actives.Remove(skill.Id, out var gifts);
        foreach (var gift in gifts ?? []) TakeBack(gift);
        // In a room, what another machine applied must go here too.
        if (gifts is not null || !(wasActive || Controller.DisableParametersUpdate)) return;
        foreach (var (target, data) in skill.EfficacyGroupData?.EfficacyList ?? [])
        {
            if (data is null) continue;
            foreach (var unit in Controller.GetTargets(target, 0)) TakeBackFromElsewhere(unit, data);
        }
    }

    private static void TakeBack(Gift gift)
    {
        if (!gift.Unit.Exists() || gift.Data.Duration != 0) return;
        if (gift.IsRemote) TakeBackFromElsewhere(gift.Unit, gift.Data);
        if (!gift.IsHeld || Passives.Any(one => one.TakesOver(gift))) return;
        gift.Unit.RemoveEfficacy(gift.Data, gift.Efficacy!);
    }

    /// <summary>
    /// Only its id tells what another player's game has put on a unit: of equal ones as many stay as others still give.
    /// </summary>
    private static void TakeBackFromElsewhere(UnitController unit, EfficacyGroupCategoryData data)
    {
        if (unit.HasEfficacy(data)) unit.RemoveIfUnlimited(data, Passives.Count(one => one.GivesElsewhere(unit, data)));
    }

    private bool GivesElsewhere(UnitController unit, EfficacyGroupCategoryData data)
    {
        foreach (var skill in _passiveSkillDatas)
        {
            if (!_actives.TryGetValue(skill.Id, out var gifts)) continue;
            if (gifts is not null
                ? gifts.Exists(gift => gift.IsRemote && gift.Unit == unit && gift.Data.EfficacyId == data.EfficacyId)
                : skill.EfficacyGroupData?.EfficacyList.Exists(one => one.Data?.EfficacyId == data.EfficacyId
                    && Controller.GetTargets(one.Target, 0).Contains(unit)) == true)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// A gift that had made way for a newer one of its id goes on with that: given anew, it would heal at once again.
    /// </summary>
    private bool TakesOver(Gift ended)
    {
        if (ended.Data.Category != EfficacyCategory.Common) return false;
        foreach (var gifts in _actives.Values)
        {
            if (gifts?.Find(gift => gift.Unit == ended.Unit && gift.Data.EfficacyId == ended.Data.EfficacyId) is not
                { } waiting)
            {
                continue;
            }
            waiting.Efficacy = ended.Efficacy;
            return true;
        }
        return false;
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

    /// <summary>One efficacy for one unit. While that unit is down, or if it resists, it is only meant for it.</summary>
    private sealed class Gift(UnitController unit, EfficacyGroupCategoryData data)
    {
        public UnitController Unit => unit;
        public EfficacyGroupCategoryData Data => data;
        public IEfficacy? Efficacy { get; set; }

        /// <summary>Another player's game has put it on the unit.</summary>
        public bool IsRemote { get; private set; }

        public bool IsHeld => Efficacy is not null && unit.Holds(data, Efficacy);

        public void Give(UnitController giver)
        {
            IsRemote = unit.DisableParametersUpdate;
            Efficacy = giver.GiveEfficacy(unit, data);
            Efficacy?.IsKept = true;
        }
    }
}
