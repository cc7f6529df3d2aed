namespace Tarnel.Repositories;

/// <summary>Keeps the player's options on the device.</summary>
public sealed class UserSettingsRepository(Container container) : PrefsRepository
{
    private const string Key = "UserSettingsRepository";

    private UserSettings? _current;

    /// <summary>Options that can't be read are the defaults.</summary>
    public UserSettings Get() => _current ??= container.Create<UserSettings>(Get<UserSettings.Stored>(Key) ?? new());

    /// <summary>Writes nothing for options that were never changed.</summary>
    public void Save(UserSettings? settings)
    {
        _current = settings;
        if (settings is { IsDirty: true }) Set(Key, settings.Values);
    }

    public void Delete()
    {
        _current = null;
        SetString(Key, "{}");
    }
}
