using static Tarnel.AumraBoardRefineInfo;
using static VkoUI.XIUIAumraBoardPanelCell;
using static VkoUI.XIUIAumraBoardStatusIcon;

namespace Tarnel;

/// <summary>The tab of the Aumra board.</summary>
public sealed class CharacterBoardTab : CharacterDetailPart
{
    [Field] private readonly GraphTemplate aumraBoardUnlockConfirmState = null!, aumraBoardUnlockResultState = null!;
    [Field] private readonly GraphTemplate aumraBoardBulkUnlockResultState = null!, hcShopState = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;

    private XIUICharacterDetailsAumraBoard BoardTab => Details.aumraBoardContainer;
    private XIUIAumraBoardPanelCell.Entity[] PanelCells => BoardTab.entity.panels ?? [];
    private UserItem[] BoardItems => ItemsOf(ItemCategory.AumraBoard);

    public XIUICharacterDetailsAumraBoard.Entity CreateAumraBoardContainerEntity(ModelCharacter character)
    {
        // The wheel stays where the player has turned it.
        var entity =
            new XIUICharacterDetailsAumraBoard.Entity { currentStatusType = BoardTab.entity.currentStatusType };
        if (character.IsMaterialCharacter()) return entity;
        var (wheel, items) = (entity.statusCircle, BoardItems);
        (wheel.hp, wheel.mp, wheel.physicalAttack, wheel.physicalDefence, wheel.magicAttack, wheel.magicDefence,
            wheel.luck) =
            SevenStatuses.Of(type => CreateStatusIcon(type, character, items));
        wheel.onFocus = type =>
        {
            entity.currentStatusType = type;
            BoardTab.panels.Set(entity.panels = CreateAumraBoardPanelCellEntity((StatusType)type, Selected));
            FocusFirstLockPanel();
        };
        entity.panels = CreateAumraBoardPanelCellEntity((StatusType)entity.currentStatusType, character);
        entity.rarity = character.CurrentRarity;
        entity.bulkUnlockButton.onClick = () => ShowAumraBoardUnlockConfirmModal(FindBulkPanelIds(Selected));
        return entity;
    }

    public XIUIBadge.Entity CreateBadge(ModelCharacter character) => new()
    {
        badgeType = Screen.IsOpen(CharacterDetailConfig.TabType.AumraBoard, character) ? XIUIBadge.BadgeType.VALUE
            : XIUIBadge.BadgeType.NONE,
        badgeValue = character.GetCanUnlockAumraBoardPanelCount(BoardItems),
    };

    private XIUIAumraBoardStatusIcon.Entity CreateStatusIcon(
        StatusType type, ModelCharacter character, UserItem[] items)
    {
        var isMax = character.IsAumraBoardAllUnlockedByStatusType(type);
        return new()
        {
            iconStatus = isMax ? AumraBoardStatusCircleIcon.AUMRA_STATUS_MAX_ICON
                : AumraBoardStatusCircleIcon.AUMRA_STATUS_NORMAL_ICON,
            unlockRate = isMax ? _messageRepository.GetMessage("General.Max") : character.GetAumraBoardUnlockRate(type),
            hasUnlockablePanel = character.CanUnlockAumraBoardPanelByStatusType(type, items),
            isMax = isMax,
        };
    }

    /// <summary>A panel is marked where it can be paid with what those above it leave.</summary>
    private XIUIAumraBoardPanelCell.Entity[] CreateAumraBoardPanelCellEntity(StatusType type, ModelCharacter character)
    {
        var stock = CopyOf(BoardItems);
        return [.. character.ModelAumraBoardPanels.Where(panel => panel.StatusType == type).Select(CreateCell)];

        XIUIAumraBoardPanelCell.Entity CreateCell(ModelAumraBoardPanel panel, int index)
        {
            var id = panel.MasterAumraBoardPanelId;
            var isOpen = character.IsAumraBoardPanelUnlocked(id);
            return new()
            {
                statusIcon = (UIConstant.StatusType)type,
                entityIndex = index,
                masterAumraBoardPanelId = id,
                name = GetPanelName(panel.RewardType, panel.RewardValue),
                conditionalOpeningMessage =
                    _messageRepository.GetMessage("AumraBoard.BlockMessage", panel.RequiredLevel),
                unlockState = isOpen ? UnlockState.UNLOCKED : UnlockState.LOCK,
                cellLockType = isOpen ? CellLockType.OPENED
                    : character.IsAumraBoardPanelUnlockedEnoughRequiredLevel(id) ? CellLockType.NOT_OPEN
                    : CellLockType.CONDITIONAL_OPENING,
                canUnlock = !isOpen && TryTake(character, id, stock),
                materials = [.. NeedsOf(character, id).Select(CreateMaterialCell)],
                onClick = () => OnClickPanel(index),
            };
        }
    }

    private XIUIAumraBoardUnlockMaterialCell.Entity CreateMaterialCell(UnlockMaterialCell need) => new()
    {
        masterAumraBoardItemId = need.masterAumraBoardItemId,
        thumb = need.thumb,
        possessionAmount = need.possessionAmount,
        requiredAmount = need.requiredAmount,
        isEnoughAmount = need.isEnoughAmount,
        requiredGemAmount = need.requiredGemAmount,
        button = { onClick = () => Screen.ShowItemDetailsModal(need.masterAumraBoardItemId) },
    };

