using System.Globalization;
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Services;

/// <summary>What the player does with his own account.</summary>
public sealed partial class UserService
{
    /// <summary>What a new player says of himself.</summary>
    public const string Greeting = "Other.ProfileDefaultComment";

    [Inject] private readonly ServerRequest _serverRequest = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MissionRepository _missionRepository = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;
    [Inject] private readonly SupportPartyRepository _supportPartyRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly RewardUpdater _rewardUpdater = null!;
    [Inject] private readonly GemUpdater _gemUpdater = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;

    public Task<UserStatus?> Get() => _userStatusRepository.Get();

    /// <summary>Null until it is loaded.</summary>
    public UserStatus? GetSync() => _userStatusRepository.Models.GetValueOrDefault(0);

    /// <summary>What is left out stays as it is. With a gender, the server picks the favourite character.</summary>
    public async Task Update(
        string? name = null, int? gender = null, string? comment = null, Language? language = null,
        long? favoriteMasterCharacterId = null)
    {
        var held = (await Get())?.userStatus
            ?? throw new OperationCanceledException("The player's status is not there");
        var favorite = favoriteMasterCharacterId ?? held.favoriteMasterCharacterId;
        var response = await _serverRequest.PostAsync(new Request.User.Update
        {
            name = name ?? held.name,
            comment = comment ?? held.comment,
            gender = gender ?? held.gender,
            language = language ?? 0,
            favoriteMasterCharacterId = gender is null ? favorite : 0,
        });
        await _userStatusRepository.UpdateDataAsync(response.userStatus);
        // Not even loaded otherwise: the title screen sends the language before anything else is fetched.
        if (response.parties is { } parties) await _partyRepository.UpdateDataAsync(parties);
        if (response.multiParties is { } multiParties) await _multiPartyRepository.UpdateDataAsync(multiParties);
        if (response.supportParties is { } supporters) await _supportPartyRepository.UpdateDataAsync(supporters);

        var recast = response.reward?.characters ?? [];
        if (recast is not []) await ForgetBondsAsync(recast);
        await _rewardUpdater.UpdateDataAsync(response.reward);

        // The hero who has become the heroine must keep nothing of his old model.
        if (recast is not []) await _characterRepository.RefreshDataAsync(recast);
    }

    /// <summary>Tells the server of a changed language. Where that fails it stays marked as unsent.</summary>
    public async Task<bool> SendLanguageAsync(TPLanguage.Language language)
    {
        var update = Update(comment: GreetingIn(language), language: GetLanguageEnum(language.TarnelServerCode));
        await update.Settled();
        update.Forget("Sending the language");
        if (!update.IsCompletedSuccessfully) return false;
        _startup.SetHasUnsentLanguageChangeLog(false);
        PrefsRepository.Store.Flush();
        return true;
    }

    /// <summary>Null where the player's words about himself are his own, and not those that he was given.</summary>
    private string? GreetingIn(TPLanguage.Language language) =>
        QRBLocalize.Languages.Any(other => QRBLocalize.Find(other, Greeting) == GetSync()?.userStatus.comment)
            ? QRBLocalize.Find(language, Greeting)
            : null;

    /// <param name="item">For gems, a stack of as many as are paid.</param>
    /// <param name="recoveryCount">How often the gauge was recovered in this way before.</param>
    public Task RecoverStamina(UserItem item, int useAmount, int recoveryCount) =>
        Recover("api/stamina/recovery", item, useAmount, recoveryCount);

    public Task RecoverEventStamina(UserItem item, int useAmount, int recoveryCount) =>
        Recover("api/stamina/event/recovery", item, useAmount, recoveryCount);

    /// <summary>Buys room for more characters, memory gems or equipment.</summary>
    public async Task Extends(UserExtendsType type)
    {
        var request = new Request.User.Extends { userExtendsType = type };
        var response = await _serverRequest.PostAsync(request);
        await _userStatusRepository.UpdateDataAsync(response.userStatus);
        await _gemUpdater.UpdateDataAsync(response.gem);
    }

    public Task<Response.User.Profile> RequestUserProfileAsync(long targetUserId) =>
        _serverRequest.PostAsync(new Request.User.Profile { targetUserId = targetUserId });

    public async Task<bool> VerifySerialCode(string code)
    {
        var request = new Request.User.Code { id = code };
        return (await _serverRequest.PostAsync(request)).code == 0;
    }

    public async Task<string?> GetBridgeToken()
    {
        var response =
            await _serverRequest.PostAsync(new Request.User.Bridge());
        await _missionRepository.UpdateDataAsync(response.missions);
        return response.token;
    }

    /// <summary>Nothing is forgotten here: the caller goes back to the title.</summary>
    public async Task<bool> DeleteUserData() =>
        (await _serverRequest.PostAsync(new Request.User.Delete())).code == 0;

    /// <param name="code">A language's number at the server, as text.</param>
    public Language GetLanguageEnum(string? code) => (Language)int.Parse(code ?? "0", CultureInfo.InvariantCulture);

    private async Task Recover(string route, UserItem item, int useAmount, int recoveryCount)
    {
        var isGem = item.ItemCategory == ItemCategory.Gem;
        var request = new Request.Stamina.Recovery
        {
            staminaRecoveryType = isGem ? StaminaRecoveryType.Gem : StaminaRecoveryType.Item,
            masterItemId = item.Item.masterItemId,
            quantity = isGem ? item.Quantity : useAmount,
            recoveryCount = recoveryCount,
        };
        var response =
            await _serverRequest.PostAsync<Request.Stamina.Recovery, Response.Stamina.Recovery>(route, request);
        await _userStatusRepository.UpdateDataAsync(response.updatedUserStatus);
        await _gemUpdater.UpdateDataAsync(response.updatedGem);
        await _itemRepository.UpdateDataAsync(response.updatedItems);
    }
}
