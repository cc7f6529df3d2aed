namespace Tarnel.Engine.Graphs;

/// <summary>A way out of a state: the name of the state that it leads to.</summary>
public sealed record StateLink(string Target);
