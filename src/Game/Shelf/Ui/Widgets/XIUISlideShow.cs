namespace VkoUI;

/// <summary>Keeps a place in the layout of a view; what it shows comes from its document.</summary>
public sealed partial class XIUISlideShow : XIUICustomBase;
