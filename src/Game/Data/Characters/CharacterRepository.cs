using HeldCharacters = System.Collections.Generic.IReadOnlyDictionary<string, Tarnel.Models.ModelCharacter>;

namespace Tarnel.Repositories;

/// <summary>The player's characters, joined with what they wear. Each kind of request has its own update.</summary>
public sealed partial class CharacterRepository : UserRepository<string, Struct.Character, ModelCharacter>
{
    [Inject] private readonly EquipmentRepository _equipment = null!;
    [Inject] private readonly AumraBoardRepository _boards = null!;
    [Inject] private readonly MemoryGemRepository _gems = null!;
    [Inject] private readonly WeaponRepository _weapons = null!;
    [Inject] private readonly MessageRepository _messages = null!;
    private readonly AbyssCharacterRepository _abyss;
    private readonly UserWeaponLevelRepository _weaponLevels;

    public CharacterRepository(AbyssCharacterRepository abyss, UserWeaponLevelRepository weaponLevels)
    {
        (_abyss, _weaponLevels) = (abyss, weaponLevels);
        abyss.OnModelUpdate += FollowAbyss;
        weaponLevels.OnModelUpdate += FollowWeaponLevel;
    }

    protected override IEnumerable<IRepository> Needs =>
        [_abyss, _equipment, _weaponLevels, _boards, _gems, _weapons, _messages];

    /// <summary>After growth: a held character keeps what it wears and remembers its values.</summary>
    public override Task<HeldCharacters?> UpdateDataAsync(IEnumerable<Struct.Character>? updatedData) =>
        UpdateFromAsync(updatedData, row => Held(row.characterId) is { } held ? new(row, held) : Build(row));

    /// <summary>As after growth, but the equipment follows the rows.</summary>
    public Task<HeldCharacters?> UpdateDataWithEquipmentsAsync(IEnumerable<Struct.Character>? afters) =>
        UpdateFromAsync(afters, row =>
            Held(row.characterId) is { } held ? new(row, held) { ModelEquipments = EquipmentOf(row) } : Build(row));

    /// <summary>Joins everything anew; nothing is remembered but a lock that is not saved yet.</summary>
    public Task<HeldCharacters?> RefreshDataAsync(IEnumerable<Struct.Character>? afters) =>
        UpdateFromAsync(afters, row =>
        {
            var fresh = Build(row);
            if (Held(row.characterId) is { } held && held.IsDirty())
                fresh?.IsTemporaryLockStatus = held.IsTemporaryLockStatus;
            return fresh;
        });

    /// <summary>Changes the gem inside the model of whoever carries it.</summary>
    public Task<HeldCharacters?> UpdateDataAsync(Struct.MemoryGem? after)
    {
        if (after is null || Held(after.characterId) is not { } carrier)
            return Task.FromResult<HeldCharacters?>(Models);
        return UpdateFromAsync([after], row =>
        {
            carrier.UpdateModelMemoryGem(carrier.ModelMemoryGem is { } gem && gem.MemoryGemId == row.memoryGemId
                ? new(row, gem)
                : new(row, Masters));
            return carrier;
        });
    }

    /// <summary>After a sale. Their equipment is free again; no event tells of it.</summary>
    public void Remove(IEnumerable<string> characterIds)
    {
        var sold = characterIds.ToList();
        foreach (var piece in sold.SelectMany(id => GetSync(id)?.ModelEquipments ?? []))
        {
            // The character may hold an older model of the piece than its repository.
            (_equipment.GetSync(piece.EquipmentId) ?? piece).UserData.characterId = "";
        }
        Forget(sold);
    }

    /// <summary>For supporters and trial parties.</summary>
    public Task<ModelCharacter?[]> CreateUserCharacters(IEnumerable<Struct.Character> rows) => CreateEachAsync(rows);

    protected override IEnumerable<Struct.Character> Rows(Response.User.Gets payload) => payload.characters ?? [];
    protected override string KeyOf(ModelCharacter model) => model.CharacterId;

    protected override ModelCharacter Build(Struct.Character row)
    {
        var master = Masters.Character.Require(row.masterCharacterId);
        return new(row, master, Masters, _messages.GetMessage("Character.TitleBrackets"))
        {
            Board = BoardOf(master),
            Weapon = _weapons.GetSync(row.masterWeaponId),
            WeaponLevel = _weaponLevels.GetSync(master.WeaponType),
            ModelEquipments = EquipmentOf(row),
            ModelMemoryGem = _gems.GetSync(row.memoryGemId ?? ""),
            Abyss = _abyss.GetSync(row.characterId ?? ""),
        };
    }

    private ModelCharacter? Held(string? characterId) => Models.GetValueOrDefault(characterId ?? "");

    private ModelAumraBoard? BoardOf(MasterCharacter master) => master.MasterAumraBoardId == 0
        ? null
        : _boards.GetSync(master.MasterAumraBoardId)
            ?? throw new MissingRowException(nameof(ModelAumraBoard), master.MasterCharacterId);

    private ModelEquipment[] EquipmentOf(Struct.Character row) =>
        [.. (row.equipmentIds ?? []).Select(id => _equipment.GetSync(id ?? "")).OfType<ModelEquipment>()];

    private void FollowAbyss(ModelAbyssCharacter? before, ModelAbyssCharacter? use)
    {
        if (use is not null && Held(use.CharacterId) is { } held)
            UpdateModelAsync(new ModelCharacter(held, use)).Forget();
    }

    private void FollowWeaponLevel(ModelUserWeaponLevel? before, ModelUserWeaponLevel? level)
    {
        foreach (var character in Models.Values.Where(character => character.Master.WeaponType == level?.WeaponType))
            character.WeaponLevel = level;
    }
}
