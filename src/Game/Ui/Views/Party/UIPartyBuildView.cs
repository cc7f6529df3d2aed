/*
 * Runs the party build screen, which switches between a page of characters and a page of memory
 * gems. The current formation is kept in the view and not in the record, so it outlasts new
 * records; OnSet applies it through ChangeFormation, which also redraws the teams. The change
 * button goes through SwitchFormation, which lets the record's callback decide whether and when
 * the switch happens. In starts an endless fade of the EP displays and Out ends it.
 */
using static Tarnel.PartyBuildConfig;

namespace VkoUI;

/// <summary>The places of one party above, and below the characters or the memory gems that can go there.</summary>
public sealed partial class UIPartyBuildView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends filterButton, sortButton, changeButton;
    [Part] public readonly XIUICharacterCollectionVirtualScrollView characters;
    [Part] public readonly XIUIMemoryGemThumbnailVirtualScrollView memoryGems;
    [Part] public readonly XIUIPartyBuildMemoryGemStatus memoryGemStatus;
    [Part] public readonly XIUIPartyBuildTeamList teams;
    [Part] public readonly XIUITutorialData tutorialData;
    [Part<int>] public readonly XIUIText partyNumber;

    [Field] private readonly UICollectionBehaviour _collection;
    [Field] private readonly SceneObject _characterPage, _memoryGemPage;
    [Field] private readonly TextLabel _hint;
    [Field] private readonly Image _changeIcon;
    [Field] private readonly Sprite _characterIcon = null!, _memoryGemIcon = null!;
    [Field] private readonly float _epBonusFadeDuration = 1.2f;

    /// <summary>
    /// SetFormation only stores this; pages, labels and slots follow when ChangeFormation runs.
    /// </summary>
    private Formation _formation;
    private Tween _epFade;

    /// <summary>Shows with the next record.</summary>
    public void SetFormation(Formation formation) => _formation = formation;

    public override void OnSet()
    {
        changeButton.OnClick = SwitchFormation;
        _collection.OnChangeSortLabel(entity.displaySortKey, entity.displaySortOrder);
        _collection.OnChangeFilterLabel(entity.isFiltered);
        // Last step, as it reads both the new record and the stored formation, and sets the teams
        // too.
        ChangeFormation();
    }

    public override void In()
    {
        base.In();
        PlayCharaThumbEpFade();
    }

    public override void Out()
    {
        base.Out();
        // Ended before the alpha is set to 0, or a running fade could raise it again.
        _epFade.End();
        SetEpAlpha(0);
    }

    public void ChangeFormation()
    {
        var showsGems = _formation == Formation.MEMORY_GEM;
        (_characterPage.ActiveSelf, _memoryGemPage.ActiveSelf) = (!showsGems, showsGems);
        // Looks at the list of the page that is shown: an empty gem list brings no message while
        // characters are on view.
        _collection.OnChangeEmptyMessage(showsGems ? entity.memoryGems is null or [] : entity.characters is null or []);
        // Button text and icon name the page that a tap leads to, while the hint below belongs to
        // the page now shown.
        changeButton.SetTerm(showsGems ? "キャラ" : "メモリージェム");
        _changeIcon.Sprite = showsGems ? _characterIcon : _memoryGemIcon;
        _hint.SetTerm(showsGems ? "Party.Build.GemHint" : "Party.Build.CharacterHint");
        UpdateTeams();
    }

    /// <summary>Shows the record's teams anew, and leaves the lists where they are.</summary>
    public void UpdateTeams()
    {
        // Has to come before the loop, which labels the teams that the new records have put in the
        // list.
        teams.Set(entity.teams);
        foreach (var (number, team) in teams.list.Index())
        {
            // The sole team of a multi party gets no number and thus the trio label; otherwise the
            // position in the list, from 0, picks the name.
            team.SetTeamType(entity.isMulti ? null : number);
            team.ChangeSlot(_formation);
        }
    }

    /// <summary>Puts the one cursor on a member.</summary>
    public void SelectMember(int memberId)
    {
        // Goes through all members and not just the chosen one, which takes the cursor off the
        // former place. HasEntity is asked first because a member without a record has no id to
        // compare.
        foreach (var member in teams.list.SelectMany(team => team.members.list))
            member.SetSelected(member.HasEntity && member.entity.memberId == memberId);
    }

    public void SetCharacterScrollEnabled(bool isEnabled) => characters.ScrollView.Enabled = isEnabled;

    /// <summary>Has a tutorial point at a character of the list.</summary>
    public void FocusTutorialCharacterAt(int entityIndex)
    {
        var cells = characters.listItems;
        // Without cells there is nothing to point at, and the remainder below would divide by
        // zero; the pattern also needs a first focus entry with a pointer area.
        if (cells.Count == 0 || tutorialData.focusDataList is not [{ pointerArea: { } pointer }, ..]) return;
        // Wraps an index of the whole list into the cells that exist: with 8 cells, 10 gives cell
        // 2, and -1 is raised to 0.
        pointer.Position = cells[Math.Max(0, entityIndex) % cells.Count].item.Transform.Position;
    }

    public void PlayCharaThumbEpFade()
    {
        // Calling this again replaces the running fade, so two never write the alpha at once.
        _epFade.End();
        // Runs from 0 to 1 and back without end, each way taking _epBonusFadeDuration, 1.2 seconds
        // unless the field is set otherwise.
        _epFade = World.Tweens.Run(this, 0f, 1f, _epBonusFadeDuration, static (view, alpha) => view.SetEpAlpha(alpha))
            .With(Ease.QuartInOut).Repeat(pingPong: true);
    }

    /// <summary>The screen saves first: if that fails, nothing has been switched.</summary>
    private void SwitchFormation()
    {
        var other = _formation == Formation.CHARACTER ? Formation.MEMORY_GEM : Formation.CHARACTER;
        // The callback gets the wanted formation and Switch, and nothing here changes until it
        // calls Switch. A record without a callback switches at once.
        if (entity.onFormationTypeChanged is { } ask) ask(other, Switch);
        else Switch();

        void Switch()
        {
            // The target was fixed at the tap, so a second call of Switch would end in the same
            // formation and not flip back.
            _formation = other;
            ChangeFormation();
        }
    }

    /// <summary>
    /// Covers the list's cells and the teams' members alike, so all EP displays pulse together;
    /// cells are looked up at each step.
    /// </summary>
    private void SetEpAlpha(float alpha)
    {
        for (var i = 0; i < characters.listItems.Count; i++) characters.listItems[i].item.SetEpContainerAlpha(alpha);
        foreach (var team in teams.list)
        {
            foreach (var member in team.members.list) member.characterSlot.character.SetEpContainerAlpha(alpha);
        }
    }

    public partial class Entity
    {
        /// <summary>One team of three in place of three of two.</summary>
        public bool isMulti;

        public bool isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;

        /// <summary>It is given what the player wants to see, and what shows that.</summary>
        public Action<Formation, Action>? onFormationTypeChanged;
    }
}
