namespace Tarnel;

/// <summary>The way in which somebody looks.</summary>
public enum Direction { Right, Left }
