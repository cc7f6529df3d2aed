namespace Tarnel;

/// <summary>A character that the player doesn't own.</summary>
public sealed class CharacterDetailPreviewConfig
{
    public long SelectedMasterCharacterId { get; set; }
}

public sealed class CharacterStatusWaterResultModalConfig
{
    public string? SelectedCharacterId { get; set; }
    public Action? OnClose { get; set; }
}

public sealed class CharacterWeaponChangeModalConfig
{
    public string? SelectedCharacterId { get; set; }

    /// <summary>The weapon has been changed.</summary>
    public Action? Callback { get; set; }
}

public sealed class AumraBoardRefineConfig
{
    public AumraBoardRefineInfo? RefineInfo { get; set; }
    public Action? OnUnlockConfirmClickUnlock { get; set; }
    public Action? OnUnlockConfirmClickPurchase { get; set; }
    public Action? OnBulkUnlockResultContinueDisplay { get; set; }
    public Action? OnRemoveUnlockConfirmState { get; set; }
    public Action? OnRemoveUnlockResultState { get; set; }
    public Action? OnRemoveBulkUnlockResultState { get; set; }
}

public sealed class CharacterCostumeChangeModalConfig
{
    /// <summary>The costume has been changed.</summary>
    public Action? Callback { get; set; }
}

public sealed class CharacterStrategyChangeModalStateParam
{
    /// <summary>The strategy has been changed.</summary>
    public Action? Callback { get; set; }
}

/// <summary>A level-up, as its result modal is told of it.</summary>
public sealed class CharacterRefineResult
{
    public string? CharacterId { get; set; }
    public UIConstant.RefineSuccess SuccessStatus { get; set; }
    public Action? RemoveResultState { get; set; }

    /// <summary>Runs as the modal closes, if the character can evolve now.</summary>
    public Action? TransitionEvolveState { get; set; }
}

/// <summary>The message that a character has taken another weapon.</summary>
public sealed record CharacterDetailCommand;
