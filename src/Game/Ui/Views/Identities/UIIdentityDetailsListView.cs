namespace VkoUI;

/// <summary>One person's card, beside who they are or what their bond brings.</summary>
public sealed partial class UIIdentityDetailsListView : UIClassBase
{
    [Part] public readonly XIUILoadCardEffectRender cardImage;
    [Part] public readonly XIUIIdentityDetailsListPersonContainer personDetailsContainer;
    [Part] public readonly XIUIIdentityDetailsListRewardContainer rewardContainer;
    [Field] private readonly XIUIButtonExtends _switchButton;

    private bool _showsRewards;

    public override void OnSet() => SetRightViewType(entity.rightViewType);

    public void SetRightViewType(IdentityRightViewType type)
    {
        _showsRewards = type == IdentityRightViewType.REWARD_LIST;
        (personDetailsContainer.Object.ActiveSelf, rewardContainer.Object.ActiveSelf) = (!_showsRewards, _showsRewards);
        _switchButton.SetTerm(_showsRewards ? "Identity.Person" : "Identity.Rewards");
    }

    protected override void OnFirstSet() => _switchButton.uiButton!.onClick += () =>
        SetRightViewType(_showsRewards ? IdentityRightViewType.PERSON_DETAILS : IdentityRightViewType.REWARD_LIST);

    public partial class Entity
    {
        public IdentityRightViewType rightViewType;
    }
}

public sealed partial class XIUIIdentityDetailsListPersonContainer : XIUICustomBase
{
    [Part] public readonly XIUIText personDescriptionText, personName, personSourceText, personCvText;

    public override void OnSet() => personCvText.Object.ActiveSelf = !string.IsNullOrEmpty(entity.personCvText);
}

public sealed partial class XIUIIdentityDetailsListRewardContainer : XIUICustomBase
{
    [Part] public readonly XIUIIdentityDetailsListRewardGroupItemVirtualScrollView rewardGroupItems;
    [Part] public readonly XIUIText titleText;
    [Part] public readonly XIUIIdentityListItem identityInfo;
}
