namespace VkoUI;

/// <summary>Marks a cover that only keeps touches away: whoever clicks on it while he waits is still reading on.</summary>
public sealed class ReadOnCover : Component, IReadOn;
