namespace Tarnel;

/// <summary>Bound by screens whose large views are put into the <see cref="UIViewPool"/> ahead of their use.</summary>
public interface IViewWarmUp
{
    /// <summary>Whether they are needed on the way from a battle to the quests; the others wait for a full cache.</summary>
    bool IsForQuests { get; }

    Task CreateAsync();

    /// <summary>Runs when the views are there and the player's parties are up to date.</summary>
    Task FillAsync();
}
