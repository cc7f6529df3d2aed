namespace VkoUI;

/// <summary>
/// On a figure in a view: plays the clips that the view asks for, from the first whenever it comes into sight. For an
/// idle clip that the figure lacks it has its own; others are left out.
/// </summary>
public sealed class XIUILoadSceneObjectRenderScriptableAction : Component, IUpdate
{
    private const float BlendSeconds = 0.15f;
    private const string Greeting = "Normal_Appeal1", BattleIdle = "Battle_Idle";

    private string[] _names = [];
    private bool _isSequential;
    private int _index;
    private ClipRun _run;

    private ClipPlayer Clips => field ??= Object.GetOrAdd<ClipPlayer>();

    public void Invoke(XIUILoadSceneObjectRender render)
    {
        List<string> wanted = render.animationNameList.Count > 0 ? render.animationNameList
            : render.animationName.Length > 0 ? [render.animationName]
            : [Clips.Has(Greeting) ? Greeting : BattleIdle];
        _isSequential = render.sequentialAnimation;
        _names = [.. wanted.Select(OwnOf).Where(Clips.Has)];

        // A sequence rests in its last clip.
        if (_names.Length == 0 || (_isSequential && !Clips.Has(OwnOf(wanted[^1]))))
            _names = [.. _names, .. new[] { Clips.Auto }.Where(Clips.Has)];
        if (IsRunning) Play(0, BlendSeconds);
    }

    void IUpdate.Update()
    {
        if (_names.Length == 0) return;
        var next = _isSequential ? Math.Min(_index + 1, _names.Length - 1) : (_index + 1) % _names.Length;
        var hasGoneRound = _run.Layer is { Clip: { } clip } layer && layer.Time >= clip.Length;
        if (!_run.IsPlaying || (hasGoneRound && next != _index)) Play(next, BlendSeconds);
    }

    protected override void OnEnable() => Play(0, fade: 0);

    private string OwnOf(string clip) =>
        Clips.Has(clip) || !clip.EndsWith("Idle", StringComparison.Ordinal) ? clip : Clips.Auto;

    private void Play(int index, float fade)
    {
        _index = index;
        if (_names.Length > 0) _run = Clips.Play(_names[index], fade);
    }
}
