namespace Tarnel;

/// <summary>Bound by screens whose large views are put into the <see cref="UIViewPool"/> ahead of their use.</summary>
public interface IViewWarmUp
{
    /// <summary>Whether they are also made on the way from a battle back to the quests.</summary>
    bool IsForQuests { get; }

    /// <summary>Begins a view with each task that is taken, so that a frame need not bear them all.</summary>
    IEnumerable<Task> Create();

    /// <summary>Runs when the views are there and the player's parties are up to date.</summary>
    Task FillAsync();
}
