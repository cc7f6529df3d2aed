namespace Tarnel.Engine.Input;

/// <summary>
/// Makes Alt+Enter the key that fills the screen, before anybody takes its Enter for an answer, a line or the end of a word.
/// </summary>
public sealed class AltEnter(InputState input)
{
    private bool _isTaken;

    /// <summary>Changes what came from the keyboard since the last time.</summary>
    public void Sift(List<KeySample> keys)
    {
        var fullScreen = input.Actions.Bindings[InputActions.FullScreen].FirstOrDefault();
        for (var i = 0; i < keys.Count; i++)
        {
            var sample = keys[i];
            if (sample.Key != Key.Enter) continue;
            // It stays so until it is pressed anew, whichever of the two is let go first.
            if (sample is { IsDown: true, IsRepeat: false }) _isTaken = IsAlt(keys);
            if (_isTaken) keys[i] = sample with { Key = fullScreen };
        }
    }

    /// <summary>Also one that was pressed and let go since the last time.</summary>
    private bool IsAlt(List<KeySample> keys) => input.IsHeld(Key.LeftAlt) || input.IsHeld(Key.RightAlt)
        || keys.Exists(sample => sample is { Key: Key.LeftAlt or Key.RightAlt, IsDown: true });
}
