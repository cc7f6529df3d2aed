namespace Pelk.Animation;

/// <summary>Hands the events of its clips, written "key,argument", to receivers elsewhere.</summary>
public sealed class AnimationEventSender : Component
{
    [Field] private readonly List<AnimationEventReceiver> _receiverList = [];

    public List<(string Name, Action Callback)> Callbacks { get; } = [];

    public void SendEvent(string sendData) => _receiverList.ForEach(receiver => receiver.Receive(sendData, Object));
    public void SendCallback(string name) => Callbacks.FindAll(one => one.Name == name).ForEach(one => one.Callback());

    public void ReleaseReference()
    {
        Callbacks.Clear();
        _receiverList.Clear();
    }
}

/// <summary>A component that an <see cref="AnimationEventReceiver"/> can be bound to.</summary>
public interface IAnimationEventHandler
{
    void Handle(string argument, SceneObject sender);
}

public sealed class AnimationEventReceiver : Component
{
    [Field] private readonly List<ProcessContainer> _processList = [];

    public void Receive(string receiveData, SceneObject sendObject)
    {
        var pieces = receiveData.Split(',');
        foreach (var process in _processList.Where(process => process.KeyName == pieces[0]))
            process.Target?.Get<IAnimationEventHandler>()?.Handle(pieces.ElementAtOrDefault(1) ?? "", sendObject);
    }

    public sealed class ProcessContainer
    {
        [Field] public string KeyName { get; set; } = "";
        [Field] public SceneObject? Target { get; set; }
    }
}

/// <summary>Plays one of its object's clips at the start or when told, by a name or by chance.</summary>
public sealed class RandomAnimationPlayer : Component
{
    [Field] private readonly List<string> _playNameList = [];
    [Field] private readonly bool _playAuto = false;

    /// <param name="index">-1 takes any.</param>
    public void PlayRandom(int index) =>
        _ = Get<ClipPlayer>()?.Play(_playNameList[index < 0 ? World.Current.Chance.Next(_playNameList.Count) : index]);

    protected override void OnStart()
    {
        if (_playAuto) PlayRandom(-1);
    }
}

/// <summary>Puts one object where another is.</summary>
public sealed class SyncPosition : Component, ILateUpdate, IAnimationEventHandler
{
    [Field] private readonly SceneObject? _targetObject = null, _syncObject = null;
    [Field] private readonly bool _updatePositionPlayMode = false;

    public void UpdatePosition(SceneObject target) => _syncObject?.Transform.Position = target.Transform.Position;

    public void LateUpdate()
    {
        if (_updatePositionPlayMode && _targetObject is not null) UpdatePosition(_targetObject);
    }

    void IAnimationEventHandler.Handle(string argument, SceneObject sender) => UpdatePosition(sender);
}

/// <summary>Replaces every scene by another, with the next frame.</summary>
public sealed class RelayScene : Component, IUpdate
{
    private string? _relayScenePath;

    public void Play(string relayScenePath) => _relayScenePath = relayScenePath;

    public void Update()
    {
        if (_relayScenePath is { } path) SceneAssetLoader.Instantiate(path, LoadSceneMode.Single).UseAsync().Forget();
        _relayScenePath = null;
    }
}
