namespace Tarnel;

public sealed class MemoryGemLimitBreakConfirm
{
    public required ModelMemoryGem TargetMemoryGem { get; init; }
    public required IReadOnlyList<ModelMemoryGem> MaterialMemoryGems { get; init; }
    public int RequiredAmount { get; init; }
    public Action? OnOK { get; init; }
    public Action? OnCancel { get; init; }
}

public sealed class MemoryGemLimitBreakResult
{
    public required string MemoryGemId { get; init; }
    public Action? RemoveResultState { get; init; }
}

public sealed class MemoryGemLimitBreakPerfectConvex
{
    public required ModelMemoryGem MemoryGem { get; init; }
    public int SkillIndex { get; init; }
    public Action? RemoveResultState { get; init; }
}

public sealed class MemoryGemRefineResult
{
    public required string MemoryGemId { get; init; }
    public UIConstant.RefineSuccess SuccessStatus { get; init; }
    public Action? RemoveResultState { get; init; }
}
