namespace Tarnel.Models;

/// <summary>What screens hand to each other during a run. The player's data is not here but in the repositories.</summary>
public sealed partial class UserInfo
{
    public UserInfo() => Clear();

    /// <summary>While it is set, calls to the server don't check the game day.</summary>
    public bool IsTutorialPlaying { get; set; }

    public void Clear()
    {
        ReadStoredTimes();
        IsTutorialPlaying = false;
    }
}
