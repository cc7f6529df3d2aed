/*
 * Draws the controls for one chosen layer of music, and below them what each layer holds. Change
 * and Push pass through Begin, which lists the handle and steps to the next cue, so repeated
 * clicks walk through the cues.
 */
namespace Tarnel;

/// <summary>Tries the layers and cross-fades of music.</summary>
public sealed class FenwaSoundManagerBGMSample(string[] bgmCueList, DebugSoundHandleListGUI handles)
{
    private static readonly int[] Layers = [0, 1, 2];

    private int _index;
    private int _layer;

    public void DrawGUI(Gui gui)
    {
        var bgm = SoundManager.Instance.bgm;
        var next = bgmCueList.ElementAtOrDefault(_index) ?? "";
        gui.Label($"Next: {next}");
        gui.Space(8);
        using (gui.Row())
        {
            if (gui.Button("Change")) Begin(next, bgm.Change(next, _layer));
            if (gui.Button("Push")) Begin(next, bgm.Push(next, _layer));
            if (gui.Button("Pop")) bgm.Pop(_layer);
        }
        gui.Space(20);
        bgm.DefaultFadeTime = gui.Slider("FadeTime sec", bgm.DefaultFadeTime, 0, 6);
        gui.Space(20);
        _layer = gui.Choice("Layer index", _layer, Layers);
        gui.Space(20);
        foreach (var layer in Layers.Reverse())
        {
            // The first tune is shown as the top one: of three, it reads "over 2".
            var tunes = bgm.GetAllForLayer(layer);
            var top = tunes is [var tune, ..] ? $"{tune.soundKey} at {tune.internalVolume:0%}" : "empty";
            gui.Value($"Layer {layer}", tunes.Count > 1 ? $"{top}, over {tunes.Count - 1}" : top);
        }
    }

    private void Begin(string cue, ISoundHandler? sounding)
    {
        // The handle is listed if it carries the cue asked for; the index moves on either way. Max
        // keeps an empty list from dividing by zero.
        if (sounding?.soundKey == cue) handles.Add(cue, sounding);
        _index = (_index + 1) % Math.Max(1, bgmCueList.Length);
    }
}
