using PelkKestLib;

namespace Tarnel;

/// <summary>The steps of making a transfer code.</summary>
public sealed class DataTransferConfig
{
    public Action OnAddSetupInputModal { get; set; } = () => { };
    public Action<string> OnAddSetupResultModal { get; set; } = _ => { };
    public Action<string> OnOpenWebViewModal { get; set; } = _ => { };
    public Action OnExitDataTransferConfigState { get; set; } = () => { };
}

/// <summary>The steps of taking a player over with such a code.</summary>
public sealed class DataTransferRunConfig
{
    public Action<string> OnOpenWebViewModal { get; set; } = _ => { };
    public Action OnOpenErrorDialog { get; set; } = () => { };
    public Action OnExitDataTransferRunState { get; set; } = () => { };

    /// <summary>It is also given the id and the name of the old player.</summary>
    public Action<MigrationVerifyResult, long, string> OnAddConfirmModal { get; set; } = (_, _, _) => { };
}
