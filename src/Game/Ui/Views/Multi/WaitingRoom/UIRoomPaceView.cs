namespace VkoUI;

/// <summary>
/// Who waits for whom between the parts of a quest together: a card for those who wait, or a small sign over what one
/// reads or sees meanwhile.
/// </summary>
public sealed partial class UIRoomPaceView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends goOnButton;
    [Part] private readonly XIUIText sign, goOnLabel;

    /// <summary>In the order of the players.</summary>
    [Field] private readonly XIUIRoomPaceCell[] _cells = [];
    [Field] private readonly SceneObject _card, _signBand;

    public override void OnSet()
    {
        _card.ActiveSelf = entity.players.Length > 0;
        _signBand.ActiveSelf = !string.IsNullOrEmpty(entity.sign);
        goOnButton.SetActive(!string.IsNullOrEmpty(entity.goOnLabel));
        foreach (var (place, cell) in _cells.Index())
        {
            cell.Object.ActiveSelf = place < entity.players.Length;
            if (cell.Object.ActiveSelf) cell.Set(entity.players[place]);
        }
    }

    public partial class Entity
    {
        /// <summary>Without them there is no card.</summary>
        public XIUIRoomPaceCell.Entity[] players = [];
    }
}

/// <summary>One player's lantern, which is lit once he is there.</summary>
public sealed partial class XIUIRoomPaceCell : XIUICustomBase
{
    [Part] public readonly XIUIText text;
    [Field] private readonly SceneObject _lit, _unlit;

    public override void OnSet() => (_lit.ActiveSelf, _unlit.ActiveSelf) = (entity.isThere, !entity.isThere);

    public partial class Entity
    {
        public bool isThere;
    }
}
