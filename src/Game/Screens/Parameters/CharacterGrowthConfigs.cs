namespace Tarnel;

/// <summary>Who is chosen when the screen opens; like its two kin, nobody where the id is empty.</summary>
public sealed class TmpCharacterLimitBreakStateConfig
{
    public string? SelectedCharacterId { get; set; }
}

public sealed class CharacterEvolveStateConfig
{
    public string? SelectedCharacterId { get; set; }
}

public sealed class CharacterAwakeStateConfig
{
    public string? SelectedCharacterId { get; set; }
}

public sealed class CharacterAwakeConfig
{
    public CharacterAwakeInfo? CharacterAwakeInfo { get; set; }
    public Action? OnCharacterAwakeningModalAwakeClick { get; set; }
    public Action? OnRemoveCharacterAwakeningConfirm { get; set; }
    public Action? OnRemoveCharacterAwakeningResult { get; set; }
}

public sealed class CharacterEvolveConfirmConfig
{
    public string? TargetCharacterId { get; set; }
    public IReadOnlyList<string>? MaterialCharacterIds { get; set; }
    public Action? OnConfirmModalClickEvolve { get; set; }
}

public sealed class CharacterEvolveResultConfig
{
    public string? TargetCharacterId { get; set; }

    /// <summary>The modal has come in.</summary>
    public Action? OnAddCharacterEvolutionResultState { get; set; }
}

public sealed class CharacterLimitBreakConfirmModalConfig
{
    public string? TargetCharacterId { get; set; }
    public IReadOnlyList<string>? MaterialCharacterIds { get; set; }
    public Action? OnLimitBreakConfirmed { get; set; }
}

public sealed class CharacterLimitBreakResultModalConfig
{
    public string? TargetCharacterId { get; set; }

    /// <summary>The modal has come in.</summary>
    public Action? OnOpen { get; set; }
}

public sealed class CharacterLimitBreakConfig
{
    [Spare] public Action? OnConfirmModalClickLimitBreak { get; set; }
    [Spare] public Action? OnRemoveCharacterLimitBreakConfirmState { get; set; }
    [Spare] public Action? OnAddCharacterLimitBreakResultState { get; set; }
    [Spare] public Action? OnRemoveCharacterLimitBreakResultState { get; set; }
}
