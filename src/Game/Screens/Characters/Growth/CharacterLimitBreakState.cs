/*
 * Lets the player choose materials for one character, previews the result and carries out the
 * limit break. Each choice changes the list of ids and then runs UpdateResultStatus, which
 * recomputes the level cap, cost, material cells and skill pane from that list. Confirm opens a
 * modal whose callback comes back to OnLimitBreakConfirmed. That strips the materials, sends the
 * request, rebuilds the view and opens the result.
 */
using static VkoUI.UIConstant;
using Cell = VkoUI.XIUICharacterSelectableCell.Entity;

namespace Tarnel;

/// <summary>Each material that one character takes in raises its level cap and improves a skill.</summary>
public sealed class CharacterLimitBreakState : CharacterGrowthScreenState
{
    [Field] private readonly GraphTemplate limitBreakConfirmModalState = null!, limitBreakResultModalState = null!;
    [Inject] private readonly TmpCharacterLimitBreakStateConfig _config = null!;

    private readonly ViewModule<UICharacterLimitBreakView> _view = new();

    /// <summary>In the order in which they were chosen.</summary>
    private readonly List<string> _selectedMaterials = [];

    protected override MasterTutorialIds Tips => MasterTutorialIds.DoneTutorialCharacterLimitBreak;

    private UICharacterLimitBreakView View => _view.View;
    /// <summary>
    /// Looked up at each use instead of being kept, so that code after the request reads what the
    /// repository then holds.
    /// </summary>
    private ModelCharacter Target => _characterRepository.Require(_config.SelectedCharacterId!);

    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => View.materials;

    protected override bool Show()
    {
        // Without a target the base class goes straight back, so nothing below has to deal with a
        // missing character.
        if (_characterRepository.GetSync(_config.SelectedCharacterId ?? "") is not { } target) return false;
        // The pattern fails for a missing character as well as for a locked one, so both drop out
        // of the choice before it is counted.
        _selectedMaterials.RemoveAll(id => _characterRepository.GetSync(id) is not { IsLocked: false });
        Arm(View.unitPreview, target);
        // This has to come before UpdateResultStatus, which writes its figures into the view's
        // entity.
        View.Initialize(CreateEntity(target));
        UpdateResultStatus();
        return true;
    }

    private UICharacterLimitBreakView.Entity CreateEntity(ModelCharacter target) => new()
    {
        tabContents = [.. Enumerable.Range(1, LimitBreakGains.Count).Select(count =>
                new XIUILimitBreakCountButton.Entity
            {
                limitBreakCount = count,
                isLimitBreak = target.CurrentLimitBreakCount >= count,
                button = { onClick = () => SetSelectedSkill(count) },
            })],
        targetCharacter = target.ToThumbnail(),
        unitPreview = target.UnitPreviewAssetPath,
        currentLevel = [target.CurrentLevel, target.CurrentMaxLevelByRarityAndLimitBreak()],
        limitBreakCount = target.CurrentLimitBreakCount,
        limitBreakButton = { onClick = Confirm },
    };

    /// <summary>
    /// Shows the skill of one limit break before and after it. It serves the tabs and
    /// UpdateResultStatus alike. A count of 0 is allowed and gives an empty title and empty skills.
    /// </summary>
    private void SetSelectedSkill(int count)
    {
        var entity = View.entity;
        entity.skillOptionTitle = _messageRepository.GetMessage("Character.LimitBreak.SkillOptionTitle", count);
        entity.skillOption = LimitBreakGains.GetSkillOption(count);
        entity.skill = LimitBreakGains.CreateLimitBreakSkillEntity(Target, count, isAfter: false);
        entity.resultSkill = LimitBreakGains.CreateLimitBreakSkillEntity(Target, count, isAfter: true);
        View.UpdateTabButtonSkill();
    }

