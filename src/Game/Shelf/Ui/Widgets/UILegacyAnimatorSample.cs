/*
 * Logs a start line in OnBegin and the elapsed clock time in OnEnd, which must follow it because
 * it subtracts the start time stored there. Between the two, Update adds each frame's delta to
 * elapseTime and logs it; outside them it returns at once.
 */
namespace VkoUI;

/// <summary>Logs how long a clip takes between its events OnBegin and OnEnd.</summary>
public sealed class UILegacyAnimatorSample : Component, IUpdate
{
    private double _startTime;

    public bool isStart { get; private set; }
    public float elapseTime { get; private set; }

    public void OnBegin()
    {
        (isStart, _startTime) = (true, World.Clock.Time);
        UILogger.LogFormat("START ANIMATOR {0} FRAME COUNT {1}", _startTime, World.Frame);
    }

    public void OnEnd()
    {
        isStart = false;
        UILogger.LogFormat("END ANIMATOR {0} FRAME COUNT{1}", World.Clock.Time - _startTime, World.Frame);
    }

    public void Update()
    {
        if (!isStart) return;
        elapseTime += World.Clock.Delta;
        UILogger.LogFormat("ANIMATOR UPDATE TIME {0} : FRAME TIME {1}", elapseTime, World.Clock.Delta);
    }
}
