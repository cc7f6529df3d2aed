namespace Tarnel.Models;

/// <summary>A stamp or a phrase, as the player puts them in order.</summary>
public interface IChatChoice
{
    long Id { get; }

    /// <summary>Its place in the player's order, from 1; 0 until that order is applied.</summary>
    int Priority { get; set; }
}
