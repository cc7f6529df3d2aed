/*
 * Keeps status efficacies in groups of slots and works out from them what a status is multiplied
 * by or raised by. Add and Remove alter the slots, then Changed fills Held again from them,
 * restores the HP or MP gauge and reports the change. Totals are not stored: each query walks the
 * groups and lets group and slot sum up. Visuals of removed efficacies are only queued, and Step
 * destroys those that no remaining efficacy shows.
 */
namespace Tarnel.Battle;

/// <summary>
/// A unit's buffs and debuffs. Slot 0 of a group stacks all that it holds, any other slot keeps its strongest; the
/// slots of a group add up, and groups multiply.
/// </summary>
public sealed class StatusEfficacyController : EfficacyController
{
    /// <summary>
    /// The types of one element follow each other in EfficacyStatusType: all damage at place 0,
    /// then the attack groups from place 1. TypeOf depends on that order.
    /// </summary>
    private const int TypesOfAnElement = 5;

    private readonly List<Group> _groups = [];
    private readonly List<(EfficacyStatusType, EfficacyBufType)> _iconEnabledEfficacyTypes = [];
    private readonly List<long> _removeRequestEffect = [];

    /// <summary>In the order of their first use; they stay, also empty, until all is cleared.</summary>
    public IReadOnlyList<Group> Groups => _groups;

    public bool Add(IEfficacy efficacy)
    {
        if (efficacy is not IStatusEfficacy status) return false;
        // Read before the slots change, because Changed needs the fullness measured against the
        // old maximum.
        var ratio = RatioOf(status);
        Take(status);
        // A character off the field gets the pause instead of the entry, so neither its effect nor
        // its sound plays now.
        if (IsOffField) status.OnPause();
        else status.OnEnter();
        GroupOf(status.GroupId).SlotOf(status.SlotId).Efficacies.Add(status);
        Changed(status, ratio);
        return true;
    }

    public override void Remove(IEfficacy efficacy)
    {
        if (efficacy is not IStatusEfficacy status) return;
        var ratio = RatioOf(status);
        // Not destroyed here: another efficacy may share the id, which is known only once Held is
        // up to date.
        if (status.EnableEffect) _removeRequestEffect.Add(status.EffectId);
        foreach (var slot in _groups.SelectMany(group => group.Slots)) slot.Efficacies.Remove(status);
        Changed(status, ratio);
    }

    public override void Clear()
    {
        // Held is filled from the groups, so anything left in them would come back with the next
        // change.
        _groups.Clear();
        base.Clear();
    }

    [Spare] public bool HasEfficacy(EfficacyStatusType statusType) =>
        Held.Exists(efficacy => ((IStatusEfficacy)efficacy).StatusType == statusType);

    /// <summary>
    /// Direct amounts are added after the factor and are not scaled by it: a base of 100 with a
    /// factor of 1.2 and a direct 30 gives 150.
    /// </summary>
    public float Value(float baseValue, EfficacyStatusType statusType) =>
        EfficacyValue(statusType, EfficacyValueType.Ratio) * baseValue
            + EfficacyValue(statusType, EfficacyValueType.Direct);

    /// <summary>
    /// The cast needs both enums to number alike up to Luck. Beyond it the result is 0, not the
    /// base value.
    /// </summary>
    public float Value(float baseValue, StatusType statusType) =>
        statusType > StatusType.Luck ? 0 : Value(baseValue, (EfficacyStatusType)statusType);

    /// <summary>Here direct amounts are ten-thousandths too.</summary>
    public int ValueInt(int baseValue, EfficacyStatusType statusType) =>
        (int)((EfficacyValueInt(statusType, EfficacyValueType.Direct)
            + (long)baseValue * EfficacyValueInt(statusType, EfficacyValueType.Ratio)) / Ratios.Whole);

