namespace Tarnel.Battle;

/// <summary>Decides whether an ailment takes hold of a unit, and lets the strongest of each type work.</summary>
public sealed class AilmentEfficacyController : EfficacyController
{
    private readonly List<IAilmentEfficacy> _activeEfficacies = [];

    /// <param name="checkRate">False for one that took hold on another player's machine.</param>
    public bool Add(IEfficacy efficacy, bool checkRate)
    {
        if (efficacy is not IAilmentEfficacy ailment || ailment.IgnoreAilmentTypes.Any(HasEfficacy)) return false;
        if (checkRate && ailment.Rate < BattleRandom.Value) return false;
        var (type, parameters) = (ailment.AilmentType, Controller.Parameters);
        // What took hold of a unit at its owner's does so here, however much this likeness of it could still bear.
        if (!(Controller.DisableParametersUpdate && !checkRate)
            && parameters.GetAilmentDurability(type) - ailment.DurabilityDamage is > 0 and var left)
        {
            parameters.SetAilmentDurability(type, left);
            return false;
        }
        Report(ailment);
        RemoveAll(held => ((IAilmentEfficacy)held).IgnoreAilmentTypes.Contains(type));
        parameters.ResetAilmentDurability(type);
        Remove(ailment.EfficacyId);

        Take(ailment);
        ailment.IsFirst = !HasEfficacy(type);
        ailment.OnEnter();
        Held.Add(ailment);
        OnChangeEfficacies();
        return true;
    }

    public override void Remove(IEfficacy efficacy)
    {
        if (efficacy is not IAilmentEfficacy ailment) return;
        // Those who hear of its end ask whether the unit can act again.
        Held.Remove(ailment);
        ailment.IsLast = !HasEfficacy(ailment.AilmentType);
        ailment.OnExit();
        OnChangeEfficacies();
    }

    public override void Clear()
    {
        foreach (var efficacy in Held) ((IAilmentEfficacy)efficacy).IsLast = true;
        base.Clear();
    }

    public void RemoveEfficacyByType(EfficacyAilmentType type) =>
        RemoveAll(efficacy => ((IAilmentEfficacy)efficacy).AilmentType == type);

    /// <summary>A blow wakes the unit up; false if nothing held it.</summary>
    public bool RemoveEfficacyOnDamage()
    {
        if (Held.Find(static efficacy => efficacy is DisableActionEfficacy) is not IAilmentEfficacy held) return false;
        RemoveAll(static efficacy => efficacy is DisableActionEfficacy);
        Controller.OnAilmentEfficacyRemoved?.Invoke(held.AilmentType);
        return true;
    }

    public bool HasEfficacy(EfficacyAilmentType type) => ActiveOf(type) is not null;
    public bool HasDisableActionEfficacy() => Held.Exists(static efficacy => efficacy is DisableActionEfficacy);
    [Spare] public bool HasActiveEfficacies() => Held.Count > 0;

    /// <summary>1 without an ailment of that type.</summary>
    public float EfficacyValue(EfficacyAilmentType type) => ActiveOf(type)?.Value ?? 1;

    /// <summary>The strongest of each type. The list is used again by the next call.</summary>
    public List<IAilmentEfficacy> GetActiveEfficacies()
    {
        _activeEfficacies.Clear();
        foreach (var efficacy in Held)
        {
            if (IsWorking(efficacy)) _activeEfficacies.Add((IAilmentEfficacy)efficacy);
        }
        return _activeEfficacies;
    }

    [Spare] public List<EfficacyAilmentType> GetEfficacyTypes() =>
        GetActiveEfficacies().ConvertAll(active => active.AilmentType);

    protected override bool IsWorking(IEfficacy efficacy) =>
        ActiveOf(((IAilmentEfficacy)efficacy).AilmentType) == efficacy;

    private IAilmentEfficacy? ActiveOf(EfficacyAilmentType type)
    {
        IAilmentEfficacy? active = null;
        foreach (var efficacy in Held)
        {
            var ailment = (IAilmentEfficacy)efficacy;
            if (ailment.AilmentType == type && (active is null || ailment.CompareValue > active.CompareValue))
                active = ailment;
        }
        return active;
    }

    private void Report(IAilmentEfficacy ailment)
    {
        if (Controller is CharacterUnitController character)
        {
            EventDispatcher.I.RaiseEvent(
                new BattleCharacterAbnormalStatusEvent { CharacterUniqueId = character.CharacterUniqueId });
        }
        else if (Controller.Parameters.IsBoss && ailment.Sender.OwnTeamInRoom() is { } team)
        {
            RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.AilmentMaster, 1);
        }
    }
}
