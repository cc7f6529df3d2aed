/*
 * Debug commands that give characters to the user, change those already owned, and log them. New
 * characters go through AddCharactersAsync, which also supplies their link levels and weapons;
 * changes to a character go through EditCharacterAsync, which picks one by index and logs it
 * before and after. Both build plain rows first and hand them to SetAsync in one update. AtLevel
 * sets level and experience together, so that the two agree.
 */
namespace Tarnel.Services;

// Characters. Those that are owned are named by their place in the repository, from 0.
public sealed partial class DebugService
{
    public async Task RegisterCharacterAsync(
        long id, int level = 1, int limitBreak = 0, int rarity = 0, CancellationToken token = default)
    {
        Tell($"キャラ取得(id={id})");
        var rows = Pick(masters.Character.DataList, id, row => row.MasterCharacterId);
        await AddCharactersAsync(rows, level, limitBreak, rarity, token);
    }

    public async Task RegisterPreparedCharacterAsync(bool useMaxLevel, CancellationToken token = default)
    {
        Tell($"セットアップ済みキャラ取得 MaxLevel指定 = {useMaxLevel}");
        var ids = await LoadIdsAsync(SetupIds.SetupCharacterIds);
        // The maximum is asked for as int.MaxValue, which CreateCharacter cuts down to the cap of
        // each character at its own rarity without limit breaks.
        await AddCharactersAsync(
            [.. ids.Select(masters.Character.Require)], useMaxLevel ? int.MaxValue : 1, 0, 0, token);
    }

    public async Task UserCharacterLog(int value)
    {
        // An index outside the list logs nothing, whereas the editing commands throw for it.
        if ((await Held(The<CharacterRepository>().Gets())).ElementAtOrDefault(value) is { } character)
            Describe(character);
    }

    /// <summary>
    /// The cap is asked for by rarity alone, so the character's limit breaks don't raise the level
    /// set here.
    /// </summary>
    public Task UpdateCharacterCanEvolve(int value, CancellationToken token = default) =>
        EditCharacterAsync(value, _ => true, (row, growth) => AtLevel(row, growth, growth.CapOf(row.rarity)), token);

    /// <param name="value">Counts only among those who can be awakened.</param>
    public Task UpdateCharacterCanAwake(int value, CancellationToken token = default) => EditCharacterAsync(
        value,
        row => masters.Character.Require(row.masterCharacterId).Rarity == Rarity.Rarity_4 && row.rarity != 6,
        (row, growth) => AtLevel(
            row with { rarity = growth.MaxRarity, limitBreakCount = growth.MaxLimitBreakCount }, growth,
            growth.CapOf(growth.MaxRarity, growth.MaxLimitBreakCount)),
        token);

    /// <summary>
    /// Leaves the character one experience point short of its current cap. If the cap were level 50
    /// and needed 1000, the row would get level 49 and 999. The "is var" pattern always matches and
    /// only serves to name the row.
    /// </summary>
    public Task UpdateCharacterCanLvLimitForeground(int value, CancellationToken token = default) => EditCharacterAsync(
        value, _ => true,
        (row, growth) => AtLevel(row, growth, growth.CapOf(row.rarity, row.limitBreakCount)) is var top
            ? top with { level = top.level - 1, exp = top.exp - 1 }
            : row,
        token);

    /// <param name="value">0 is the highest level.</param>
    public async Task UpdateLinkLevelUp(int value, CancellationToken token = default)
    {
        // Link levels that have no row for the wanted level are left out and stay as they are. For
        // 0 the last row is taken, which relies on the index being in ascending order.
        var rows =
            from link in await Held(The<UserLinkLevelRepository>().Gets())
            let levels = masters.UserLinkLevel.MasterIdentityIdIndexer[link.UserData.masterIdentityId]
            let wanted = value == 0 ? levels.LastOrDefault() : levels.FirstOrDefault(level => level.Level == value)
            where wanted is not null
            select link.UserData with { level = wanted.Level, exp = wanted.RequiredExp, isConfirmed = false };
        await SetAsync(new() { linkLevel = [.. rows] }, token);
    }

    /// <summary>
    /// Experience is set to the least that the level requires. The level must have a row in the
    /// growth table, so callers pass a cap or a clamped value.
    /// </summary>
    private static Struct.Character AtLevel(Struct.Character row, CharacterGrowth growth, int level) =>
        row with { level = level, exp = growth.Levels[level].RequiredExp };