    /// <summary>The factor of all ratios, or the sum of all direct amounts.</summary>
    public float EfficacyValue(EfficacyStatusType statusType, EfficacyValueType valueType)
    {
        var isRatio = valueType == EfficacyValueType.Ratio;
        // Starts at what changes nothing, 1 for a product and 0 for a sum, so a unit without
        // efficacies keeps its base value.
        var value = isRatio ? 1f : 0;
        foreach (var group in _groups)
        {
            if (group.ValueType != valueType) continue;
            var sum = group.Sum(statusType);
            // Group sums of 2000 and 1000 give 1.2 × 1.1 = 1.32, where one group holding both
            // would give 1.3.
            value = isRatio ? value * ((Ratios.Whole + sum) / (float)Ratios.Whole) : value + sum;
        }
        return value;
    }

    /// <summary>
    /// The same total in ten-thousandths. The division cuts off fractions after each group: 10000
    /// becomes 12000 with a sum of 2000, then 13200 with one of 1000. The long keeps the product
    /// from overflowing before it is divided.
    /// </summary>
    public int EfficacyValueInt(EfficacyStatusType statusType, EfficacyValueType valueType)
    {
        var isRatio = valueType == EfficacyValueType.Ratio;
        long value = isRatio ? Ratios.Whole : 0;
        foreach (var group in _groups)
        {
            if (group.ValueType != valueType) continue;
            var sum = group.Sum(statusType);
            value = isRatio ? value * (Ratios.Whole + sum) / Ratios.Whole : value + sum;
        }
        return (int)value;
    }

    public float EfficacyValue(StatusType statusType, EfficacyValueType valueType) => EfficacyValue(
        statusType > StatusType.Luck ? EfficacyStatusType.None : (EfficacyStatusType)statusType, valueType);

    /// <summary>Of all damage in an element.</summary>
    public float EfficacyValue(AttributeType attribute, EfficacyValueType valueType) =>
        EfficacyValue(TypeOf(attribute, 0), valueType);

    /// <summary>
    /// The attack groups come after the element's all-damage type, hence the 1 added to the group.
    /// </summary>
    public float EfficacyValue(AttributeType attribute, AttackGroup group, EfficacyValueType valueType) =>
        EfficacyValue(
        group > AttackGroup.MagicSpecial ? EfficacyStatusType.None : TypeOf(attribute, 1 + (int)group), valueType);

    [Spare] public List<(EfficacyStatusType, EfficacyBufType)> GetEfficacyTypes() =>
        [.. Held.Cast<IStatusEfficacy>().Select(efficacy => (efficacy.StatusType, efficacy.BufType))];

    /// <summary>The list is used again by the next call.</summary>
    [Spare] public List<(EfficacyStatusType, EfficacyBufType)> GetIconEnabledEfficacyTypes()
    {
        _iconEnabledEfficacyTypes.Clear();
        foreach (var efficacy in Held)
        {
            if (efficacy is IStatusEfficacy { EnableIcon: true } shown)
                _iconEnabledEfficacyTypes.Add((shown.StatusType, shown.BufType));
        }
        return _iconEnabledEfficacyTypes;
    }

    protected override void Step()
    {
        base.Step();
        // Comes after the base step, so that an id queued during it is dealt with in the same
        // step.
        if (_removeRequestEffect.Count > 0) RemoveEffects();
    }

    /// <summary>
    /// Only a character can be off the field. Without a battle manager the comparison with false
    /// fails, and the unit counts as present.
    /// </summary>
    private bool IsOffField =>
        Controller is CharacterUnitController character && BattleManager.Instance?.IsActiveMember(character) == false;

    /// <summary>
    /// An attribute numbered 2 at place 3 lies 5 × 1 + 3 = 8 past EarthDamage. Attributes outside
    /// Earth to Wood give None.
    /// </summary>
    private static EfficacyStatusType TypeOf(AttributeType attribute, int place) =>
        attribute is >= AttributeType.Earth and <= AttributeType.Wood
            ? EfficacyStatusType.EarthDamage + (uint)(TypesOfAnElement * ((int)attribute - 1) + place)
            : EfficacyStatusType.None;

