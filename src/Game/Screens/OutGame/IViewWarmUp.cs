namespace Tarnel;

/// <summary>Bound by screens whose large views are put into the <see cref="UIViewPool"/> ahead of their use.</summary>
public interface IViewWarmUp
{
    /// <summary>Whether they are also made on the way from a battle back to the quests.</summary>
    bool IsForQuests { get; }

    Task CreateAsync();

    /// <summary>Runs when the views are there and the player's parties are up to date.</summary>
    Task FillAsync();
}
