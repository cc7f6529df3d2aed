using static VkoUI.UIConstant;

namespace Tarnel.Repositories;

// The lists of the screens. The awaited ones are null when the load is refused.
public sealed partial class CharacterRepository
{
    public ModelCharacter[] Find(SortConfig sort, CharacterFilterConfig filter) =>
        PeopleFirst(Sort(GetsSync(filter.IsOn), sort));

    public ModelCharacter[] FindWithoutMaterialCharacter(SortConfig sort, CharacterFilterConfig filter) =>
        Sort(GetsSync(filter.IsOn).Where(IsNoMaterial), sort);

    public ModelCharacter[] FindWithoutLimitBreakMaterial(SortConfig sort, CharacterFilterConfig filter) =>
        PeopleFirst(Sort(GetsSync(filter.IsOn).Where(it => !it.IsLimitBreakMaterialCharacter()), sort));

    public ModelCharacter[] FindForCollection(SortConfig sort, CharacterFilterConfig filter) =>
        Array.FindAll(FindWithoutMaterialCharacter(sort, filter), character => !IsHero(character));

    /// <summary>Of several copies only the rarest, and none when the filter hides that one.</summary>
    public ModelCharacter[] FindForFavorite(SortConfig sort, CharacterFilterConfig filter) => Sort(
        GetsSync(IsNoMaterial)
            .OrderByDescending(character => character.CurrentRarity)
            .DistinctBy(character => character.MasterCharacterId)
            .Where(filter.IsOn),
        sort);

    public ModelCharacter[] FindForEvolveTargetCollection(SortConfig sort) =>
        Sort(GetsSync(character => character.CanUsedAsEvolveTarget()), sort);

    public ModelCharacter[] FindForEvolveMaterialCollection(SortConfig sort) =>
        Sort(GetsSync(character => character.CanEvolveCharacter()), sort);

    public ModelCharacter[] FindForCollectionAumraBoardTutorial(SortConfig sort) =>
        [.. Sort(GetsSync(), sort).OrderByDescending(IsHero)];

    public ModelCharacter[] FindForEquipmentTutorial(SortConfig sort, CharacterFilterConfig filter) =>
        [.. FindWithoutMaterialCharacter(sort, filter).OrderByDescending(IsHero)];

    public IReadOnlyList<ModelCharacter> GetsCanAwaken() => [.. GetsSync(character => character.CanAwaken())];

    /// <param name="members">Who stands in a party, and so isn't used up.</param>
    public int GetEvolveMaterialCount(ModelCharacter target, IReadOnlySet<string>? members = null) =>
        SparesBut(members).Count(target.CanUsedAsEvolveMaterial);

    /// <inheritdoc cref="GetEvolveMaterialCount"/>
    public int GetLimitBreakMaterialCount(ModelCharacter target, IReadOnlySet<string>? members = null) =>
        SparesBut(members).Count(target.CanUsedAsLimitBreakMaterial);

    [Spare] public bool IsCanEvolution(ModelCharacter target) => target.CanEvolve(GetEvolveMaterialCount(target));
    [Spare]
    public bool IsCanLimitBreak(ModelCharacter target) => target.IsCanLimitBreak(GetLimitBreakMaterialCount(target));

    public string? GetCharacterThumbnail(string? characterId) =>
        string.IsNullOrEmpty(characterId) ? null : GetSync(characterId)?.Thumbnail;

    [Spare] public async Task<IReadOnlyList<ModelCharacter>?> GetOrLoadAsync(SortOrder sortOrder, SortKey sortKey) =>
        await LoadAsync() ? Sort(GetsSync(), sortOrder, sortKey, sell: false) : null;

    [Spare]
    public async Task<IReadOnlyList<ModelCharacter>?> GetOrLoadAsync(SortConfig sort, CharacterFilterConfig filter) =>
        await LoadAsync() ? Find(sort, filter) : null;

    public async Task<IReadOnlyList<ModelCharacter>?> GetOrLoadSellAsync(
        SortConfig sort, CharacterFilterConfig filter) =>
        await LoadAsync() ? Sort(GetsSync(filter.IsOn), sort.Order, sort.Key, sell: true) : null;

    [Spare] public async Task<IReadOnlyList<ModelCharacter>?> GetCollectionExcludingMaterialCharacter(
        SortOrder sortOrder, SortKey sortKey) =>
        await LoadAsync() ? Sort(GetsSync(IsNoMaterial), sortOrder, sortKey, sell: false) : null;

    [Spare] public async Task<IReadOnlyList<ModelCharacter>?> GetCollectionExcludingMaterialCharacter(
        SortConfig sort, CharacterFilterConfig filter) =>
        await LoadAsync() ? FindWithoutMaterialCharacter(sort, filter) : null;

    [Spare] public async Task<ModelCharacter?> GetByCharacterId(string? characterId) =>
        await LoadAsync() ? Held(characterId) : null;

    public async Task<int> GetCharacterCount(long masterCharacterId) =>
        (await Gets(character => character.MasterCharacterId == masterCharacterId))?.Count() ?? 0;

    private IEnumerable<ModelCharacter> SparesBut(IReadOnlySet<string>? members) => GetsSync(character =>
        !character.IsLocked && !character.IsSortieAbyss && members?.Contains(character.CharacterId) != true);

    private static ModelCharacter[] PeopleFirst(ModelCharacter[] sorted) =>
        [.. sorted.OrderBy(character => character.IsMaterialCharacter())];

    private static bool IsHero(ModelCharacter character) => character.CharacterType == CharacterType.MainCharacter;
    private static bool IsNoMaterial(ModelCharacter character) => !character.IsMaterialCharacter();

    private static ModelCharacter[] Sort(IEnumerable<ModelCharacter> characters, SortConfig sort) =>
        Sort(characters, sort.Order, sort.Key, sell: false);

    private static ModelCharacter[] Sort(
        IEnumerable<ModelCharacter> characters, SortOrder order, SortKey key, bool sell)
    {
        Func<ModelCharacter, long> rarity = character => character.CurrentRarity;
        Func<ModelCharacter, long> level = character => character.CurrentLevel;
        Func<ModelCharacter, long> breaks = character => character.CurrentLimitBreakCount;
        Func<ModelCharacter, long>[] levelFirst = [rarity, level, breaks], breaksFirst = [rarity, breaks, level];

        var ties = sell ? breaksFirst : levelFirst;
        Func<ModelCharacter, long>[] keys = key switch
        {
            SortKey.SORT_BY_LEVEL => [level, rarity, breaks],
            SortKey.SORT_BY_MATERIAL => breaksFirst,
            SortKey.SORT_BY_ATTRIBUTE => [character => character.Attribute, .. ties],
            SortKey.SORT_BY_GET => [character => character.RegisteredAt, .. ties],
            >= SortKey.SORT_BY_HP and <= SortKey.SORT_BY_LUCK =>
                [character => character.GetParameterValue(key), .. ties],
            _ => sell ? levelFirst : breaksFirst,
        };
        return [.. characters.SortedBy(order, [.. keys, character => character.MasterIdentityId])];
    }
}
