using static VkoUI.UIConstant;
using Cell = VkoUI.XIUICharacterSellCollectionCell.Entity;

namespace Tarnel;

/// <summary>
/// Says farewell to characters, for gold and what their lots bring. The choice lasts over a look at one.
/// </summary>
public sealed class CharacterSellCollectionState : CollectionState
{
    private const int HighRarity = 4;

    [Field] private readonly StateLink backState = null!, detailState = null!;
    [Field] private readonly GraphTemplate characterSellConfirmState = null!, characterSellResultState = null!;
    [Field] private readonly GraphTemplate possessionLimitExtendModalState = null!, itemDetailsModalState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly CharacterDomainService _characterDomainService = null!;
    [Inject] private readonly PartyMembership _parties = null!;
    [Inject] private readonly SpareCharacters _spares = null!;

    private readonly ViewModule<UICharacterSellCollectionView> _view = new();
    private readonly List<string> _selectedCharacterIdList = [];

    /// <summary>By kind of character: the least water and coins that one draw of its lots brings.</summary>
    private readonly Dictionary<long, (int Water, int Coins)> _leastDraws = [];
    private CharacterCollectionConfig _config = null!;

    private UICharacterSellCollectionView View => _view.View;
    private Cell[] Chosen => Array.FindAll(View.entity.cells!, cell => cell.isSelect);
    private ModelCharacter[] ChosenCharacters => [.. _selectedCharacterIdList.Select(_characterRepository.Require)];
    private int SelectionLimit => _defineValueRepository.GetInt("CHARACTER_SELL_MAX_SELECT_COUNT");

    public override void OnUpdateSortKey() => Act(RebuildAsync);
    public override void OnUpdateSortOrder() => Act(RebuildAsync);
    public override void OnUpdateFilter(bool isFiltered) => Act(RebuildAsync);

    protected override IRepository[] Needs =>
    [
        _characterRepository, _defineValueRepository, _itemRepository, _userStatusRepository, .. _parties.Repositories,
    ];

    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => View.cells;

    protected override void OnStateAwake()
    {
        HandOn(_config = new(this, CharacterCollectionConfig.BaseName));
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _rewardLoader.LoadMasterData().During(visit);
        await RebuildAsync(visit);
        View.In();
        await UncoverAsync(() => Leave(backState), visit);
    }

    private async Task RebuildAsync(CancellationToken visit)
    {
        var listed = await _characterRepository.GetOrLoadSellAsync(_config.Sort, _config.Filter).During(visit) ?? [];
        var members = _parties.FindMemberIds();
        Cell[] cells = [.. listed.Where(it => it.CharacterType != CharacterType.MainCharacter)
            .Select((it, id) => CreateCell(it, id, members))];
        var stillChosen = cells.Where(cell => cell.isSelect).Select(cell => cell.character.characterId).ToHashSet();
        _selectedCharacterIdList.RemoveAll(id => !stillChosen.Contains(id));
        View.Set(new()
        {
            cells = cells,
            displaySortKey = _config.Sort.Key,
            displaySortOrder = _config.Sort.Order,
            isFiltered = _config.Filter.IsFiltered,
            addButton = { onClick = ExtendLimit },
            sortButton = { onClick = AddSortState },
            filterButton = { onClick = AddFilterState },
            sellButton = { onClick = WarnOfRarity },
        });
        ShowLimit();
        UpdateTotals();
    }

    private Cell CreateCell(ModelCharacter character, int id, HashSet<string> members)
    {
        var thumbnail = _spares.ToThumbnail(character, members, _config.Sort.Key);
        var (least, draws) = (LeastDrawOf(character), character.CurrentLimitBreakCount + 1);
        var cell = new Cell
        {
            id = thumbnail.entityIndex = id,
            character = thumbnail,
            isSelect = thumbnail.overlay == ThumbnailOverlay.NONE
                && _selectedCharacterIdList.Contains(character.CharacterId),
            saleAmount = character.Price,
            statusWaterAmount = least.Water * draws,
            blackTazloCoinAmount = least.Coins * draws,
            button = { onLongTap = () => LookAt(character.CharacterId) },
        };
        cell.button.onClick = () => Toggle(cell);
        return cell;
    }

    private (int Water, int Coins) LeastDrawOf(ModelCharacter character)
    {
        if (_leastDraws.TryGetValue(character.MasterCharacterId, out var known)) return known;
        return _leastDraws[character.MasterCharacterId] = (
            Least(character.SellItemLotteryStatusWaterRewardIds, IsStatusWater),
            Least(character.SellItemLotteryBlackTazloCoinRewardIds, reward => reward.IsBlackTazloCoin));

        int Least(long[] rewardIds, Func<RewardInfo, bool> counts) =>
            _rewardLoader.LoadCharacterSellRewards(rewardIds, null).Where(counts).Min(reward => (int?)reward.Quantity)
                ?? 0;
    }

