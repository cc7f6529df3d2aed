namespace Tarnel;

/// <summary>What the screens of a character's growth all show in the same way.</summary>
public static class GrowthRecords
{
    /// <summary>The motions of one who has grown.</summary>
    public static List<string> Cheer => ["Normal_Appeal1", "Normal_QtrFront_Idle"];

    /// <summary>Results show no figure of a material.</summary>
    public static string FigureOf(ModelCharacter character) =>
        character.IsMaterialCharacter() ? "" : character.UnitPreviewAssetPath;

    /// <summary>The experience within the level; full at the cap.</summary>
    public static DefaultGageDataComponent.Entity ExpGaugeOf(ModelCharacter character)
    {
        var span = Math.Max(character.NextLevelExpMax(), 1);
        return new() { max = span, value = span - character.NextLevelExp() };
    }

    /// <param name="beside">What is added to the values before and after alike.</param>
    public static XIUICharacterRefineParameter.Entity GainOf(
        ModelCharacter character, StatusType type, int beside = 0) =>
        XIUICharacterRefineParameter.Between(
            character.GetBeforeStatusParamValue(type) + beside, character.GetCurrentStatusParamValue(type) + beside);

    /// <summary>Adds who it is, and its thumbnails before and after the star that it has just won.</summary>
    public static T WithNewStar<T>(this T entity, ModelCharacter character) where T : UIRarityResultModal.Entity
    {
        (entity.name, entity.nickName, entity.unitPreview) = (character.Name, character.Title, FigureOf(character));
        (entity.attributeIcon, entity.weaponIcon) = (character.Attribute, character.EquippedWeaponType);
        (entity.exp, entity.expGauge) = (character.NextLevelExp(), ExpGaugeOf(character));
        (entity.character, entity.resultCharacter) = (character.ToThumbnail(), character.ToThumbnail());
        (entity.character.rarity, entity.character.parameterValue) = (character.BeforeRarity, character.BeforeLevel);
        entity.character.isAwakening = character.IsBeforeAwakening;
        return entity;
    }

    /// <summary>Puts a weapon into the hand of the figure, if that is there yet.</summary>
    public static void Arm(this XIUILoadSceneObjectRender preview, MasterWeapon? weapon)
    {
        if (weapon is not null && preview.figure is { } figure)
            WeaponUtils.AttachCharacterWeaponLocal(weapon, figure).Forget("Changing the weapon");
    }

    /// <summary>Says which level a character still lacks to evolve; nothing for one that is ready.</summary>
    public static string LackToEvolve(ModelCharacter character) => character.CanEvolve() ? ""
        : LocalizeTranslator.Translate(
            "Growth.Lacks", LocalizeTranslator.Translate("Growth.Lacks.Level", character.LevelToEvolve));

    /// <summary>Says what a character still lacks to awaken; nothing for one that is ready.</summary>
    public static string LackToAwaken(ModelCharacter character)
    {
        var lacks = string.Join(LocalizeTranslator.Translate("Growth.Lacks.And"), Lacks());
        return lacks == "" ? "" : LocalizeTranslator.Translate("Growth.Lacks", lacks);

        IEnumerable<string> Lacks()
        {
            var level = character.GetMaxLevelByRarityAndLimitBreak();
            if (character.CurrentRarity < character.MaxRarity)
                yield return LocalizeTranslator.Translate("Growth.Lacks.Stars", character.MaxRarity);
            if (!character.IsMaxLimitBreakCount)
                yield return LocalizeTranslator.Translate("Growth.Lacks.Breaks", character.RemainingLimitBreakCount);
            if (character.CurrentLevel < level) yield return LocalizeTranslator.Translate("Growth.Lacks.Level", level);
            if (!character.IsAllAumraBoardPanelUnlocked())
                yield return LocalizeTranslator.Translate("Growth.Lacks.Board");
        }
    }

    /// <summary>For a look at a material that changes nothing but its lock.</summary>
    public static CharacterDetailConfig LookAt(string? characterId) => new()
    {
        SelectedCharacterId = characterId,
        SelectedListType = CharacterDetailConfig.ListType.Single,
        FirstViewType = CharacterDetailConfig.ViewType.DetailOnly,
    };
}
