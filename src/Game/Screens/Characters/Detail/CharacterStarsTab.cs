using static VkoUI.XIUICharacterDetailsEvolutionCell;

namespace Tarnel;

/// <summary>The tab that leads to the screens of evolution, limit break and awakening.</summary>
public sealed class CharacterStarsTab : CharacterDetailPart
{
    [Field] private readonly StateLink evolveState = null!, limitBreakState = null!, awakeState = null!;
    [Field] private readonly GraphTemplate tipsModalState = null!;

    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly PartyMembership _parties = null!;

    public XIUICharacterDetailsEvolution.Entity CreateEvolutionContainerEntity(ModelCharacter character) => new()
    {
        evolutionCell = CreateEvolutionCellEntity(character),
        limitBreakCell = CreateLimitBreakCellEntity(character),
        awakeningCell = CreateAwakeningCellEntity(character),
    };

    private XIUICharacterDetailsEvolutionCell.Entity CreateEvolutionCellEntity(ModelCharacter character)
    {
        var count = _characterRepository.GetEvolveMaterialCount(character, _parties.FindMemberIds());
        var isOffered = character.CanEvolve(checkLevel: false);
        var missing = isOffered ? GrowthRecords.LackToEvolve(character) : "";
        return new()
        {
            materialType = MaterialType.EVOLUTION,
            missing = missing,
            possessionAmount = isOffered && missing == "" ? [count, character.CurrentRarity] : null,
            isMessage = character.CanEvolve(count),
            isMax = character.CurrentRarity >= character.MaxRarity,
            evolutionRarity = Sample("Anybody", character.CurrentRarity),
            evolutionMaterial = Sample("Evolution", character.CurrentRarity),
            button = { onClick = GoToEvolve },
            helpButton = { onClick = () => ShowTips("CHARACTER_EVOLVE_TUTORIAL_ID") },
        };
    }

    private XIUICharacterDetailsEvolutionCell.Entity CreateLimitBreakCellEntity(ModelCharacter character)
    {
        var isOver = character.IsMaxLimitBreakCount || character.IsMaterialCharacter();
        var count = isOver ? 0 : _characterRepository.GetLimitBreakMaterialCount(character, _parties.FindMemberIds());
        return new()
        {
            materialType = MaterialType.LIMIT_BREAK,
            possessionAmount = isOver ? null : [count, 1],
            isMessage = count > 0,
            isMax = isOver,
            hasPersonalMaterial = character.LimitBreakMaterialCharacterId > 0,
            limitBreakCharacter =
                Sample(character.LimitBreakMaterialThumbnail, character.Rarity, character.Attribute),
            limitBreakMaterial = Sample(
                "LimitBreak" + GetAttributeName(character.Attribute), character.Rarity, character.Attribute),
            button =
            {
                onClick = () => GoToGrowth(
                    limitBreakState,
                    new TmpCharacterLimitBreakStateConfig { SelectedCharacterId = character.CharacterId }),
            },
            helpButton = { onClick = () => ShowTips("CHARACTER_LIMITBREAK_TUTORIAL_ID") },
        };
    }

    private XIUICharacterDetailsEvolutionCell.Entity CreateAwakeningCellEntity(ModelCharacter character)
    {
        var item = ItemsOf(ItemCategory.CharacterAwake).FirstOrDefault();
        var required = _defineValueRepository.GetInt("CHARACTER_AWAKE_REQUIRED_ITEM_VALUE");
        var isOffered = IsAwakeningButtonEnable(character);
        var missing = isOffered ? GrowthRecords.LackToAwaken(character) : "";
        return new()
        {
            materialType = MaterialType.AWAKENING,
            missing = missing,
            possessionAmount = isOffered && missing == "" ? [item?.Quantity ?? 0, required] : null,
            isMessage = isOffered && _itemRepository.IsCanAwakening(character, required),
            isMax = !isOffered,
            awakeningMaterial =
                { thumb = item?.Icon, button = { onClick = () => Screen.ShowItemDetailsModal(item?.MasterId ?? 0) } },
            button =
            {
                onClick = () =>
                    GoToGrowth(
                        awakeState, new CharacterAwakeStateConfig { SelectedCharacterId = character.CharacterId }),
            },
            helpButton = { onClick = () => ShowTips("CHARACTER_AWAKE_TUTORIAL_ID") },
        };
    }

    private static bool IsAwakeningButtonEnable(ModelCharacter character) =>
        !character.IsAwakening && !character.IsMaterialCharacter();

    private static string GetAttributeName(int attribute) =>
        (AttributeType)attribute is >= AttributeType.Earth and <= AttributeType.Wood and var element ? $"{element}"
            : "";

    /// <summary>A kind of material, without a level.</summary>
    private static XIUICharacterThumbnail.Entity Sample(string thumb, int rarity, int attribute = -1) =>
        new() { thumb = thumb, rarity = rarity, attributeIcon = attribute, displayStatus = UIConstant.StatusType.NONE };

    public void GoToEvolve() =>
        GoToGrowth(evolveState, new CharacterEvolveStateConfig { SelectedCharacterId = Selected.CharacterId });

    private void GoToGrowth<TConfig>(StateLink link, TConfig config) where TConfig : class =>
        Screen.Act(visit => Screen.SaveAndFadeOutTransition(link, visit, () =>
        {
            Screen.BackToEvolve = true;
            Screen.HandOn(config);
        }));

    private void ShowTips(string defineName) =>
        Screen.OpenWith(
            tipsModalState, new UITipsModalConfig { MasterTutorialId = _defineValueRepository.GetLong(defineName) });
}
