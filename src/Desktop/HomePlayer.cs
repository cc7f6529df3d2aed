using System.Security.Cryptography;
using System.Text.Json;
using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Raylib;
using Tarnel.Models;
using Tarnel.Repositories;
using Tarnel.Server.Players;
using Tarnel.StandIns;

namespace Tarnel.Desktop;

/// <summary>What a guest brings from home, where nothing is changed by it.</summary>
/// <param name="Player">Null where nobody comes along.</param>
/// <param name="Key">The same for each device that has this player, so that he is one at the host's too.</param>
internal sealed record HomePlayer(JsonElement? Player, string? Key)
{
    private static readonly string[] Settings =
    [
        UserStartupStatusRepository.LanguageKey, "SelectedRegion", "UserSettingsRepository", "GraphicQuality",
        VkoUI.Keyboard.StoreKey, nameof(NotificationSettingBoolKey.STAMINA_NOTIFICATION),
        nameof(NotificationSettingBoolKey.EVENT_STAMINA_NOTIFICATION), QuestInfo.AutoModeKey, LuaScriptManager.AUTO_KEY,
        QuestTowerInfo.ReadTowerStoryEpisodeIdsKey,
    ];

    /// <summary>Null for one who has no player at home.</summary>
    public static HomePlayer? Read(string home, HostCode host)
    {
        if (DataFolder.Using(home, () => DeviceVault.KeyIn(home)) is not { Length: > 0 } stored) return null;
        using var key = DeviceKey.Import(stored);
        try
        {
            return Traveller.Read(DataFolder.ServerIn(home), key.PublicKey) is { } player
                ? new(player.Deserialize<Traveller>(ApiJson.Options)!.MayCome() ? player : null, Derive(key, host))
                : null;
        }
        catch (IOException e)
        {
            throw new DataFolderException(
                $"Your own game is open. Close it, so that your player can come along. ({e.Message})", "Error.AlreadyRunning", home, e);
        }
    }

    /// <summary>Who comes for the first time needn't choose again what he has chosen at home.</summary>
    public static void BringSettings(string home, PreferenceStore preferences)
    {
        if (preferences.HasKey(UserStartupStatusRepository.LanguageKey)) return;
        preferences.Take(
            DataFolder.Using(home, () => new PreferenceStore(DataFolder.PreferencesIn(home))),
            key => Settings.Contains(key) || key.StartsWith("FenwaSound.", StringComparison.Ordinal)
                || key.StartsWith(WindowPlace.StoreKey, StringComparison.Ordinal));
    }

    private static string? Derive(DeviceKey key, HostCode host)
    {
        try
        {
            using var derived = key.Derive("guest " + host.Fingerprint);
            return derived.Export();
        }
        catch (Exception e) when (e is CryptographicException or PlatformNotSupportedException)
        {
            Log.Warning($"This system makes no second key, so each device is a player of its own there: {e.Message}");
            return null;
        }
    }
}
