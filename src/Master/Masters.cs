using Tarnel.Engine.Injection;

namespace Tarnel.Master;

/// <summary>
/// Every master table, under its name without "Master": <c>Masters.Character.Find(id)</c>. Together they open in a few
/// milliseconds, so repositories and models take this one object in place of a list of loaders.
/// </summary>
public sealed partial class Masters(Container container) : TableGroup(container);
