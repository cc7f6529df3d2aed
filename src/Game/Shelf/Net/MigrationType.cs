using PelkKestLib;

namespace WyvSequences;

/// <summary>The ways to move an account: <see cref="Default"/> is by code and password.</summary>
public enum MigrationType { None, Default, Apple, Facebook, Twitter, Google, Line }

internal static class MigrationTypes
{
    /// <summary>By name: the two number the services differently.</summary>
    public static Platform ToPlatform(this MigrationType type) => Enum.Parse<Platform>($"{type}");
}
