namespace Tarnel;

/// <summary>A character that the player needn't own, at level 1. Only its card and its voice answer.</summary>
public sealed class CharacterDetailPreviewState : CharacterCardScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Inject] private readonly CharacterSpeciesRepository _characterSpeciesRepository = null!;
    [Inject] private readonly CharacterDetailPreviewConfig _config = null!;

    protected override IRepository[] Needs => [_characterSpeciesRepository];

    protected override Task RunAsync(CancellationToken visit)
    {
        var species = _characterSpeciesRepository.Require(_config.SelectedMasterCharacterId);
        ArrangeViews();
        SetCard(species, XIUILoadCardEffectRender.PositionType.CharacterDetail);
        var figure = Details.detailsContainer.status.unitPreview;
        figure.onComplete = null;

        // One that is still there may hold the weapon of the player's own copy.
        figure.Set("");
        Details.ResetInitialize();
        Details.Set(new()
        {
            detailsContainer = CreateDetailsContainerEntity(species),
            aumraBoardContainer = { currentStatusType = Details.aumraBoardContainer.entity.currentStatusType },
        });
        SetEditable(false);
        Details.detailsContainer.SetLockButtonEnabled(false);
        Details.detailsContainer.status.statusDetailsButton.isLock = true;
        SetVisibleCard(true);
        ShowDetails(true);
        return UncoverAsync(() => Leave(backState), visit, BackgroundOf(species));
    }

    private XIUICharacterDetails.Entity CreateDetailsContainerEntity(ModelCharacterSpecies species)
    {
        var entity = CreateDetails(species);
        var (status, grows) = (entity.status, !species.IsLimitBreakMaterialCharacter());
        entity.weaponIcon = species.WeaponType;
        (status.hp, status.mp, status.physicalAttack, status.physicalDefence, status.magicAttack, status.magicDefence,
            status.luck) =
            SevenStatuses.Of(type => new XIUICharacterDetailsStatusParameter.Entity { value = species.Min[type] });
        entity.skill = new()
        {
            specialAttack = Skill(SkillNumber.Special),
            skill1 = Skill(SkillNumber.Skill_1),
            skill2 = Skill(SkillNumber.Skill_2),
            passiveSkills = [new() { isUnlocked = !entity.isMaterial }, new() { isUnlocked = !entity.isMaterial }],
        };
        entity.commonStatus = new()
        {
            level = [1, grows ? species.GetMaxLevelByRarity() : 1],
            exp = grows ? species.NextLevelExp() : 0,
            expGauge = { value = grows ? 0 : 1 },
            rarity = species.Rarity,
            maxRarity = species.MaxRarityAwakeOrEvolve,
        };
        return entity;

        XIUICharacterDetailsSkillCell.Entity Skill(SkillNumber number) => entity.isMaterial ? new() : new()
        {
            level = 1,
            name = species.GetSkillName(number),
            description = species.GetSkillDescription(number),
            icon = number == SkillNumber.Special ? "" : species.GetSkillIcon(number),
            mp = number == SkillNumber.Special ? 0 : species.GetSkillMp(number),
            isUnlocked = true,
        };
    }
}
