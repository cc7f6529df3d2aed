namespace Tarnel.Fadv;

/// <summary>
/// The spine of a field: it brings its people and timelines to life, step by step, and then says that it is ready.
/// </summary>
public sealed partial class FadvHolder : Component, IUpdate
{
    public enum State { NONE, SYSTEM_INIT, REPLACE_TARNEL, UNIT_INIT, BOOT, WAIT, READY, BUSY }

    public const string Name = LuaDictionary.Hero, StageName = "Stage";

    private const string NpcMan = "主人公男", NpcWoman = "主人公女";
    private const float MoveEndActionDelay = 0.3f, SettlingTime = 0.2f;

    private static readonly string[] NpcLimits =
        ["HOME_NPC_LIMIT_COUNT_1", "HOME_NPC_LIMIT_COUNT_2", "HOME_NPC_LIMIT_COUNT_3"];

    /// <summary>The rig that follows the player.</summary>
    [Field] private readonly VirtualCamera? _vCam = null;

    private List<FadvCharacterHolder> _characterHolders = [];
    private List<FadvNpcHolder> _npcHolders = [];
    private State _nextState;
    private Exception? _failure;
    private float _sinceMove;
    private bool _isWalking;

    /// <summary>The field that is open; none behind a plain novel.</summary>
    public static FadvHolder? Instance =>
        World.Current.Only<Slot>().Holder is { IsDestroyed: false } holder ? holder : null;

    /// <summary>Whether its timelines take pictures of the screen.</summary>
    [Field] public bool enableCapture { get; set; }

    public State CurrentState { get; private set; }
    public bool isReady => CurrentState == State.READY;
    public bool IsPauseFadvCharacterHolder { get; private set; }
    public VirtualCamera? VirtualCamera => _vCam;

    /// <summary>Called when the player begins to walk, and a moment after the last step.</summary>
    public Action? MoveStartAction { get; set; }
    public Action? MoveEndAction { get; set; }

    /// <summary>The addresses of the figures that stand in it.</summary>
    public IEnumerable<string> Figures => People.Select(person => person.FigurePath).OfType<string>();

    /// <summary>Where people stand.</summary>
    public IEnumerable<Vector3> Places => People.Select(person => person.Transform.Position);

    private IEnumerable<FadvPerson> People => _characterHolders.Concat<FadvPerson>(_npcHolders);

    public static string GetName(string gender) =>
        gender == LuaScriptManager.Woman ? LuaDictionary.HeroWoman : LuaDictionary.HeroMan;

    /// <summary>Ends at once without a field, and fails as its boot does.</summary>
    public static async Task WaitUntilReadyAsync(CancellationToken token = default)
    {
        if (Instance is not { } holder) return;
        await Wait.Until(() => holder.isReady || holder._failure is not null || !holder.IsRunning, token);
        if (holder._failure is { } failure)
            throw new InvalidOperationException($"{holder.Object.Scene.Name}: {failure.Message}", failure);
    }

    public void NextState(State state) => _nextState = state;

    public void PauseFadvCharacterHolder(bool isPaused) => IsPauseFadvCharacterHolder = isPaused;
    public FadvCharacterHolder? GetPlayableCharacterHolder() =>
        _characterHolders.Find(static holder => holder.ActiveInput);
    public FadvCharacterHolder? GetFadvCharacterHolder(string key) =>
        _characterHolders.Find(holder => holder.Object.Name == key);
    public FadvPerson? FindPerson(string label) => People.FirstOrDefault(person => person.Label == label);

    /// <summary>Takes every character out of the player's hands, for good.</summary>
    [Spare] public void SetActiveInput() => _characterHolders.ForEach(holder => holder.SetActiveInput());

    public void AllowPlayerInput(bool allow) => GetPlayableCharacterHolder()?.Walker?.activeInput = allow;

    public void ShadowVisible(string name, bool visible)
    {
        foreach (var holder in _characterHolders.Where(
            holder => holder.Label.StartsWith(name, StringComparison.Ordinal)))
            holder.VisibleShadow = visible;
    }

