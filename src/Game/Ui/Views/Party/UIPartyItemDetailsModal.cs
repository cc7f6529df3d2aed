/*
 * Lists a party's battle items for reading, each row showing either its filled or its empty look
 * according to the state in its record.
 */
namespace VkoUI;

public sealed partial class UIPartyItemDetailsModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIPartyItemDetailsItemList partyItems;
}

public sealed class XIUIPartyItemDetailsItemList
    : XIUIDataListBase<XIUIPartyItemDetailsItem, XIUIPartyItemDetailsItem.Entity>;

public sealed partial class XIUIPartyItemDetailsItem : XIUICustomBase
{
    /// <summary>
    /// Enable comes first and is thus the default of a record's state, so a row looks filled unless
    /// it is set to Disable.
    /// </summary>
    public enum State { Enable, Disable }

    [Part] public readonly XIUILoadAssetImage icon;
    [Part] public readonly XIUITextExtends itemName, itemDescription;
    [Part<int>] public readonly XIUITextExtends itemLimitNum;

    [Field] private readonly SceneObject _filled, _empty;

    public override void OnSet() => SetState(entity.state);

    public void SetState(State state) =>
        (_filled.ActiveSelf, _empty.ActiveSelf) = (state != State.Disable, state == State.Disable);

    public partial class Entity
    {
        public State state;
    }
}