    /// <summary>
    /// Whom the player would miss most stands last. Once as many are chosen as it can still take, all others are grey.
    /// </summary>
    private void UpdateMaterialCharacterList()
    {
        var (target, members) = (Target, _parties.FindMemberIds());
        // The keys apply in turn: untouched characters come first, then fewer limit breaks, then
        // lower levels. The negated id puts the higher one first among equals, such as 200 before
        // 100.
        var materials = _characterRepository.GetsSync(
            other => !other.IsEvolveMaterialCharacter() && target.CanUsedAsLimitBreakMaterial(other))
            .SortedBy(SortOrder.ORDER_BY_ASCENDING, it => it.HasGrown || it.WearsAnything ? 1 : 0,
                it => it.CurrentLimitBreakCount, it => it.CurrentLevel, it => -it.MasterCharacterId);
        // The cells are rebuilt at every change, because one choice can alter the others. With two
        // breaks remaining, the second choice greys all cells that are not chosen, and taking one
        // back frees them again.
        View.entity.materials = [.. materials.Select((material, index) =>
        {
            var cell = CreateCell(_spares.ToThumbnail(material, members), index, OnClickMaterial);
            cell.isSelect = _selectedMaterials.Contains(material.CharacterId);
            if (!cell.isSelect && _selectedMaterials.Count >= target.RemainingLimitBreakCount)
                cell.character.overlay = ThumbnailOverlay.DISABLED;
            return cell;
        })];
        View.UpdateMaterials();
    }

    private void OnClickMaterial(Cell cell)
    {
        // Any overlay blocks the tap, which is how the greyed cells keep the choice within the
        // remaining breaks.
        if (cell.character.overlay != ThumbnailOverlay.NONE) return;
        var id = cell.character.characterId!;
        // Remove succeeds only for a chosen material, so taking one back needs no question.
        // Otherwise the id is added only when the callback runs, and a declined question leaves
        // the choice as it was.
        if (_selectedMaterials.Remove(id)) UpdateResultStatus();
        else AskToUse(_characterRepository.Require(id), () =>
        {
            _selectedMaterials.Add(id);
            UpdateResultStatus();
        });
    }

    private void UpdateResultStatus()
    {
        var (entity, target, chosen) = (View.entity, Target, _selectedMaterials.Count);
        entity.resultLimitBreakCount = target.CurrentLimitBreakCount + chosen;
        // The second number is the cap at the forecast count; the current level stays as it is.
        entity.resultLevel =
            [target.CurrentLevel, target.Growth.CapOf(target.CurrentRarity, entity.resultLimitBreakCount)];
        entity.isMaxLimitBreakCount = chosen >= target.RemainingLimitBreakCount;
        entity.limitBreakButton.amount = target.Growth.LimitBreakCost(chosen);
        entity.limitBreakButton.isEnoughAmount = Gold >= entity.limitBreakButton.amount;
        // At least one material is required, so the button stays off with an empty choice however
        // much gold there is.
        entity.canLimitBreak = chosen > 0 && entity.limitBreakButton.isEnoughAmount;
        UpdateMaterialCharacterList();
        // Moves the skill pane to the break that the choice would reach, replacing a tab picked by
        // hand. With a target at 1 and two materials chosen, it shows break 3.
        SetSelectedSkill(entity.resultLimitBreakCount);
        View.UpdateResult();
    }

    /// <summary>
    /// The modal gets a copy of the ids, so its forecast does not depend on later changes to this
    /// list.
    /// </summary>
    private void Confirm() => OpenWith(limitBreakConfirmModalState, new CharacterLimitBreakConfirmModalConfig
    {
        TargetCharacterId = Target.CharacterId,
        MaterialCharacterIds = [.. _selectedMaterials],
        OnLimitBreakConfirmed = () => Act(OnLimitBreakConfirmed),
    });

    private async Task OnLimitBreakConfirmed(CancellationToken visit)
    {
        // Copied before the first await, so both requests name the same characters.
        var materials = _selectedMaterials.ToArray();
        // Stripping comes first. If it fails, the exception skips the limit break and the choice
        // is kept.
        await _spares.StripAsync(materials).During(visit);
        await _characterDomainService.RequestCharacterLimitBreakAsync(Target.CharacterId, materials).During(visit);
        // Cleared before the view is rebuilt, or the used materials would still count towards the
        // forecast and the cost.
        _selectedMaterials.Clear();
        MainList.KeepPlace(() =>
        {
            // The new entity carries no result figures, so UpdateResultStatus must follow at once
            // to fill them in.
            View.Set(CreateEntity(Target));
            UpdateResultStatus();
        });
        OpenWith(limitBreakResultModalState,
            new CharacterLimitBreakResultModalConfig { TargetCharacterId = Target.CharacterId });
    }
}
