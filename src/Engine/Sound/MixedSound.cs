/*
 * Adds one clip to a mix block by block, resampled to the rate of the mix. For each block AddTo
 * works out the wanted gain, has Read fetch the frames, has Add blend them in while the gain
 * slides, and has Advance move the place on. Change and Stop only store values under the lock
 * shared with the mixer; AddTo and Skip take no lock themselves, so their caller must hold it.
 * Once IsOver is set, the mixer drops the sound.
 */
namespace Tarnel.Engine.Sound;

/// <summary>One sound of a mix: follows its clip at its own speed, and moves to new volumes without a click.</summary>
internal sealed class MixedSound : IPlayingSound
{
    private readonly Lock _lock;
    private readonly SoundClip _clip;
    private readonly bool _loop;
    private SoundLevels _levels;
    private bool _stopped;
    private long _frame;
    /// <summary>
    /// How far the place lies past _frame, from 0 to below 1; carried over, or each block would
    /// lose part of a frame.
    /// </summary>
    private double _fraction;
    private (float Left, float Right) _gain;

    public MixedSound(Lock mixLock, SoundClip clip, bool loop, in SoundLevels levels, long from)
    {
        (_lock, _clip, _loop, _levels, _frame) = (mixLock, clip, loop, levels, from);
        // Starts at full gain, so the attack of a sound isn't faded in; one that starts paused
        // begins at zero.
        _gain = WantedGain();
    }

    public bool IsOver { get; private set; }

    public void Change(in SoundLevels levels)
    {
        lock (_lock) _levels = levels;
    }

    public void Stop()
    {
        lock (_lock) _stopped = true;
    }

    public void AddTo(Span<float> stereo, int rate, ref short[] scratch)
    {
        var wanted = WantedGain();
        // After a pause or stop, one more block slides the gain down to zero; only the call after
        // that has nothing to add.
        if ((_levels.Paused || _stopped) && _gain == wanted)
        {
            IsOver = _stopped;
            return;
        }
        var frames = stereo.Length / 2;
        var step = (double)_levels.Pitch * _clip.Rate / rate;
        // A clip of 44,100 at pitch 1 in a mix of 48,000 steps 0.91875: 480 frames from 0.5 reach
        // 441.5, so 443 are read, 441 passed, and 0.5 is kept.
        var travelled = _fraction + step * frames;
        // One frame more than is passed: samples between two frames need both.
        var samples = Read((int)travelled + 2, ref scratch);
        Add(samples, stereo, step, wanted);
        _gain = wanted;
        _fraction = travelled - (long)travelled;
        Advance((long)travelled);
    }

    public void Skip(double seconds)
    {
        _gain = WantedGain();
        if (_stopped) IsOver = true;
        else if (!_levels.Paused) Advance((long)(seconds * _clip.Rate * _levels.Pitch));
    }

    private (float Left, float Right) WantedGain()
    {
        if (_levels.Paused || _stopped) return default;
        var pan = Math.Clamp(_levels.Pan, -1, 1);
        // Only the far side gets quieter: a pan of 0.5 gives left half the volume and right all of
        // it.
        return (_levels.Volume * Math.Min(1, 1 - pan), _levels.Volume * Math.Min(1, 1 + pan));
    }

    private void Add(ReadOnlySpan<short> samples, Span<float> stereo, double step, (float Left, float Right) wanted)
    {
        const float Scale = 1 / 32768f;
        var frames = stereo.Length / 2;
        var channels = _clip.Channels;
        var (left, right) = (_gain.Left * Scale, _gain.Right * Scale);
        // Spread over the block, so that its last frame lands on the wanted gain.
        var (leftStep, rightStep) = ((wanted.Left * Scale - left) / frames, (wanted.Right * Scale - right) / frames);
        for (var i = 0; i < frames; i++)
        {
            var place = _fraction + step * i;
            var index = (int)place * channels;
            var part = (float)(place - (int)place);
            var (a, b) = (samples[index], samples[index + channels]);
            stereo[2 * i] += (a + (b - a) * part) * (left += leftStep);
            // A mono clip skips this and gives both sides the same samples.
            if (channels == 2) (a, b) = (samples[index + 1], samples[index + 3]);
            stereo[2 * i + 1] += (a + (b - a) * part) * (right += rightStep);
        }
    }

    private ReadOnlySpan<short> Read(int frames, ref short[] scratch)
    {
        var channels = _clip.Channels;
        if (scratch.Length < frames * channels) scratch = new short[frames * channels * 2];
        var all = scratch.AsSpan(0, frames * channels);
        var end = _loop ? _clip.LoopEnd : _clip.Frames;
        var at = _frame;
        for (var left = all; left.Length > 0;)
        {
            if (_loop && at == end) at = _clip.LoopStart;
            var run = (int)Math.Min(left.Length / channels, end - at);
            if (run <= 0)
            {
                // The scratch may still hold samples from earlier reads, so what lies past the end
                // must be silenced.
                left.Clear();
                break;
            }
            _clip.Read(at, left[..(run * channels)]);
            left = left[(run * channels)..];
            at += run;
        }
        return all;
    }

    private void Advance(long frames)
    {
        _frame += frames;
        // With a loop from 100 to 500, place 520 becomes 120; the remainder also covers a skip of
        // several rounds.
        if (_loop && _frame >= _clip.LoopEnd)
            _frame = _clip.LoopStart + (_frame - _clip.LoopStart) % (_clip.LoopEnd - _clip.LoopStart);
        IsOver = !_loop && _frame >= _clip.Frames;
        if (IsOver) _frame = _clip.Frames;
    }
}
