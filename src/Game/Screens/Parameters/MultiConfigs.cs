namespace Tarnel;

public sealed class MultiTopStateConfig
{
    public enum MultiTopTransitionType { None, Episode }

    /// <summary>Where the screen goes on to at once; it sets this back to None.</summary>
    public MultiTopTransitionType TransitionType { get; set; }
}

public sealed class MultiSelectPlayTypeModelConfig
{
    public PlayModeType PlayModeType { get; set; }
    public Action? OnClickSolo { get; set; }
    public Action? OnClickCreate { get; set; }
    public Action? OnClickJoin { get; set; }
    public Action? OnReleaseExpired { get; set; }
}

public sealed class MultiRoomSettingModalConfig
{
    public Action? OnReleaseExpired { get; set; }

    /// <summary>Null where the modal edits a room that exists.</summary>
    public Action? OnClickCreateButton { get; set; }
}

public sealed class MultiRoomListConfig
{
    public Action? OnJoinRoom { get; set; }
}
