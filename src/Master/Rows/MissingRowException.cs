namespace Tarnel.Master;

/// <summary>Something names a row that its table doesn't have.</summary>
public sealed class MissingRowException(string table, object? key) : Exception($"Not Found {table} {key}");
