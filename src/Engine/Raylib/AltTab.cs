using Tarnel.Engine.Input;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// Lets go of all keys after Alt+Tab. Desktops on Linux take the keyboard for that. Where it ends at the game again, the
/// window never hears which keys were let go meanwhile: people would walk on by themselves, and Enter fill the screen.
/// </summary>
internal sealed class AltTab
{
    private static readonly Key[] Alts = [Key.LeftAlt, Key.RightAlt];

    private readonly HashSet<Key> _held = [];
    private readonly HashSet<Key> _letGo = [];
    private bool _wasAlt, _isMissing;

    /// <summary>Follows what the window reports, after each look at the keyboard.</summary>
    /// <param name="first">The first key of this look; those before it still wait for a frame.</param>
    /// <param name="isAltHeld">Asks the desktop, which takes a moment.</param>
    public void Sift(List<KeySample> keys, int first, Func<bool> isAltHeld)
    {
        for (var i = first; i < keys.Count; i++)
        {
            var sample = keys[i];
            if (sample.IsDown) _held.Add(sample.Key);
            else _held.Remove(sample.Key);
            // For the window it was held all the time, and so repeats when it is pressed anew.
            if (_letGo.Remove(sample.Key) && sample.IsDown) keys[i] = sample with { IsRepeat = false };
        }
        if (!_held.Contains(Key.LeftAlt) && !_held.Contains(Key.RightAlt)) _wasAlt = _isMissing = false;
        else if (isAltHeld()) (_wasAlt, _isMissing) = (true, false);
        // The window may only be about to hear of it.
        else if (_wasAlt && !_isMissing) _isMissing = true;
        // What never was Alt to the desktop is AltGr, and ends nothing.
        else LetGo(keys, _wasAlt ? [.. _held] : Alts);
    }

    private void LetGo(List<KeySample> keys, Key[] which)
    {
        foreach (var key in which)
        {
            if (!_held.Remove(key)) continue;
            keys.Add(new KeySample(key, IsDown: false));
            _letGo.Add(key);
        }
    }
}
