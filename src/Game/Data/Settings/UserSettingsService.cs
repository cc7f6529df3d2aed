namespace Tarnel.Services;

public sealed class UserSettingsService(UserSettingsRepository repository)
{
    public UserSettings Get() => repository.Get();
    public void Save(UserSettings? settings) => repository.Save(settings);
}
