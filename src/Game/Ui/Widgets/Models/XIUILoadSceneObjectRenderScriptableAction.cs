using Tarnel.Engine.Clips;

namespace VkoUI;

/// <summary>
/// On a figure in a view: plays the clips that the view asks for, from the first whenever it comes into sight. Those
/// that the figure lacks are left out; with none left it keeps its own idle clip.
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
        _names = [.. wanted.Where(Clips.Has)];
        _isSequential = render.sequentialAnimation;

        // A sequence rests in its last clip: where that is missing, the figure's own stands in.
        if ((_isSequential || _names.Length == 0) && !Clips.Has(wanted[^1]) && Clips.Has(Clips.Auto))
            _names = [.. _names, Clips.Auto];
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

    private void Play(int index, float fade)
    {
        _index = index;
        if (_names.Length > 0) _run = Clips.Play(_names[index], fade);
    }
}
