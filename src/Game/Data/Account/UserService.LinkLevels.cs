namespace Tarnel.Services;

// The bond with each person of the story.
public sealed partial class UserService
{
    [Inject] private readonly UserLinkLevelRepository _userLinkLevelRepository = null!;

    /// <summary>Takes the rewards of the levels that the bond with one person has reached.</summary>
    public async Task RequestLinkLevelReceive(long masterIdentityId)
    {
        var response = await _serverRequest.PostAsync(
            new Request.User.LinkLevel.Receive { masterIdentityId = masterIdentityId });
        await _userLinkLevelRepository.UpdateDataAsync(response.linkLevel);
        await _rewardUpdater.UpdateDataAsync(response.reward);
    }

    public async Task RequestLinkLevelReceiveAll()
    {
        var response = await _serverRequest.PostAsync(new Request.User.LinkLevel.ReceiveAll());
        await _userLinkLevelRepository.UpdateDataAsync(response.linkLevels);
        await _rewardUpdater.UpdateDataAsync(response.reward);
    }

    /// <summary>Tells the server that the player has seen these levels; true when its answer is stored.</summary>
    public async Task<bool> RequestLinkLevelSetsAsync(Struct.LinkLevel[] linkLevels)
    {
        var response = await _serverRequest.PostAsync(new Request.User.LinkLevel.Sets { linkLevels = linkLevels });
        return await _userLinkLevelRepository.UpdateDataAsync(response.updatedLinkLevels) is not null;
    }

    /// <summary>
    /// Where the hero has become the heroine, or she him, nobody has met the one before. The server drops that bond, too.
    /// </summary>
    /// <param name="recast">The characters as they are now.</param>
    private async Task ForgetBondsAsync(Struct.Character[] recast)
    {
        var held = await _characterRepository.GetOrLoadAsync() ?? new Dictionary<string, ModelCharacter>();
        var before = recast.Select(row => held.GetValueOrDefault(row.characterId ?? "")?.Master.MasterIdentityId)
            .ToHashSet();
        await _userLinkLevelRepository.RemoveModelAsync(
            await _userLinkLevelRepository.Gets(bond => before.Contains(bond.MasterIdentityId)) ?? []);
    }
}
