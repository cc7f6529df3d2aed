namespace Tarnel.Battle;

/// <summary>Up to three members, of whom one is on the field. A place without a character holds an empty one.</summary>
public sealed partial class BattleTeamData
{
    public enum MemberType { Main, Sub1, Sub2, Max }

    /// <summary>A place in the order of switching, not a member.</summary>
    public enum ActiveType { Active, InActive1, InActive2 }

    private readonly BattleCharacterData[] _members;

    /// <summary>Who holds each <see cref="ActiveType"/>.</summary>
    private readonly MemberType[] _order = [MemberType.Main, MemberType.Sub1, MemberType.Sub2];

    public BattleTeamData(int teamId, BattleCharacterData main, BattleCharacterData sub)
        : this(teamId, teamId, main, sub, new BattleCharacterData(), isMulti: false)
    {
    }

    public BattleTeamData(
        int teamId, int slotId, BattleCharacterData main, BattleCharacterData sub1, BattleCharacterData sub2,
        bool isMulti)
    {
        (TeamId, SlotId, Number, WaitContinue) = (teamId, slotId, teamId, isMulti);
        _members = [main, sub1, sub2];
        foreach (var member in ValidMembers) member.MultiSetup = isMulti;
    }

    /// <summary>A copy as the team was before any battle.</summary>
    public BattleTeamData(BattleTeamData source)
    {
        (TeamId, SlotId, Number) = (source.TeamId, source.SlotId, source.Number);
        (Name, WaitContinue) = (source.Name, source.WaitContinue);
        _members = [.. source._members.Select(member => member.Clone())];
    }

    /// <summary>Its place in the formation, from 1; in co-op play its player's number in the room.</summary>
    public int TeamId { get; }

    /// <summary>The team that the player steers is in slot 1.</summary>
    public int SlotId { get; set; }

    public int Number { get; set; }
    public string Name { get; set; } = "";

    /// <summary>Fallen, it doesn't count as lost yet: its player may still continue.</summary>
    public bool WaitContinue { get; set; }

    public BattleCharacterData[] Members => _members;
    public IEnumerable<BattleCharacterData> ValidMembers => _members.Where(static member => member.IsValid);
    public int MemberCount => ValidMembers.Count();
    public bool IsMultiMyParty => SlotId == 1;

    public BattleCharacterData Main => _members[(int)MemberType.Main];
    public BattleCharacterData Sub1 => _members[(int)MemberType.Sub1];
    public BattleCharacterData Sub2 => _members[(int)MemberType.Sub2];

    public MemberType ActiveMemberType => _order[(int)ActiveType.Active];
    public MemberType InActiveMember1Type => _order[(int)ActiveType.InActive1];
    public MemberType PrevActiveMemberType { get; private set; }

    public BattleCharacterData ActiveMember => GetByActiveType(ActiveType.Active);
    public BattleCharacterData InActiveMember1 => GetByActiveType(ActiveType.InActive1);
    public BattleCharacterData InActiveMember2 => GetByActiveType(ActiveType.InActive2);
    public BattleCharacterData PrevActiveMember => _members[(int)PrevActiveMemberType];

    public bool IsTeamDead => Main.IsDead && Sub1.IsDead && Sub2.IsDead;

    public BattleCharacterData? GetByMemberType(MemberType memberType) => _members.ElementAtOrDefault((int)memberType);
    public BattleCharacterData GetByActiveType(ActiveType activeType) => _members[(int)_order[(int)activeType]];

    public BattleCharacterData? FindMember(SceneObject? unit)
    {
        foreach (var member in _members)
        {
            if (member.Ctrl is { } ctrl && ctrl.Object == unit) return member;
        }
        return null;
    }

    /// <summary>At the start of a stage.</summary>
    public void Reset()
    {
        RestoreOrder(MemberType.Main, MemberType.Sub1);
        ResetInput();
    }

    /// <summary>Puts two members first and second, and the one that is left third.</summary>
    public void RestoreOrder(MemberType active, MemberType next)
    {
        MemberType[] all = [active, next, MemberType.Main, MemberType.Sub1, MemberType.Sub2];
        all.Where(type => type is >= MemberType.Main and < MemberType.Max).Distinct().ToArray().CopyTo(_order, 0);
    }

    /// <summary>Only the active member of the player's team takes input.</summary>
    public void ResetInput()
    {
        foreach (var member in _members) member.ActiveInput(IsMultiMyParty && member == ActiveMember);
    }

    /// <summary>Puts another character in the place of the active member, with its charge.</summary>
    public async Task ReplaceCurrentMain(MasterCharacter character, Template? unitTemplate = null)
    {
        var old = ActiveMember;
        var (position, direction) = (old.Ctrl?.Position ?? Vector3.Zero, old.Ctrl?.Direction ?? Direction.Right);

        // The old one stays until the new one is there: a team is never without a unit, also where loading fails.
        var member = new BattleCharacterData(character.MasterCharacterId, position, direction);
        await member.Load(unitTemplate);
        old.Ctrl?.Object.DestroyNow();
        old.Unload();
        _members[(int)ActiveMemberType] = member;
        member.CurrentChargePoint = old.CurrentChargePoint;
        member.SetUp();
    }
}
