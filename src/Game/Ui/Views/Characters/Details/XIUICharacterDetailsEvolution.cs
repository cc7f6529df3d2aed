using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>The tab of the three ways beyond a level cap.</summary>
public sealed partial class XIUICharacterDetailsEvolution : XIUICustomBase
{
    [Part] public readonly XIUICharacterDetailsEvolutionCell evolutionCell, limitBreakCell, awakeningCell;
}

/// <summary>One of them: what it takes, how much of that there is, and the way to its screen.</summary>
public sealed partial class XIUICharacterDetailsEvolutionCell : XIUICustomBase
{
    public enum MaterialType { EVOLUTION, LIMIT_BREAK, AWAKENING }

    [Part] public readonly XIUIButtonExtends helpButton;
    [Part] public readonly XIUICharacterThumbnail evolutionRarity, evolutionMaterial;
    [Part] public readonly XIUICharacterThumbnail limitBreakCharacter, limitBreakMaterial;
    [Part] public readonly XIUIThumbnail awakeningMaterial;

    /// <summary>What this character still lacks for it; else the cell says what it is for.</summary>
    [Part] public readonly XIUIText missing;

    /// <summary>Owned and required; none where this way is shut.</summary>
    [Part<int[]>] public readonly XIUIText possessionAmount;
    [Part] public readonly XIUIButtonExtends button;

    /// <summary>A frame for each of the three ways.</summary>
    [Field] private readonly XIUIFrame _materials;
    [Field] private readonly SceneObject _about, _messageLabel, _lockCell, _possessionAmountFrame, _completed;

    /// <summary>The notice that it can be done now.</summary>
    public void SetActiveMessageLabel(bool isActive) => _messageLabel.ActiveSelf = entity.isMessage = isActive;

    public override void OnSet()
    {
        SetActiveMessageLabel(entity.isMessage);
        _about.ActiveSelf = string.IsNullOrEmpty(entity.missing);
        _possessionAmountFrame.ActiveSelf = !entity.isMax && entity.possessionAmount is not null;
        _completed.ActiveSelf = entity.isMax;
        _materials.Set(entity is { isMax: true, materialType: MaterialType.EVOLUTION } ? -1 : (int)entity.materialType);
        limitBreakMaterial.SetActive(!entity.hasPersonalMaterial);
        _lockCell.ActiveSelf = entity.isLock;
        possessionAmount.FormatText = entity.possessionAmount is [var owned, var required, ..] && owned < required
            ? StyleFormat.NOT_ENOUGH_AMOUNTS
            : StyleFormat.AMOUNTS;
        possessionAmount.Refresh();
        button.isLock = entity.possessionAmount is null;
    }

    public partial class Entity
    {
        public MaterialType materialType;
        public bool isLock, isMessage, isMax, hasPersonalMaterial;
    }
}
