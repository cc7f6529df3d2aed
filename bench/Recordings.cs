/*
 * Builds a lookup from clip to cue name by loading each key of the sound manager's table and
 * reading the clips of its cue.
 */
using Tarnel.Engine.Sound;

namespace Tarnel.Bench;

/// <summary>Tells what is played.</summary>
internal static class Recordings
{
    public static Dictionary<SoundClip, string> ByCue()
    {
        var found = new Dictionary<SoundClip, string>();
        foreach (var cue in SoundManager.Instance.Module.KeyTable.List.Select(entry => entry.SoundKey))
        {
            var loader = (FenwaSoundLoader)SoundManager.Instance.CreateLoader();
            loader.LoadByCueName(cue);
            // A clip that several cues share keeps the first one's name.
            foreach (var clip in loader.Sheet!.Find(cue)!.Clips) found.TryAdd(clip, cue);
        }
        return found;
    }
}
