namespace Tarnel;

/// <summary>
/// A screen on which a character grows beyond its cap, for gold. Each has a graph of its own, so what is chosen lasts
/// over a look at another character and no longer.
/// </summary>
public abstract class CharacterGrowthScreenState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!, characterDetailState = null!;

    [Inject] protected readonly CharacterRepository _characterRepository = null!;
    [Inject] protected readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] protected readonly CharacterDomainService _characterDomainService = null!;
    [Inject] protected readonly PartyMembership _parties = null!;
    [Inject] protected readonly SpareCharacters _spares = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;

    protected int Gold => _pointRepository.GetGoldSync()?.CurrentQuantity ?? 0;

    /// <summary>The pages that explain it at the first visit.</summary>
    protected abstract MasterTutorialIds Tips { get; }

    /// <summary>Fills the view and plays it in. False where there is nothing to show.</summary>
    protected abstract bool Show();

    protected override IRepository[] Needs =>
        [_characterRepository, _defineValueRepository, _pointRepository, .. _parties.Repositories];

    protected sealed override async Task RunAsync(CancellationToken visit)
    {
        if (!Show())
        {
            Follow(backState);
            return;
        }
        await UncoverAsync(() => Leave(backState), visit);
        await _tutorialModalPresenter.ShowIfNeedAsync(Tips, this);
    }

    protected void TransitionCharacterDetail(string? characterId) =>
        Leave(characterDetailState, () => HandOn(GrowthRecords.LookAt(characterId)));

    /// <summary>At once, or after a question where the player has put work into that character.</summary>
    protected void AskToUse(ModelCharacter material, Action use)
    {
        if (material.HasGrown) Ask("General.ChoiceConfirm", "Character.UsingRefinedCharacterConfirmModal", use);
        else use();
    }

    /// <summary>A cell that a long tap looks at.</summary>
    protected XIUICharacterSelectableCell.Entity CreateCell(
        XIUICharacterThumbnail.Entity thumbnail, int index, Action<XIUICharacterSelectableCell.Entity> onClick)
    {
        var cell = new XIUICharacterSelectableCell.Entity
            { character = thumbnail, entityIndex = thumbnail.entityIndex = index };
        cell.button.onClick = () => onClick(cell);
        cell.button.onLongTap = thumbnail.button.onLongTap = () => TransitionCharacterDetail(thumbnail.characterId);
        return cell;
    }

    /// <summary>Has a figure hold the character's weapon, once it is there.</summary>
    protected static void Arm(XIUILoadSceneObjectRender figure, ModelCharacter character)
    {
        figure.onComplete = () => figure.Arm(character.GetEquippedMasterWeapon());
        figure.onComplete();
    }
}
