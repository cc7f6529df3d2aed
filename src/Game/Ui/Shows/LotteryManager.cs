namespace Pelk.Animation;

/// <summary>
/// Directs the show of a draw: the main part, the line-up that opens one prize after the other, and the close-ups of
/// the notable ones. Its timelines call the methods that no code calls.
/// </summary>
public sealed partial class LotteryManager : Component, INeedsParts
{
    [Field] private readonly DirectorPlayerSwitcher _mainPlayerSwitcher = null!, _resultPlayerSwitcher = null!;
    [Field] private readonly DirectorPlayerSwitcher _resultDetailPlayerSwitcher = null!;
    [Field] private readonly int _startMainScene = 0;
    [Field] private readonly List<SkipData> _skipDataList = [];
    [Field] private readonly List<SwitchData> _switchDataList = [];
    [Field] private readonly string _lotteryBgmName = "";

    /// <summary>The slots for one prize, and those for ten.</summary>
    [Field] private readonly SceneObject _single = null!, _ten = null!;

    private AnimationSwitchData _animationSwitchData = new();
    private ItemData[] _itemDataArray = [];
    private LotterySlot[] _slots = [];
    private bool _resultAnimationComplete;

    public Action? OnEnd { get; set; }
    public Action? OnMainEnd { get; set; }

    /// <summary>Told whether the player should be asked to tap.</summary>
    public Action<bool>? OnWaitTap { get; set; }

    public bool IsSkipableMain { get; private set; } = true;

    private SkipData Skip => _skipDataList[_animationSwitchData.mainRankUpLevel];

    /// <exception cref="ArgumentException">The line-up has no place for that many.</exception>
    public void SetData(AnimationSwitchData animationData, ItemData[] itemDataArray)
    {
        (_animationSwitchData, _itemDataArray) = (animationData, itemDataArray);
        _slots = [.. (itemDataArray.Length == 1 ? _single : _ten).GetBelow<LotterySlot>()];
        if (_slots.Length != itemDataArray.Length)
            throw new ArgumentException($"There is no show for {itemDataArray.Length} prizes");
        SwitchObjects(animationData);
    }

    public void Play()
    {
        _resultPlayerSwitcher.Switch(-1);
        _resultDetailPlayerSwitcher.Switch(-1);
        _mainPlayerSwitcher.SwitchAndPlay(_startMainScene);
        SoundManager.Instance.PlayBGM(_lotteryBgmName);
    }

    /// <summary>A tap that it has asked for.</summary>
    public void Tap()
    {
        LeaveResultDetail();
        if (!_resultAnimationComplete) return;
        UILogger.Log("ガチャ演出完了");
        OnEnd?.Invoke();
    }

    public void TapSkip()
    {
        if (IsSkipableMain)
        {
            IsSkipableMain = false;
            _mainPlayerSwitcher.SwitchAndPlay(Skip.MainSceneIndex);
            _mainPlayerSwitcher.SetTime(Skip.Time);
        }
        ResultDetailSkip();
    }

    public void SwitchMainScene(int index)
    {
        _mainPlayerSwitcher.SwitchAndPlay(index);
        CheckSkip(index);
    }

    [Spare] public void ActiveMainScene(int index)
    {
        _mainPlayerSwitcher.ActiveScene(index);
        CheckSkip(index);
    }

    [Spare] public void NonActiveMainScene(int index) => _mainPlayerSwitcher.NonActiveScene(index);

    private void CheckSkip(int mainScene)
    {
        IsSkipableMain = mainScene < Skip.MainSceneIndex;
        if (!IsSkipableMain) OnMainEnd?.Invoke();
    }

    private void SwitchObjects(AnimationSwitchData data)
    {
        ExecuteActiveSwitchers("Main", data.mainRankUpLevel);
        ExecuteActiveSwitchers("TransitionLight", data.changeTransitionLight ? 1 : 0);
        ExecuteActiveSwitchers("MeteorShower1", data.showMeteorShower1 ? 1 : 0);
        ExecuteActiveSwitchers("MeteorShower2", data.showMeteorShower2 ? 1 : 0);
        ExecuteActiveSwitchers("ShowPlayer", data.showPlayerType);
        ExecuteActiveSwitchers("Hero", LuaScriptManager.Instance.IsSelectMan() ? 0 : 1);
        ExecuteActiveSwitchers("LotteryNum", data.getItemNum - 1);
        foreach (var (slot, item) in _slots.Zip(_itemDataArray))
        {
            slot.Shape.Switch(item.itemType == ItemType.MemoryGem ? "MemoryGem" : "AumraFruits", Band(item.preRarity));
            slot.Light.Switch("Default", Band(item.preRarity));
        }
    }

    private void ExecuteActiveSwitchers(string key, int value)
    {
        var entries = _switchDataList.FindAll(entry => entry.Key == key);
        if (entries.Count == 0) DefaultLogger.LogError("存在しないkeyを指定しています" + key);
        foreach (var entry in entries.Where(entry => entry.Indices.Count == 0 || value < entry.Indices.Count))
        {
            var index = entry.Indices.Count == 0 ? value : entry.Indices[value];
            entry.Switchers.ForEach(switcher => switcher.SetIndex(index));
        }
    }

    private static int Band(int rarity) => Math.Clamp(rarity - 2, 0, 2);
}
