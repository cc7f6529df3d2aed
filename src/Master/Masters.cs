using Tarnel.Engine.Injection;

namespace Tarnel.Master;

/// <summary>
/// Every master table, under its name without "Master": <c>Masters.Character.Find(id)</c>. Together they open in a few
/// milliseconds, so repositories and models take this one object in place of a list of loaders.
/// </summary>
public sealed partial class Masters(Container container) : TableGroup(container)
{
    /// <summary>A define value, for models; screens ask its repository.</summary>
    public long Define(string name, long missing = 0) =>
        DefineValue.DefineNameIndexer.TryGetValue(name, out var row) ? row.Value : missing;
}
