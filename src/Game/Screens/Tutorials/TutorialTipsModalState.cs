namespace Tarnel;

public sealed class TutorialTipsModalStateParam
{
    public string Title { get; init; } = "";
    public string Message { get; init; } = "";

    /// <summary>One page each.</summary>
    public string[] Images { get; init; } = [];

    public Action? OnClose { get; init; }
}

/// <summary>Shows chosen pictures, as a battle does between its stages.</summary>
public sealed class TutorialTipsModalState : TipsModalState
{
    [Inject] private readonly TutorialTipsModalStateParam _param = null!;

    protected override IReadOnlyList<(string, string, string)> Pages =>
        [.. _param.Images.Select(image => (_param.Title, image, _param.Message))];

    protected override void OnClosed() => _param.OnClose?.Invoke();
}
