/*
 * Declares the parts and record fields of the co-op party views, with no behaviour of their own.
 * They nest: the formation view holds a selection, whose record carries an array of parties, and a
 * party is made of battle items, a title and a team of three members. The details modal shows a
 * team directly, without a party around it.
 */
namespace VkoUI;

// The views of co-op parties, as far as the party factory fills their records.

public sealed partial class XIUIMultiPartyTeam : XIUICustomBase
{
    [Part] public readonly XIUIPartyMember main, sub, sub2;
    [Part] public readonly XIUIPartyAttributeMatch attributeMatch;
    [Part] public readonly XIUIPartyAttributeMatchBonus attributeMatchBonus;
}

public sealed partial class XIUIMultiParty : XIUICustomBase
{
    [Part] public readonly XIUIPartyItem partyItem;
    [Part] public readonly XIUIPartyTitle title;
    [Part] public readonly XIUIMultiPartyTeam team;
}

public sealed partial class XIUIMultiPartySelection : XIUICustomBase
{
    public partial class Entity
    {
        public XIUIMultiParty.Entity[]? partyList;
        /// <summary>
        /// Counted from 1: the selection subtracts 1 to find the page.
        /// </summary>
        public int focusedIndex = 1;
        public Action<int>? onSlideFinished;
    }
}

public sealed partial class UIMultiPartyFormationView : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIMultiPartySelection partySelection;
}

public sealed partial class UIMultiPartyDetailsModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends closeButton, toggleButton, leaveButton;
    [Part] public readonly XIUIMultiPartyTeam team;
    [Part] public readonly XIUIText playerNumber, userName;

    public partial class Entity
    {
        public bool isHost;
    }
}