    /// <summary>An effect stays for as long as another efficacy shows it too.</summary>
    private void RemoveEffects()
    {
        var shown = Held.Cast<IStatusEfficacy>().Where(efficacy => efficacy.EnableEffect)
            .Select(efficacy => efficacy.EffectId);
        // Except also drops repeated ids, so each is destroyed once. An efficacy replaced by one
        // of its kind before this step keeps the visual.
        foreach (var effectId in _removeRequestEffect.Except(shown)) Controller.DestroyVfx(effectId);
        _removeRequestEffect.Clear();
    }

    private Group GroupOf(int id)
    {
        if (_groups.Find(group => group.GroupId == id) is { } found) return found;
        _groups.Add(new Group(id));
        return _groups[^1];
    }

    /// <summary>
    /// The 1 for other statuses is never applied, since Changed sets a gauge only for Hp and Mp.
    /// </summary>
    private float RatioOf(IStatusEfficacy efficacy) => efficacy.StatusType switch
    {
        EfficacyStatusType.Hp => Controller.Parameters.CurrentHpRatio(),
        EfficacyStatusType.Mp => Controller.Parameters.CurrentMpRatio(),
        _ => 1,
    };

    /// <summary>A gauge whose maximum has changed is as full as it was.</summary>
    private void Changed(IStatusEfficacy efficacy, float ratio)
    {
        // Filled before the gauges are set and the change is reported, so that both find the new
        // state. A gauge at 500 of 1000 stands at 600 once the maximum is 1200.
        Held.Clear();
        Held.AddRange(_groups.SelectMany(group => group.Slots).SelectMany(slot => slot.Efficacies));
        if (efficacy.StatusType == EfficacyStatusType.Hp) Controller.Parameters.SetHpByRatio(ratio);
        if (efficacy.StatusType == EfficacyStatusType.Mp) Controller.Parameters.SetMpByRatio(ratio);
        OnChangeEfficacies();
    }

    public sealed class Group(int groupId)
    {
        public int GroupId => groupId;
        public List<Slot> Slots { get; } = [];

        /// <summary>That of its first efficacy: those of the other type count for nothing here.</summary>
        public EfficacyValueType ValueType
        {
            get
            {
                // Slots are searched in the order they were made, and empty ones are passed over.
                // Removing the first efficacy can therefore change the type of the whole group.
                foreach (var slot in Slots)
                {
                    if (slot.Efficacies is [var first, ..]) return first.ValueType;
                }
                // A group with nothing in it sums to 0, which as a ratio is a factor of 1.
                return EfficacyValueType.Ratio;
            }
        }

        internal int Sum(EfficacyStatusType statusType)
        {
            var (sum, valueType) = (0, ValueType);
            foreach (var slot in Slots) sum += slot.Sum(statusType, valueType);
            return sum;
        }

        internal Slot SlotOf(int id)
        {
            if (Slots.Find(slot => slot.SlotId == id) is { } found) return found;
            Slots.Add(new Slot(id));
            return Slots[^1];
        }
    }

    public sealed class Slot(int slotId)
    {
        public int SlotId => slotId;
        public List<IStatusEfficacy> Efficacies { get; } = [];

        internal int Sum(EfficacyStatusType statusType, EfficacyValueType valueType)
        {
            var (sum, strongest) = (0, 0f);
            foreach (var efficacy in Efficacies)
            {
                if (efficacy.StatusType != statusType) continue;
                var counted = efficacy.ValueType == valueType ? efficacy.ValueInt : 0;
                // Strength is the distance from zero, and the sign is kept: −3000 and 2000 give
                // −3000 here but −1000 in slot 0. Of two equally strong ones the earlier stays.
                if (slotId == 0) sum += counted;
                else if (MathF.Abs(efficacy.Value) > strongest) (sum, strongest) = (counted, MathF.Abs(efficacy.Value));
            }
            return sum;
        }
    }
}
