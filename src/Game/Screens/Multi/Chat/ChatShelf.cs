using Cell = VkoUI.XIUIMultiChatSettingCell;

namespace Tarnel;

/// <summary>One kind in the player's order. A tap below swaps places with the selected favourite.</summary>
public sealed class ChatShelf(
    XIUIMultiChatSettingContents view, int pageLength, IChatChoice[] owned, Action<IChatChoice, Cell.Entity> fill)
{
    private readonly IChatChoice[] _order = [.. owned.OrderBy(choice => choice.Priority)];
    private readonly XIUIMultiChatSettingContents.Entity _entity = new();
    private int _selected;

    public long[] Order => Array.ConvertAll(_order, choice => choice.Id);
    public bool IsEnabled => _entity.switchDisplay.isOn;

    public XIUIMultiChatSettingContents.Entity CreateEntity(bool isEnabled)
    {
        _entity.switchDisplay = new() { isOn = isEnabled, onValueChanged = isOn => _entity.switchDisplay.isOn = isOn };
        _entity.owned = Array.ConvertAll(owned, choice => CreateCell(() => Assign(choice)));
        _entity.favoriteSets =
        [
            .. Enumerable.Range(0, _order.Length).Select(place => CreateCell(() => Select(place))).Chunk(pageLength)
                .Select(page => new XIUIMultiChatSettingFavoriteCell.Entity { cells = FilledUp(page) }),
        ];
        Fill();
        return _entity;
    }

    /// <summary>Scrolls to the favourite that is selected.</summary>
    public void Focus()
    {
        if (_order.Length > 0) view.owned.SetFocus(Array.IndexOf(owned, _order[_selected]));
    }

    private static Cell.Entity CreateCell(Action tapped) => new() { button = { onClick = tapped } };

    private Cell.Entity[] FilledUp(Cell.Entity[] page) =>
    [
        .. page, .. Enumerable.Range(page.Length, pageLength - page.Length)
            .Select(_ => new Cell.Entity { state = Cell.State.DISABLE }),
    ];

    private void Select(int place)
    {
        if (place == _selected) return;
        _selected = place;
        Update();
        Focus();
    }

    private void Assign(IChatChoice choice)
    {
        var place = Array.IndexOf(_order, choice);
        if (place == _selected) return;
        var before = _order[_selected];
        (choice.Priority, before.Priority) = (before.Priority, choice.Priority);
        (_order[_selected], _order[place]) = (choice, before);
        Update();
        view.favoriteSets.FocusByIndex(_selected / pageLength);
    }

    private void Update()
    {
        Fill();
        view.UpdateItems();
    }

    private void Fill()
    {
        foreach (var (place, cell) in _entity.favoriteSets!.SelectMany(page => page.cells!).Take(_order.Length).Index())
            Fill(cell, _order[place]);
        foreach (var (choice, cell) in owned.Zip(_entity.owned!)) Fill(cell, choice);
    }

    private void Fill(Cell.Entity cell, IChatChoice choice)
    {
        fill(choice, cell);
        cell.idLabel = Array.IndexOf(owned, choice) + 1;
        (cell.badgeLabel, cell.isSelected) = (choice.Priority, choice == _order[_selected]);
    }
}
