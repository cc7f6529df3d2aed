/*
 * Draws one party as either one team or three. SetFormation sets the width, shows or hides the
 * second and third team and then renews the labels, since the labels depend on which teams are
 * active. Calls for panels and element lines are passed on to the teams and their members, who
 * keep that state themselves.
 */
using static VkoUI.TextTranslateSetting;

namespace VkoUI;

/// <summary>One page of the carousel: a party's teams, its title and its battle items.</summary>
public sealed partial class XIUIParty : XIUICustomBase
{
    public const float TRIO_PARTY_WIDTH = 1205, SEXTET_PARTY_WIDTH = 1476;

    [Part] public readonly XIUIPartyItem partyItem;
    [Part] public readonly XIUIPartyTitle title;
    [Part] public readonly XIUIPartyTeam team1, team2, team3;

    public IEnumerable<XIUIPartyMember> Members => Teams.SelectMany(team => team.Members);

    /// <summary>
    /// Built at first use and then kept, as the order team1, team2, team3 doesn't change.
    /// </summary>
    private XIUIPartyTeam[] Teams => field ??= [team1, team2, team3];

    public override void In() => Play("In");
    public void Out() => Play("Out");

    public void SetFormation(UIConstant.PartyFormationType type)
    {
        var isTrio = type == UIConstant.PartyFormationType.TRIO;
        rectTransform.SetSizeDelaX(isTrio ? TRIO_PARTY_WIDTH : SEXTET_PARTY_WIDTH);
        team1.SetFormationLayout(isTrio);
        team2.SetActive(!isTrio);
        team3.SetActive(!isTrio);
        // Must follow the SetActive calls, because SetTeamLabel looks at whether team2 is active.
        SetTeamLabel();
    }

    public void SetTeamLabel()
    {
        // With a single team the label is left alone, so the party name from SetPartyNumber isn't
        // overwritten.
        if (!team2.IsActive()) return;
        team1.SetTeamLabel(TextType.LEADER);
        team2.SetTeamLabel(TextType.MEMBER1);
        team3.SetTeamLabel(TextType.MEMBER2);
    }

    /// <summary>The one team of a half party is named after it.</summary>
    public void SetPartyNumber(int number) => team1.label.Set(LocalizeTranslator.Translate("Format.PARTY", number));

    public void ChangeDisplayPanel()
    {
        // Each member steps on from its own panel, so members that differ go on differing until
        // ResetDisplayPanelType brings them together. Hidden teams are stepped as well.
        foreach (var member in Members) member.ChangeDisplayPanel();
    }

    public void ResetDisplayPanelType()
    {
        foreach (var member in Members) member.ResetDisplayPanelType();
    }

    public void UpdateAttributeMatchLine()
    {
        foreach (var team in Teams) team.UpdateAttributeMatch();
    }

    public void HideAttributeMatchLine()
    {
        foreach (var team in Teams) team.HideAttributeMatch();
    }

    [Spare] public void RefreshItemView() => partyItem.Set(entity.partyItem);

    protected override void OnFirstSet() => SetTeamLabel();

    private void Play(string clip)
    {
        // Does nothing if the page is inactive, has no ClipPlayer or lacks the clip, so a page
        // without animations can still be brought in and out.
        if (Object.IsActive && Get<ClipPlayer>() is { } player && player.Has(clip)) player.Play(clip);
    }

    public partial class Entity
    {
        [Spare] public bool isCurrent;
        public int partyEpTotalPercentage;
    }
}
