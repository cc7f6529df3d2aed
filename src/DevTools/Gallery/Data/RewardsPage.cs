/*
 * Lays out a cell for each reward type with a sample from the master tables, and opens the game's
 * modal for obtained rewards when a cell is tapped. OnLoadAsync opens a shell, loads the tables
 * and then asks SampleOf for each type in turn. Open runs the modal in that same shell and counts
 * its answers in _answers, which the last check reads.
 */
namespace Tarnel;

[Page("Widgets", "Rewards", "A reward of every type, from the tables. A tap shows it as obtained.",
    Frame = PageFrame.Window)]
public sealed class RewardsPage : GamePage
{
    [Inject] private readonly RewardLoader _loader = null!;
    [Inject] private readonly Masters _masters = null!;

    private SceneObject _cells = null!;
    private ShellState _shell = null!;
    private int _answers;

    public override IEnumerable<PageStep> Steps =>
    [
        Check("All fifteen types are there", () => _cells.Children.Count == 15),
        WindowStep("OK closes it", "click Character/button", "wait UIRewardObtainModal",
            "click UIRewardObtainModal/okButton", "gone UIRewardObtainModal"),
        WindowStep("So does a tap beside it", "click Point/button", "wait UIRewardObtainModal", "tap 60 60",
            "gone UIRewardObtainModal"),
        Check("Its opener has heard of both", () => _answers >= 2),
    ];

    protected override async Task OnLoadAsync()
    {
        _shell = await ShellState.OpenAsync(Container, Object);
        await _loader.LoadMasterData();

        // On the game's canvas: the gallery's own would cover the modal.
        var shelf = await CreateAsync("gallery/parts/RewardShelf", CanvasContainer.GetDefaultUICanvas().Object);
        // The shelf hangs on the game's canvas and not below this page, so it has to be tied to
        // the page's lifetime or it would stay behind.
        Object.Lifetime.Register(shelf.Destroy);
        _cells = shelf.FindDeep("cells")!;
        foreach (var type in Enum.GetValues<RewardType>())
        {
            // A type without a sample is passed over and gets no cell; the check for fifteen cells
            // would then fail.
            if (SampleOf(type) is not { } reward) continue;
            var cell = await CreateAsync("gallery/parts/RewardCell", _cells);
            // The object takes the type's name as well, because the steps find their cells by
            // paths such as "Character/button".
            cell.Find("type")!.Get<TextLabel>()!.Text = cell.Name = type.ToString();
            cell.Find("name")!.Get<TextLabel>()!.Text = reward.Title + reward.Name;
            // The amount is the reward's Quantity only if the display quantity is above 1;
            // otherwise 0 is passed.
            cell.Find("thumbnail")!.Get<XIUIThumbnailAmount>()!.Set(new()
            {
                reward = reward.ToThumbnailEntity(() => Open(reward)),
                amount = reward.GetDisplayQuantity() > 1 ? reward.Quantity : 0,
            });
        }
    }

    /// <summary>
    /// Some types are built directly with a fixed quantity. The rest go through the quest rewards:
    /// the ids of all table rows of that type are loaded and the first result is taken, or null if
    /// the table has no such row.
    /// </summary>
    private RewardInfo? SampleOf(RewardType type) => type switch
    {
        RewardType.Weapon => _loader.CreateReward(type, _masters.Weapon.DataList[0].MasterWeaponId, 1),
        RewardType.Talk => _loader.CreateReward(type, 0, 1),
        RewardType.Stamina => _loader.CreateReward(type, 0, 30),
        RewardType.EventStamina => _loader.CreateReward(type, 0, 3),

        // The tables have no costume.
        RewardType.Costume => new()
        {
            Name = "Festival cloak", Thumb = "FestivalCloak", AssetType = UIConstant.ThumbnailAssetType.COSTUME,
        },
        _ => _loader.LoadQuestClearRewards(
            _masters.Reward.DataList.Where(row => row.RewardType == type).Select(row => row.MasterRewardId), null)
            .FirstOrDefault(),
    };

    /// <summary>
    /// The thumbnail is made without a click action here, unlike the one in the cell, so it does
    /// not open the modal again. An empty description is replaced by a fixed sentence.
    /// </summary>
    private void Open(RewardInfo reward) => _shell.RunAsync("UIRewardObtainModal", bindings => bindings.BindInstance(
        new UIRewardObtainModal.Entity
        {
            rewardName = reward.Title + reward.CreateLongName(),
            text = reward.Description is "" ? "For clearing this quest for the first time." : reward.Description,
            reward = reward.ToThumbnailEntity(),
            okButton = { onClick = () => _answers++ },
        })).Forget();
}
