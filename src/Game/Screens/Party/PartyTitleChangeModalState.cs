using static VkoUI.UIPartyTitleChangeModal;

namespace Tarnel;

/// <summary>
/// Chooses the title that a party shows and the one whose effect it has: both, or neither. A name brings its effect along,
/// until the player chooses another.
/// </summary>
public sealed class PartyTitleChangeModalState : SavingModalState<UIPartyTitleChangeModal>
{
    [Inject] private readonly PartyTitleChangeModal _config = null!;
    [Inject] private readonly TitleRepository _titleRepository = null!;
    [Inject] private readonly CharacterStatusUtility _statusUtility = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    private readonly Entity _entity = new();
    private IParty? _party;
    private ModelTitle? _selectedTitle, _selectedEfficacyTitle;

    protected override Action? Remove => _config.RemovePartyTitleChangeModalState;

    protected override IRepository[] Needs => [_titleRepository];

    protected override void Show()
    {
        _party = _statusUtility.GetModelParty(new(_config.PartyType) { PartyId = _config.PartyId });
        _selectedTitle = _titleRepository.GetSync(_party?.MasterTitleId ?? 0);
        _selectedEfficacyTitle = _titleRepository.GetSync(_party?.MasterTitleIdForEfficacy ?? 0);
        _entity.modal.onClickBackground = _entity.closeButton.onClick = Close;
        _entity.titleTab.onClick = () => view.Set(Fill(SelectedTab.TITLE_TAB));
        _entity.efficacyTab.onClick = () => view.Set(Fill(SelectedTab.EFFICACY_TAB));
        _entity.setButton.onClick = () => Save(SendAsync, _config.UpdatePartyTitle);
        view.Initialize(Fill(SelectedTab.TITLE_TAB));
        view.SetButtonEnabled(_selectedTitle is not null && _selectedEfficacyTitle is not null);
    }

    private Entity Fill(SelectedTab tab)
    {
        _entity.currentTitle = CellOf(_selectedTitle, _selectedEfficacyTitle);
        _entity.isSetButtonEnabled = _selectedTitle is null == _selectedEfficacyTitle is null
            && (_selectedTitle is not null || _party?.MasterTitleId > 0);
        _entity.titles = [.. _titleRepository.GetsSync().Select(title =>
        {
            var cell = CellOf(title, title);
            cell.isSet = ChoiceOf(tab) == title;
            cell.isWorn = WornIn(tab) == title.MasterTitleId;
            cell.button.onClick = () => Choose(tab, title);
            return cell;
        })];
        return _entity;
    }

    private ref ModelTitle? ChoiceOf(SelectedTab tab) =>
        ref tab == SelectedTab.TITLE_TAB ? ref _selectedTitle : ref _selectedEfficacyTitle;

    private long WornIn(SelectedTab tab) =>
        (tab == SelectedTab.TITLE_TAB ? _party?.MasterTitleId : _party?.MasterTitleIdForEfficacy) ?? 0;

    private void Choose(SelectedTab tab, ModelTitle title)
    {
        var isOneTitle = _selectedTitle == _selectedEfficacyTitle;
        if (ChoiceOf(tab) == title) (_selectedTitle, _selectedEfficacyTitle) = (null, null);
        else if (isOneTitle && (tab == SelectedTab.TITLE_TAB || _selectedTitle is null))
            (_selectedTitle, _selectedEfficacyTitle) = (title, title);
        else ChoiceOf(tab) = title;
        view.KeepPosition();
        view.Set(Fill(tab));
    }

    private Task SendAsync() => _party is null
        ? Task.CompletedTask
        : _partyDomainService.SetPartyTitleId(
            _party, _selectedTitle?.MasterTitleId ?? 0, _selectedEfficacyTitle?.MasterTitleId ?? 0);

    private static XIUIPartyTitleCell.Entity CellOf(ModelTitle? shown, ModelTitle? effective) => new()
    {
        name = shown?.TitleName ?? "",
        efficacy = effective?.EfficacyDescription ?? "",
        trophyType = shown is null
            ? UIConstant.TitleTrophyType.NONE
            : UIConstantConverter.ConvertToTitleTrophyType(shown.TitleTrophyType),
    };
}