    /// <summary>To be called in each frame in which the player walks.</summary>
    public void NotePlayerMove()
    {
        if (!isReady || FadvFieldObjectHolder.Instance?.IsLockNovelTalk == true) return;
        if (!_isWalking) MoveStartAction?.Invoke();
        (_isWalking, _sinceMove) = (true, 0);
    }

    /// <summary>The villagers start their own scripts when the field's has begun.</summary>
    public void OnStartScript() => _npcHolders.ForEach(npc => npc.OnStartScript());

    public void Final()
    {
        _fadvNpcDatas.Clear();
        (MoveStartAction, MoveEndAction) = (null, null);
        _npcHolders.ForEach(npc => npc.Final());
    }

    public void Update()
    {
        var isTalking = FadvFieldObjectHolder.Instance?.IsLockNovelTalk == true;
        if (_isWalking && (isTalking || (_sinceMove += Object.Clock.Delta) >= MoveEndActionDelay))
        {
            _isWalking = false;
            MoveEndAction?.Invoke();
        }
        if (CurrentState == State.NONE) NextState(State.SYSTEM_INIT);

        // A step that has nothing to wait for costs no frame.
        while (_nextState != State.NONE)
        {
            AdventureLogger.Log($"[FADV] STATE {CurrentState} -> {_nextState}");
            (CurrentState, _nextState) = (_nextState, State.NONE);
            if (CurrentState is not (State.READY or State.BUSY)) StepAsync(CurrentState).Forget("Booting the field");
        }
    }

    protected override void OnCreate() => World.Only<Slot>().Holder = this;

    private async Task StepAsync(State step)
    {
        CurrentState = State.BUSY;
        try
        {
            await (step switch
            {
                State.SYSTEM_INIT =>
                    Task.WhenAll(LuaScriptManager.Instance.LoadLuaDictionary(), GameServices.Get<Masters>().Load()),
                State.UNIT_INIT => UnitInitialize(),
                State.BOOT => BootAsync(),
                _ => Task.CompletedTask,
            });
            if (step == State.REPLACE_TARNEL) Change();
            if (step == State.WAIT) InputController.ResetInputSystem();
            NextState(step + 1);
        }
        catch (Exception e) when (e is not OperationCanceledException || !IsDestroyed)
        {
            _failure = e;
        }
    }

    /// <summary>
    /// Finds the people, and of the two heroes who may stand about shows the one that isn't the player.
    /// </summary>
    private void Change()
    {
        _characterHolders = [.. Object.GetBelow<FadvCharacterHolder>()];
        _npcHolders = [.. Object.GetBelow<FadvNpcHolder>()];
        var player = LuaScriptManager.Instance.IsSelectMan() ? NpcMan : NpcWoman;
        foreach (var npc in _npcHolders.Where(npc => npc.Object.Name is NpcMan or NpcWoman))
            npc.Object.ActiveSelf = npc.Object.Name != player;
    }

    private Task UnitInitialize()
    {
        var scripts = LuaScriptManager.Instance;
        foreach (var npc in _npcHolders.Where(npc => npc.NPCType == FadvNpcHolder.NpcType.FIXED_CHARACTER))
            scripts.RemoveFadvNpcData(npc.IdentityId);
        var masters = GameServices.Get<Masters>();
        var guests = NpcLimits.Count(limit => masters.Define(limit) < scripts.FadvNpcDatas.Count);
        foreach (var npc in _npcHolders.Where(npc => npc.NPCType == FadvNpcHolder.NpcType.RANDOM_CHARACTER))
            npc.Object.ActiveSelf = guests-- > 0 && npc.Become(GetRandomCharacter());
        _npcHolders.RemoveAll(npc => !npc.Object.ActiveSelf);
        return Task.WhenAll(People.Select(person => person.OnInitialize()));
    }

    private async Task BootAsync()
    {
        foreach (var timeline in World.Scenes.All<FadvTimelineHolder>().Where(each => each.IsRunning).ToList())
            await timeline.SetupAsync(_characterHolders);
        if (enableCapture) LuaScriptManager.Instance.SetupCapture();
        if (GetPlayableCharacterHolder() is { } player) _vCam?.Follow = player.Transform;
        _vCam?.Cut();
        await Wait.Seconds(SettlingTime, Object.Lifetime);
    }

    private sealed class Slot
    {
        public FadvHolder? Holder;
    }
}
