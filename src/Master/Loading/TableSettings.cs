/*
 * Loads the password with which TableReader decrypts table files.
 */
using System.Text.Json;

namespace Tarnel.Master;

/// <summary>What the table files are encrypted with: "settings/content.json".</summary>
public sealed record TableSettings(byte[] TablePassword)
{
    public static TableSettings Load(string settingsDirectory)
    {
        var path = Path.Combine(settingsDirectory, "content.json");
        // Web options match "tablePassword" to TablePassword, whose bytes stand as base64 text.
        var settings = JsonSerializer.Deserialize<TableSettings>(File.ReadAllBytes(path), JsonSerializerOptions.Web);
        // A file holding only null fails like an absent or empty password.
        return settings?.TablePassword is { Length: > 0 }
            ? settings
            : throw new InvalidDataException($"{path} has no tablePassword");
    }
}