    private static void Describe(ModelCharacter character)
    {
        var row = character.CopyUserData();
        var panels = row.masterAumraBoardPanelIds ?? [];
        DefaultLogger.Log(
            $"ID: {row.characterId} Name: {character.Name} Exp: {row.exp} Level: {row.level} Rarity: {row.rarity} "
            + $"LimitBreakCount: {row.limitBreakCount} aumraBoardPanelCount: {panels.Length} "
            + $"aumraBoardPanelIds: {string.Join(',', panels)} ");
    }

    private async Task EditCharacterAsync(
        int value, Func<Struct.Character, bool> counts, Func<Struct.Character, CharacterGrowth, Struct.Character> edit,
        CancellationToken token)
    {
        var characters = The<CharacterRepository>();
        // The filter comes before the index, so the value counts only characters that pass it:
        // with 0, the first of those. An index out of range throws before anything is changed.
        var character = (await Held(characters.Gets())).Where(one => counts(one.CopyUserData()))
            .ElementAtOrDefault(value)
            ?? throw new ArgumentException($"UserCharacterを取得出来ませんでした。 index:{value}");
        Describe(character);
        var row = character.CopyUserData();
        var growth = new CharacterGrowth(masters.Character.Require(row.masterCharacterId), masters);
        await SetAsync(new() { character = [edit(row, growth)] }, token);
        // Fetched anew by id, so that the log shows what the repository holds after the update and
        // not the row that was sent.
        Describe(characters.Require(character.CharacterId));
    }

    private async Task AddCharactersAsync(
        List<MasterCharacter> kinds, int level, int limitBreak, int rarity, CancellationToken token)
    {
        var linked = (await Held(The<UserLinkLevelRepository>().Gets())).Select(link => link.UserData.masterIdentityId);
        // Only playable and main characters whose identity has link level rows get a link level.
        var identities =
            kinds.Where(kind => kind.CharacterType is CharacterType.Playable or CharacterType.MainCharacter)
            .Select(kind => kind.MasterIdentityId).Where(id => masters.UserLinkLevel.MasterIdentityIdIndexer[id].Any());
        // Characters, link levels and weapons go in one update. Except leaves out identities that
        // are already linked and also removes repeats, so two new characters of one identity get a
        // single link level, and existing progress isn't reset to 1.
        await SetAsync(new()
        {
            character = [.. kinds.Select(kind => CreateCharacter(kind, level, limitBreak, rarity))],
            linkLevel =
                [.. identities.Except(linked).Select(id => new Struct.LinkLevel { masterIdentityId = id, level = 1 })],
            weapon = await CreateWeapons(kinds.Select(kind => kind.MasterWeaponId).Where(id => id != 0)),
        }, token);
    }

    /// <summary>Whatever is asked for is kept within what this character can become.</summary>
    private Struct.Character CreateCharacter(MasterCharacter kind, int level, int limitBreak, int rarity)
    {
        var growth = new CharacterGrowth(kind, masters);
        // The order matters: the limit break decides the highest rarity, and both decide the level
        // cap.
        limitBreak = Math.Clamp(limitBreak, 0, growth.MaxLimitBreakCount);
        // The awakened rarity is open only to a character with all its limit breaks.
        var highest = limitBreak == growth.MaxLimitBreakCount ? growth.MaxAwakeRarity : growth.MaxRarity;
        // Never falls below the kind's own rarity, so the default of 0 means just that. With an
        // own rarity of 4 and a highest of 6, asking for 0 gives 4 and asking for 9 gives 6.
        rarity = Math.Max((int)kind.Rarity, Math.Min(rarity, highest));
        var row = new Struct.Character
        {
            masterCharacterId = kind.MasterCharacterId, masterWeaponId = kind.MasterWeaponId, rarity = rarity,
            limitBreakCount = limitBreak, equipmentIds = [], masterAumraBoardPanelIds = [],
        };
        // Also bounded by the last level in the table, so that AtLevel finds a row. A requested
        // level of 0 becomes 1, and one above the cap becomes the cap.
        var cap = Math.Min(growth.CapOf(rarity, limitBreak), growth.Levels.Last.Level);
        return AtLevel(row, growth, Math.Clamp(level, 1, cap));
    }
}
