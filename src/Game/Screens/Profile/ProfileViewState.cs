using System.Globalization;
using static Tarnel.Master.WeaponType;

namespace Tarnel;

/// <summary>The profile that <see cref="ProfileInfo"/> names: one's own, or another player's from the server.</summary>
public sealed class ProfileViewState : OutGameScreenState
{
    private static readonly WeaponType[] Weapons =
        [Axe, Boomerang, Bow, Flail, Glove, Knife, Lance, Staff, Sword, Whip];

    [Field] private readonly StateLink backState = null!, characterState = null!;
    [Field] private readonly GraphTemplate userNameInputModalState = null!, userCommentInputModalState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly UserWeaponLevelRepository _userWeaponLevelRepository = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly Masters _masters = null!;

    private readonly ViewModule<UIProfileView> _view = new();
    private UserStatus _userStatus = null!;
    private ModelUserWeaponLevel[] _userWeaponLevels = [];

    private static string OwnId => SignatureProvider.Instance?.XUID() ?? "";
    private UIProfileView View => _view.View;
    private UserFavoriteCharacter Favorite => new(_userStatus.userStatus.favoriteMasterCharacterId, _masters);

    protected override IRepository[] Needs =>
        [_characterRepository, _defineValueRepository, _userStatusRepository, _userWeaponLevelRepository];

    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (_userInfo.profileInfo.isSelf)
            (_userStatus, _userWeaponLevels) =
                (_userStatusRepository.GetUserStatus(), [.. _userWeaponLevelRepository.GetsSync()]);
        else if (!await FetchAsync(visit))
        {
            await Wait.Until(() => !ErrorManager.Instance.IsBusy, visit);
            Follow(backState);
            return;
        }
        var isOwned = await _characterRepository.GetCharacterCount(Favorite.MasterCharacterId).During(visit) > 0;
        View.Initialize(CreateEntity(isOwned));
        View.ShowProficiencyDetails(null);
        await UncoverAsync(() => Leave(backState), visit);
    }

    /// <summary>False where the server refuses, as for a player who has gone.</summary>
    private async Task<bool> FetchAsync(CancellationToken visit)
    {
        var request = _userService.RequestUserProfileAsync(_userInfo.profileInfo.friendUserId);
        await request.Settled();
        visit.ThrowIfCancellationRequested();
        if (request.IsCanceled) return false;
        var profile = await request;
        _userStatus = new(profile, _masters);
        _userWeaponLevels = [.. (profile.weaponLevels ?? []).Select(row => new ModelUserWeaponLevel(row, _masters))];
        return true;
    }

    private UIProfileView.Entity CreateEntity(bool isFavoriteOwned) => new()
    {
        isSelf = _userInfo.profileInfo.isSelf,
        id = long.TryParse(OwnId, CultureInfo.InvariantCulture, out var id) ? id : 0,
        card = ((isFavoriteOwned ? Favorite.MasterCharacterImage : null) ?? HeroImage())?.CardPath,
        userName = _userStatus.Name is "" ? LuaScriptManager.Instance.GetName() : _userStatus.Name,
        comment = _userStatus.userStatus.comment,
        rank = _userStatus.Level,
        nextRankExp = _userStatus.GetRequiredExpForNext(),
        rankExpGauge = new() { max = _userStatus.GetMaxRequiredExpForNext(), value = _userStatus.GetCurrentLevelExp() },
        proficiencies = [.. Weapons.Select(CreateWeaponProficiencyCell)],
        editNameButton =
        {
            onClick = () => OpenWith(
                userNameInputModalState,
                new UserNameInputModalConfig { RemoveUserNameInputModalConfig = ShowOwnWords }),
        },
        editCommentButton =
        {
            onClick = () =>
                OpenWith(userCommentInputModalState, new UserCommentInputModalConfig { OnOkButton = ShowOwnWords }),
        },
        changeFavoriteButton = { onClick = TransitionToChangeFavorite },
        copyIdButton = { onClick = CopyId },
        profileMakerButton =
        {
            onClick = () => Ask(
                "General.Confirm", "Other.ProfileMaker", () => Browser.OpenURL(AnnouncementService.GetProfileMakerUrl)),
        },
    };

    private MasterCharacterImage? HeroImage() => _masters.CharacterImage.Find(_defineValueRepository.GetLong(
        $"CHARACTER_IMAGE_ID_FOR_INVALID_USER_FAVORITE_{(_userStatus.Gender == 1 ? "MAN" : "WOMAN")}"));

    private XIUIProfileWeaponProficiencyCell.Entity CreateWeaponProficiencyCell(WeaponType type)
    {
        var cell = new XIUIProfileWeaponProficiencyCell.Entity { weaponIcon = (int)type };
        if (Array.Find(_userWeaponLevels, one => one.WeaponType == type) is not { } skill) return cell;
        (cell.level, cell.expGauge) = (skill.CurrentLevel, GaugeOf(skill));
        cell.button.onClick = () => ShowWeaponProficiencyDetails(cell, skill);
        return cell;
    }

    private static DefaultGageDataComponent.Entity GaugeOf(ModelUserWeaponLevel skill) =>
        new() { max = skill.GetMaxRequiredExpForNext(), value = skill.GetCurrentLevelExp() };

    private void ShowWeaponProficiencyDetails(XIUIProfileWeaponProficiencyCell.Entity cell, ModelUserWeaponLevel skill)
    {
        View.ShowProficiencyDetails(cell);
        View.weaponProficiencyDetails.Set(new()
        {
            name = _messageRepository.GetWeaponName(skill.WeaponType),
            weaponIcon = (int)skill.WeaponType,
            attributeIcon = (int)Favorite.Attribute,
            level = skill.CurrentLevel,
            nextExp = skill.GetRequiredExpForNext(),
            expGauge = GaugeOf(skill),
            efficacyList = [Bonus(AttackGroup.Normal), Bonus(AttackGroup.Skill), Bonus(AttackGroup.Special)],
            button = { onClick = () => View.ShowProficiencyDetails(null) },
        });

        XIUIProfileProficiencyEfficacyCell.Entity Bonus(AttackGroup group) => new()
        {
            efficacyName = _messageRepository.GetMessage($"Weapon.{group}AttackBonus"),
            efficacyValue = Wording.Culture.Percent(skill.DamageRate(group) * 100),
        };
    }

    private void ShowOwnWords()
    {
        _userStatus = _userStatusRepository.GetUserStatus();
        if (_userStatus.Name != "") View.userName.Set(_userStatus.Name);
        View.comment.Set(_userStatus.userStatus.comment);
    }

    private void TransitionToChangeFavorite() => Leave(characterState, () => HandOn(new CharacterSelectionConfig
    {
        SelectionType = CharacterSelectionConfig.CharacterSelectionType.Favorite,
        SelectedMasterCharacterId = Favorite.MasterCharacterId,
    }));

    private void CopyId()
    {
        World.Input.Clipboard.Text = OwnId;
        Alert("Other.UserIdCopy", _messageRepository.GetMessage("Other.UserIdCopyComplete", OwnId), "General.Close");
    }
}
