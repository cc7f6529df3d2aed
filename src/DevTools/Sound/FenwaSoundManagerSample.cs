/*
 * Draws two panels: DrawCues offers the cues of one group as buttons, and DrawCategories sets the
 * volumes of the categories. Cues start through Play, which picks the way of playing by the chosen
 * group and puts the handle into the shared list.
 */
using Tarnel.Engine.Sound;

namespace Tarnel;

/// <summary>Plays any cue, and tries the volumes of the categories.</summary>
public sealed class FenwaSoundManagerSample(SoundKeyTable keys, DebugSoundHandleListGUI handles)
{
    private const string Music = "bgm";
    private const string Ambient = "se_ambient";
    private const float Lowered = 0.1f;

    // Each tune has a sheet of its own; here they stand together.
    private readonly ILookup<string, string> _groups = keys.List.ToLookup(
        entry => entry.CueSheetName.StartsWith(Music, StringComparison.Ordinal) ? Music : entry.CueSheetName,
        entry => entry.SoundKey);

    private string _group = "se_system";

    public void DrawCues(Gui gui)
    {
        gui.FontSize = 22;
        _group = gui.Choice("", _group, _groups.Select(group => group.Key));
        gui.Space(24);
        gui.FontSize = 18;
        using (gui.Scroll("cues"))
        {
            // Two buttons to a row, and an odd last one alone. A group that the lookup doesn't
            // have gives an empty sequence, so nothing is drawn and nothing throws.
            foreach (var pair in _groups[_group].Chunk(2))
            {
                using var row = gui.Row();
                // The filter itself draws the buttons while the loop runs through it, and lets
                // through those that were clicked.
                foreach (var key in pair.Where(key => gui.Button(key))) Play(key);
            }
        }
        gui.FontSize = 22;
        gui.Space(16);
        using var foot = gui.Row();
        if (gui.Button("AllPlay")) _groups[_group].ToList().ForEach(Play);
        if (!gui.Button("StopSe")) return;
        SoundManager.Instance.StopAmbient();
        SoundManager.Instance.StopSe();
    }

    /// <summary>The sliders are the player's stored settings; a button lowers its category as a scene would.</summary>
    public static void DrawCategories(Gui gui)
    {
        var sound = SoundManager.Instance;
        foreach (var category in Enum.GetValues<MainGroup>())
        {
            var stored = sound.GetSystemVolume(category);
            var chosen = gui.Slider($"{category} volume", stored, 0, 1);
            // Written on a change alone, or each drawn frame would set the stored volume again.
            if (chosen != stored) sound.SetSystemVolume(category, chosen);
            gui.Space(16);
        }
        gui.Label("カテゴリ音量の有効切替");
        foreach (var categories in Enum.GetValues<MainGroup>().Chunk(2))
        {
            gui.Space(8);
            using var row = gui.Row();
            foreach (var category in categories)
            {
                // Just the exact value 0.1 counts as lowered. From any other, such as 0.5, a click
                // sets 0.1; from 0.1 it sets 1.
                var isLowered = sound.GetInternalVolume(category) == Lowered;
                if (gui.Button($"{category}", !isLowered)) sound.SetInternalVolume(category, isLowered ? 1 : Lowered);
            }
        }
    }

    /// <summary>
    /// Relies on _group still being the group that the key was drawn from.
    /// </summary>
    private void Play(string key)
    {
        var sound = SoundManager.Instance;
        if (_group == Music) handles.Add(key, sound.PlayBGM(key));
        else if (_group == Ambient) handles.Add(key, sound.PlayAmbient(key, 1));
        else handles.Play(key);
    }
}
