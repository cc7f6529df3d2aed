using System.Numerics;
using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

/// <summary>Tells for how long somebody has run without getting anywhere, at most. It wants to see each frame.</summary>
sealed class Treadmill
{
    private Vector3 _from;
    private int _frames, _most;

    public float Seconds => _most / 60f;

    public void Watch(UnitController unit)
    {
        if (unit.UnitState != UnitState.Move || Vector3.Distance(unit.Position, _from) > 0.3f)
            (_from, _frames) = (unit.Position, 0);
        else _most = Math.Max(_most, ++_frames);
    }
}
