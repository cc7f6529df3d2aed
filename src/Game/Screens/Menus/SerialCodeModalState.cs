namespace Tarnel;

/// <summary>Takes a gift code. What it brings waits in the present box.</summary>
public sealed class SerialCodeModalState : ModalState<UISerialCodeModal>
{
    [Inject] private readonly UserService _userService = null!;

    protected override void Show() => view.Initialize(new UISerialCodeModal.Entity
    {
        okButton = { onClick = () => Act(SendAsync) },
        modal = { onClickBackground = Cancel, closeButton = { onClick = Cancel } },
    });

    /// <summary>A code that is refused stays, to be mended.</summary>
    private async Task SendAsync(CancellationToken visit)
    {
        if (!await _userService.VerifySerialCode(view.GetSerialCodeText().Trim()).During(visit)) return;
        await TellAsync("Etc.SerialCode", "Etc.SerialCode.Accepted");
        Exit();
    }
}
