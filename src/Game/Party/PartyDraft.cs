namespace Tarnel.Models;

/// <summary>
/// A party while it is being built, with the gems that its members are to carry. Places are counted through: main and
/// sub of each team, or the three of a half party. Nothing here touches what the repositories hold.
/// </summary>
public sealed class PartyDraft
{
    public const int MaxSlotCount = 3, MaxMemberCountPerSlot = 2;

    /// <summary>The place of one who has none; it sorts after all others.</summary>
    public const int NoMember = MaxSlotCount * MaxMemberCountPerSlot;

    private readonly ModelCharacter?[] _members;
    private readonly MemoryGemRepository _memoryGems;

    /// <summary>Exactly the members have an entry.</summary>
    private readonly Dictionary<string, ModelMemoryGem?> _gems = [];

    public PartyDraft(IParty party, CharacterRepository characters, MemoryGemRepository memoryGems)
    {
        (Party, _memoryGems) = (party, memoryGems);
        _members = new ModelCharacter?[party.IsFullParty ? NoMember : MaxSlotCount];
        foreach (var (team, slot) in party.PartySlots.Take(MaxSlotCount).Index())
        {
            Put(party.IsFullParty ? team * MaxMemberCountPerSlot : team, characters.GetSync(slot.MainCharacterId));
            if (party.IsFullParty) Put(team * MaxMemberCountPerSlot + 1, characters.GetSync(slot.SubCharacterId));
        }
    }

    public IParty Party { get; }
    public IReadOnlyList<ModelCharacter?> Members => _members;
    public int TeamSize => Party.IsFullParty ? MaxMemberCountPerSlot : MaxSlotCount;

    /// <summary>The place that the next choice is for.</summary>
    public int Selected { get; set => field = Math.Clamp(value, 0, _members.Length - 1); }

    public ModelCharacter? SelectedMember => _members[Selected];

    public Dictionary<int, List<ModelCharacter?>> Teams() =>
        _members.Chunk(TeamSize).Index().ToDictionary(team => team.Index, team => team.Item.ToList());

    public ModelMemoryGem? GemOf(ModelCharacter? member) => _gems.GetValueOrDefault(member?.CharacterId ?? "");

    /// <summary>By character id, what each member is to carry.</summary>
    public IReadOnlyDictionary<string, ModelMemoryGem?> Gems => _gems;

    public int GetMemberIdByCharacter(ModelCharacter character)
    {
        for (var place = 0; place < _members.Length; place++)
        {
            if (_members[place]?.CharacterId == character.CharacterId) return place;
        }
        return NoMember;
    }

    /// <summary>The place of another copy of the character.</summary>
    public int GetMemberIdByMasterCharacter(ModelCharacter character) => PlaceOf(member =>
        member.MasterCharacterId == character.MasterCharacterId && member.CharacterId != character.CharacterId);

    public int GetMemberIdByMemoryGem(ModelMemoryGem gem) =>
        PlaceOf(member => GemOf(member)?.MemoryGemId == gem.MemoryGemId);

    /// <summary>Who carries the gem once this is saved, in the party or outside it; empty for nobody.</summary>
    public string HolderOf(ModelMemoryGem gem) =>
        GetMemberIdByMemoryGem(gem) is var place and < NoMember ? _members[place]!.CharacterId
        : _gems.ContainsKey(gem.EquippingCharacterId) ? ""
        : gem.EquippingCharacterId;

    /// <summary>
    /// Puts a character at the selected place: a member changes places, another copy of it makes way. One who stands
    /// there already leaves, unless it is the leader.
    /// </summary>
    /// <returns>Whether it has joined the party.</returns>
    public bool SetPartyCharacter(ModelCharacter character)
    {
        var place = GetMemberIdByCharacter(character);
        if (place == Selected)
        {
            if (Selected > 0) Put(Selected, null);
        }
        else if (place < NoMember)
        {
            Swap(place, Selected);
        }
        else
        {
            if (GetMemberIdByMasterCharacter(character) is var copy and < NoMember) Put(copy, null);
            Put(Selected, character);
        }
        ResolveMemberPosition();
        return place == NoMember;
    }

    /// <summary>Hands a gem to the selected member, in exchange where another has it. Its own is taken off.</summary>
    public void SetPartyMemoryGem(ModelMemoryGem gem)
    {
        if (SelectedMember is not { } member) return;
        var place = GetMemberIdByMemoryGem(gem);
        if (place < NoMember) _gems[_members[place]!.CharacterId] = GemOf(member);
        _gems[member.CharacterId] = place == Selected ? null : gem;
    }

    /// <summary>Somebody leads, and no team has a sub without a main.</summary>
    private void ResolveMemberPosition()
    {
        var first = Array.FindIndex(_members, member => member is not null);
        if (first < 0) return;
        if (!Party.IsFullParty)
        {
            Swap(0, first);
            return;
        }
        var leaders = first - first % TeamSize;
        Swap(0, leaders);
        Swap(1, leaders + 1);
        for (var main = 0; main < _members.Length; main += TeamSize)
        {
            if (_members[main] is null) Swap(main, main + 1);
        }
    }

    private void Swap(int one, int other) => (_members[one], _members[other]) = (_members[other], _members[one]);

    private void Put(int place, ModelCharacter? character)
    {
        if (_members[place] is { } leaving) _gems.Remove(leaving.CharacterId);
        _members[place] = character;
        if (character is not null) _gems[character.CharacterId] = _memoryGems.GetSync(character.MemoryGemId);
    }

    private int PlaceOf(Predicate<ModelCharacter> test) =>
        Array.FindIndex(_members, it => it is not null && test(it)) is var place and >= 0 ? place : NoMember;
}