    private string GetPanelName(AumraBoardRewardType type, long value) => type switch
    {
        AumraBoardRewardType.None => "",
        AumraBoardRewardType.PassiveSkill => _masters.PassiveSkill.Find(value)?.Name ?? "",
        _ => _messageRepository.GetMessage($"AumraBoard.RewardType.{type}", value),
    };

    private IEnumerable<UnlockMaterialCell> NeedsOf(ModelCharacter character, long panelId) =>
        from need in character.FindRequiredAumraBoardItemList(panelId)
        let item = _itemRepository.GetSync(need.Key)
        where item is not null
        select new UnlockMaterialCell(
            need.Key, item.Icon ?? "", item.Quantity >= need.Value, item.Quantity, need.Value, item.Value);

    private static UserItem[] CopyOf(UserItem[] items) =>
        Array.ConvertAll(items, item => new UserItem(item.MasterId, item.Quantity, item.Master));

    /// <summary>Takes what a panel needs out of a copy of the player's items, if level and items suffice.</summary>
    private static bool TryTake(ModelCharacter character, long panelId, UserItem[] stock)
    {
        if (!character.CanUnlockAumraBoardPanelById(panelId, stock)) return false;
        var needs = character.FindRequiredAumraBoardItemList(panelId);
        foreach (var item in stock) item.Update(item.Quantity - needs.GetValueOrDefault(item.MasterId));
        return true;
    }

    private long[] FindBulkPanelIds(ModelCharacter character)
    {
        var stock = CopyOf(BoardItems);
        return [.. character.FindBulkRefinePanelIdList(stock).TakeWhile(id => TryTake(character, id, stock))];
    }

    public void SetLockBulkUnlockButton(ModelCharacter character) =>
        BoardTab.SetLockBulkUnlockButton(FindBulkPanelIds(character) is []);

    private int GetFirstLockPanelIndex() =>
        Math.Max(0, Array.FindIndex(PanelCells, cell => cell.unlockState == UnlockState.LOCK));

    /// <summary>The last lit star stays in sight above it.</summary>
    public void FocusFirstLockPanel() => BoardTab.panels.SetFocus(GetFirstLockPanelIndex() - 1);

    /// <summary>It opens every panel down to the one that is tapped.</summary>
    private void OnClickPanel(int index)
    {
        if (PanelCells[index].cellLockType != CellLockType.NOT_OPEN) return;
        var chosen = PanelCells[..(index + 1)].Where(cell => cell.unlockState == UnlockState.LOCK);
        Mark(index);
        ShowAumraBoardUnlockConfirmModal([.. chosen.Select(cell => cell.masterAumraBoardPanelId)]).Ended += () =>
            Mark(-1);

        void Mark(int marked)
        {
            if (Screen.token.IsCancellationRequested) return;
            foreach (var cell in PanelCells) cell.isSelected = cell.entityIndex == marked;
            BoardTab.panels.Refresh();
        }
    }

    private SubStateModule ShowAumraBoardUnlockConfirmModal(long[] panelIds)
    {
        var info =
            new AumraBoardRefineInfo { PossessionGemAmount = _pointRepository.GetGemSync()?.CurrentQuantity ?? 0 };
        info.MasterAumraBoardPanelIds.AddRange(panelIds);
        info.UnlockMaterialCells.AddRange(panelIds.SelectMany(id => NeedsOf(Selected, id)));
        return Screen.OpenWith(aumraBoardUnlockConfirmState, new AumraBoardRefineConfig
        {
            RefineInfo = info,
            OnUnlockConfirmClickUnlock = () => Screen.Act(visit => OnUnlockConfirmClickUnlock(info, visit)),
            OnUnlockConfirmClickPurchase = () =>
                Screen.OpenWith(hcShopState,
                    new HcShopTopStateParam { OnClose = () => ShowAumraBoardUnlockConfirmModal(panelIds) }),
        });
    }

    private async Task OnUnlockConfirmClickUnlock(AumraBoardRefineInfo info, CancellationToken visit)
    {
        var ids = info.MasterAumraBoardPanelIds;
        await _characterDomainService.RequestCharacterAumraBoardRefineAsync(
            Selected.CharacterId, [.. ids], info.IsUseGem)
            .During(visit);
        Screen.Refresh();
        var areSkills = Selected.ModelAumraBoardPanels.Where(panel => ids.Contains(panel.MasterAumraBoardPanelId))
            .Select(panel => panel.RewardType == AumraBoardRewardType.PassiveSkill).ToHashSet();
        info.IsShowAllViews = areSkills.Count > 1;
        ShowResult(areSkills.Contains(false) ? ViewBulkRewardType.Status : ViewBulkRewardType.Skill);

        void ShowResult(ViewBulkRewardType kind)
        {
            info.ViewRewardType = kind;
            Screen.OpenWith(ids.Count == 1 ? aumraBoardUnlockResultState : aumraBoardBulkUnlockResultState,
                new AumraBoardRefineConfig
            {
                RefineInfo = info, OnBulkUnlockResultContinueDisplay = () => ShowResult(ViewBulkRewardType.Skill),
            });
        }
    }
}
