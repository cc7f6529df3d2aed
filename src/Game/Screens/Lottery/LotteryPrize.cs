/*
 * Turns the result of a draw into prizes that the show and the result screen share. Of takes
 * either the tutorial's character or the result list and sends each entry to the factory for its
 * kind, which looks up the names and pictures in the master tables. ToThumbnail then makes the
 * cell for both screens.
 */
namespace Tarnel;

/// <summary>What the show and the result say of one prize.</summary>
public sealed record LotteryPrize(bool IsCharacter, long Id, int Rarity, bool IsNew, string Name, string Picture)
{
    /// <summary>
    /// The defaults let each factory set only what its kind has: a memory gem keeps an empty Title
    /// and Voice, a character an empty Flavor.
    /// </summary>
    public string InstanceId { get; private init; } = "";
    public string Title { get; private init; } = "";
    public string Card { get; private init; } = "";
    public string Flavor { get; private init; } = "";
    public string Voice { get; private init; } = "";
    public TarnelSeries Series { get; private init; }
    public int Attribute { get; private init; }
    public int WeaponType { get; private init; }

    /// <summary>
    /// Those of the last draw, in their order. One that the tables don't know is logged and left out.
    /// </summary>
    public static List<LotteryPrize> Of(LotteryInfo draw, Masters masters)
    {
        // A tutorial character outranks the result list and is then the only prize, marked as new
        // and without an instance id. A null list gives no prizes.
        var prizes = draw.TutorialResultCharacterId != 0
            ? [OfCharacter(draw.TutorialResultCharacterId, true, "", masters)]
            : (draw.ResultList ?? []).Select(result => result.RewardType == RewardType.Character
                ? OfCharacter(result.RewardMasterId, result.IsNew, result.InstanceId, masters)
                : OfMemoryGem(result, masters));
        // OfType drops the nulls, so positions here need not match those in ResultList.
        return [.. prizes.OfType<LotteryPrize>()];
    }

    /// <summary>
    /// The show passes no onClick; the result screen passes one that opens the preview. A memory
    /// gem has 0 for both attribute and weapon.
    /// </summary>
    public XIUILotteryRewardThumbnail.Entity ToThumbnail(Action? onClick = null) => new()
    {
        isNew = IsNew,
        name = Name,
        thumb =
        {
            assetType = IsCharacter ? UIConstant.ThumbnailAssetType.CHARACTER
                : UIConstant.ThumbnailAssetType.MEMORY_GEM,
            thumb = Picture, rarity = Rarity, attributeIcon = Attribute, weaponIcon = WeaponType,
            button = { onClick = onClick },
        },
    };

    private static LotteryPrize? OfCharacter(long id, bool isNew, string instanceId, Masters masters)
    {
        // Only a missing character row costs the prize. A missing identity or image is logged as
        // well, but leaves the prize with empty texts and a series of 0.
        if (masters.Character.Find(id).OrLog("missing masterCharacterId id:{0}", id) is not { } row) return null;
        var identity = masters.Identity.Find(row.MasterIdentityId)
            .OrLog("missing identity id:{0}", row.MasterIdentityId);
        var image = masters.CharacterImage.Find(row.MasterCharacterImageId)
            .OrLog("missing character image id:{0}", row.MasterCharacterImageId);
        return new(true, id, (int)row.Rarity, isNew, identity?.Name ?? "", image?.Thumbnail ?? "")
        {
            InstanceId = instanceId, Title = row.Title, Card = image?.CardPath ?? "", Series = identity?.Series ?? 0,
            Voice = row.VoiceLotteryCueSheet ?? "", Attribute = (int)row.Attribute, WeaponType = (int)row.WeaponType,
        };
    }

    private static LotteryPrize? OfMemoryGem(LotteryResult result, Masters masters)
    {
        var id = result.RewardMasterId;
        return masters.MemoryGem.Find(id).OrLog("missing masterMemoryGemId id:{0}", id) is not { } row
            ? null
            : new(false, id, (int)row.Rarity, result.IsNew, row.Name, row.ImagePath ?? "")
            {
                InstanceId = result.InstanceId, Flavor = row.Description,
                Card = $"ImageAssets/Thumb/MemoryGem/{row.ImagePath}/card",
            };
    }
}
