namespace Tarnel;

/// <summary>
/// Puts the stamps and phrases of co-op play into the player's order, and switches the sending of each kind on or off.
/// All of it is kept when the modal closes.
/// </summary>
public sealed class MultiChatSettingModalState : ModalState<UIMultiChatSettingModal>
{
    public const int MaxPhraseCountPerGroup = 4, MaxStampCountPerGroup = 5;

    [Inject] private readonly MultiPhraseRepository _multiPhraseRepository = null!;
    [Inject] private readonly MultiStampRepository _multiStampRepository = null!;
    [Inject] private readonly MultiChatSettingService _multiChatSettingService = null!;

    private ChatShelf? _stamps, _phrases;

    protected override IRepository[] Needs => [_multiPhraseRepository, _multiStampRepository];

    protected override void Show()
    {
        _multiChatSettingService.LoadMultiPhrasePriority();
        _multiChatSettingService.LoadMultiStampPriority();
        _stamps = new(
            view.stampContents, MaxStampCountPerGroup, _multiStampRepository.FindOwnedStamps(needsPrioritySort: false),
            (choice, cell) => cell.image = ((ModelMultiStamp)choice).ImagePath);
        _phrases = new(
            view.fixedPhraseContents, MaxPhraseCountPerGroup,
            _multiPhraseRepository.FindActive(needsPrioritySort: false),
            (choice, cell) => cell.message = ((ModelMultiPhrase)choice).PhraseBody);
        var entity = new UIMultiChatSettingModal.Entity
        {
            stampContents = _stamps.CreateEntity(_multiChatSettingService.MultiStampEnabled),
            fixedPhraseContents = _phrases.CreateEntity(_multiChatSettingService.MultiPhraseEnabled),
            modal = { onClickBackground = Exit, closeButton = { onClick = Exit } },
        };
        view.Initialize(entity);
        _stamps.Focus();
        _phrases.Focus();
    }

    protected override void OnStateEnd()
    {
        // One that closes before it was filled has nothing to keep.
        if (_stamps is not null && _phrases is not null)
        {
            _multiChatSettingService.SetMultiStampPriority(_stamps.Order);
            _multiChatSettingService.MultiStampEnabled = _stamps.IsEnabled;
            _multiChatSettingService.SetMultiPhrasePriority(_phrases.Order);
            _multiChatSettingService.MultiPhraseEnabled = _phrases.IsEnabled;
        }
        _stamps = _phrases = null;
        base.OnStateEnd();
    }
}
