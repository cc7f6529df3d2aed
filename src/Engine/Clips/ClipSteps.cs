namespace Tarnel.Engine.Clips;

/// <summary>The players of a world that have something to move. All others cost nothing.</summary>
internal sealed class ClipSteps
{
    private readonly List<ClipPlayer> _busy = [];

    public ClipSteps(World world) => world.On(FramePhase.Animation, Step);

    public void Add(ClipPlayer player)
    {
        player.IsListed = true;
        _busy.Add(player);
    }

    private void Step()
    {
        // One that begins while others are stepped begins with the next frame.
        for (int i = 0, count = _busy.Count; i < count; i++)
        {
            if (_busy[i].IsRunning) _busy[i].StepFrame();
        }
        _busy.RemoveAll(static player =>
        {
            player.IsListed = player.IsRunning && player.IsBusy;
            return !player.IsListed;
        });
    }
}