    private static bool IsStatusWater(RewardInfo reward) => reward.ItemCategory == (int)ItemCategory.StatusWater;

    private void Toggle(Cell cell)
    {
        if (cell.character.overlay != ThumbnailOverlay.NONE) return;
        if (!cell.isSelect && _selectedCharacterIdList.Count >= SelectionLimit)
        {
            Alert("General.Confirm", "Character.SelectSellCountMaxWarning", "General.Close");
            return;
        }
        cell.isSelect = !_selectedCharacterIdList.Remove(cell.character.characterId!);
        if (cell.isSelect) _selectedCharacterIdList.Add(cell.character.characterId!);
        View.OnUpdateCellAt(cell.id);
        UpdateTotals();
    }

    private void UpdateTotals()
    {
        var (entity, chosen) = (View.entity, Chosen);
        entity.selectedCount = [chosen.Length, Math.Min(entity.cells!.Length, SelectionLimit)];
        entity.totalAmount = chosen.Sum(cell => cell.saleAmount);
        entity.statusWaterAmount = chosen.Sum(cell => cell.statusWaterAmount);
        entity.blackTazloCoinAmount = chosen.Sum(cell => cell.blackTazloCoinAmount);
        View.OnUpdateSellAmounts();
    }

    private void WarnOfRarity() =>
        Warn(ChosenCharacters.Any(it => it.CurrentRarity >= HighRarity), "Character.SellHighRarityWarning",
            WarnOfGrowth);

    private void WarnOfGrowth() =>
        Warn(ChosenCharacters.Any(it => it.CurrentExp > 0), "Character.SelectSellRefined", Confirm);

    private void Warn(bool isDue, string message, Action goOn)
    {
        if (isDue) Ask("General.Confirm", message, goOn);
        else goOn();
    }

    private void Confirm() => OpenWith(characterSellConfirmState, new UICharacterSellConfirmModal.Entity
    {
        characters = Array.ConvertAll(Chosen, cell => cell.character),
        totalAmount = View.entity.totalAmount,
        statusWaterAmount = View.entity.statusWaterAmount,
        blackTazloCoinAmount = View.entity.blackTazloCoinAmount,
        decideButton = { onClick = () => Act(SellAsync) },
    });

    /// <summary>What the lots have brought is told from the player's items before and after.</summary>
    private async Task SellAsync(CancellationToken visit)
    {
        var (ids, totals) = (_selectedCharacterIdList.ToArray(), View.entity);
        var possible = _rewardLoader.LoadCharacterSellRewards(
            ChosenCharacters.SelectMany(it => it.SellItemLotteryRewardIds).Distinct(), null)
            .DistinctBy(reward => reward.RewardItemId).Select(reward => (Reward: reward, Before: Held(reward)))
            .ToList();
        await _spares.StripAsync(ids).During(visit);
        await _characterDomainService.RequestCharacterSellAsync(ids).During(visit);
        foreach (var (reward, before) in possible) reward.Quantity = Held(reward) - before;
        OpenWith(characterSellResultState, new UICharacterSellResultModal.Entity
        {
            sellCharNum = ids.Length,
            sellResultAmount = totals.totalAmount,
            items = [.. possible.Where(it => it.Reward.Quantity > 0).Select(it => CreateRewardCell(it.Reward))],
            messageFormat = _messageRepository.GetMessage(
                totals.statusWaterAmount + totals.blackTazloCoinAmount > 0 ? "Shop.CharacterSellRewardItem"
                    : "Shop.CharacterSellReward"),
        });
        await MainList.KeepPlaceAsync(() => RebuildAsync(visit));

        int Held(RewardInfo reward) => _itemRepository.GetSync(reward.RewardItemId)?.Quantity ?? 0;
    }

    private XIUICharacterSellResultRewardCell.Entity CreateRewardCell(RewardInfo reward) => new()
    {
        reward = reward.ToThumbnailEntity(
            () => OpenWith(itemDetailsModalState, new ItemDetailsModalConfig { ItemId = reward.RewardItemId })),
        amount = Wording.Culture.Number(reward.Quantity),
        animationFlag = IsStatusWater(reward),
    };

    private void LookAt(string characterId) =>
        Leave(detailState, () => HandOn(GrowthRecords.LookAt(characterId)));

    private void ExtendLimit() => OpenWith(
        possessionLimitExtendModalState,
        new PossessionLimitExtendModalConfig { RewardType = RewardType.Character, OnExpandComplete = ShowLimit });

    private void ShowLimit()
    {
        var status = _userStatusRepository.GetUserStatus();
        View.count.Set(View.entity.count = [_characterRepository.Models.Count, status.GetLimitCharacterHasCount()]);
        View.addButton.SetEnabled(status.CanExtendCharacterPossessionCount());
    }
}
