/*
 * Holds the switches and keys of the social services and tells listeners when they change. Load
 * fills an instance from a JSON file or leaves the defaults. Every setter goes through Set, which
 * stores and notifies only on a real change; the phone switches of Twitter, Google, Line and
 * Facebook go through Select, which raises a second event as well. The IsValid methods combine a
 * switch with the keys its service needs, and log the first key found missing.
 */
using System.Text.Json;

namespace PelkKestLib;

/// <summary>
/// Which social services are offered, and their keys: "settings/social-kit.json", where there is one.
/// </summary>
public sealed class SocialKitSettings
{
    /// <summary>
    /// Raised by a change of any property, while OnChangeSelected follows only those set through
    /// Select.
    /// </summary>
    private Action? _changed;

    /// <summary>Raised when a service is switched on or off for a phone.</summary>
    public event Action? OnChangeSelected;

    public static SocialKitSettings Instance => GameServices.Get<SocialKitSettings>();

    /// <summary>
    /// The one switch that starts as true, so a settings file that doesn't mention it leaves it on.
    /// Though it is for a phone, it uses Set and doesn't raise OnChangeSelected.
    /// </summary>
    public bool AppleLoginIOS { get; set => Set(ref field, value); } = true;

    public bool TwitterLoginIOS { get; set => Select(ref field, value); }
    public bool TwitterLoginAndroid { get; set => Select(ref field, value); }
    /// <summary>
    /// The Windows switches use Set, so only the callbacks registered for every change hear of
    /// them.
    /// </summary>
    public bool TwitterLoginWindows { get; set => Set(ref field, value); }
    public string TwitterAPIKey { get; set => Set(ref field, value); } = "";
    public string TwitterAPISecret { get; set => Set(ref field, value); } = "";
    public string TwitterIOSURLScheme { get; set => Set(ref field, value); } = "";

    public bool GoogleLoginIOS { get; set => Select(ref field, value); }
    public bool GoogleLoginAndroid { get; set => Select(ref field, value); }
    public bool GoogleLoginWindows { get; set => Set(ref field, value); }
    public bool GoogleUseForIAP { get; set => Set(ref field, value); }
    public string GoogleAndroidClientID { get; set => Set(ref field, value); } = "";
    public string GoogleIOSClientID { get; set => Set(ref field, value); } = "";
    public string GoogleIOSURLScheme { get; set => Set(ref field, value); } = "";
    public string GoogleWindowsClientID { get; set => Set(ref field, value); } = "";
    public string GoogleWindowsClientSecret { get; set => Set(ref field, value); } = "";
    public string AuthCompletedUrlForWindows { get; set => Set(ref field, value); } = "";

    public bool LineLoginIOS { get; set => Select(ref field, value); }
    public bool LineLoginAndroid { get; set => Select(ref field, value); }
    public bool LineLoginWindows { get; set => Set(ref field, value); }
    public string LineChannelID { get; set => Set(ref field, value); } = "";
    public string LineChannelSecret { get; set => Set(ref field, value); } = "";
    public string LineCallbackUrlForWindows { get; set => Set(ref field, value); } = "";

    public bool FacebookLoginIOS { get; set => Select(ref field, value); }
    public bool FacebookLoginAndroid { get; set => Select(ref field, value); }
    public bool FacebookLoginWindows { get; set => Set(ref field, value); }
    public string FacebookAppID { get; set => Set(ref field, value); } = "";
    public string FacebookClientToken { get; set => Set(ref field, value); } = "";
    public bool FacebookAutoInitEnabled { get; set => Set(ref field, value); }
    public bool FacebookAutoLogAppEventsEnabled { get; set => Set(ref field, value); }
    public bool FacebookAdvertiserIDCollectionEnabled { get; set => Set(ref field, value); }

    /// <summary>
    /// The second key is looked at only if the first is there, so with both missing just the first
    /// is logged.
    /// </summary>
    private bool HasTwitterKeys => Has(TwitterAPIKey, "Twitter API Key") && Has(TwitterAPISecret, "Twitter API Secret");
    private bool HasGoogleAndroidId => Has(GoogleAndroidClientID, "Google Android Client ID");
    private bool HasLineId => Has(LineChannelID, "Line Channel ID");
    private bool HasFacebookId => Has(FacebookAppID, "Facebook Application ID");

    /// <summary>
    /// The setters run while the file is read, but nobody can have registered yet, so loading
    /// notifies no one.
    /// </summary>
    public static SocialKitSettings Load(string directory)
    {
        var path = Path.Combine(directory, "social-kit.json");
        if (!File.Exists(path)) return new();
        // The Web options ignore the case of property names, so "twitterApiKey" fills
        // TwitterAPIKey. A file that holds only null gives the defaults, but malformed JSON throws
        // a JsonException.
        return JsonSerializer.Deserialize<SocialKitSettings>(File.ReadAllText(path), JsonSerializerOptions.Web)
            ?? new();
    }

    /// <summary>
    /// A callback registered twice is called twice, and each unregistering takes away one of them.
    /// </summary>
    public void RegisterChangeEventCallback(Action callback) => _changed += callback;
    public void UnregisterChangeEventCallback(Action callback) => _changed -= callback;

    /// <summary>
    /// The switch comes first here and in the checks below, so a service that is off logs no
    /// missing keys.
    /// </summary>
    public bool IsValidTwitterIOSSettings() =>
        TwitterLoginIOS && HasTwitterKeys && Has(TwitterIOSURLScheme, "Twitter iOS URL Scheme");
    public bool IsValidTwitterAndroidSettings() => TwitterLoginAndroid && HasTwitterKeys;
    public bool IsValidTwitterWindowsSettings() => TwitterLoginWindows && HasTwitterKeys;

    /// <summary>
    /// The Android client ID is needed on iOS too, but only with GoogleUseForIAP. With that off,
    /// the iOS client ID and URL scheme are enough.
    /// </summary>
    public bool IsValidGoogleIOSSettings() =>
        GoogleLoginIOS && (!GoogleUseForIAP || HasGoogleAndroidId)
        && Has(GoogleIOSClientID, "Google iOS Client ID") && Has(GoogleIOSURLScheme, "Google iOS URL Scheme");
    public bool IsValidGoogleAndroidSettings() => GoogleLoginAndroid && HasGoogleAndroidId;
    public bool IsValidGoogleWindowsSettings() =>
        GoogleLoginWindows && Has(GoogleWindowsClientID, "Google Windows Client ID")
        && Has(GoogleWindowsClientSecret, "Google Windows Client Secret");

    public bool IsValidLineIOSSettings() => LineLoginIOS && HasLineId;
    public bool IsValidLineAndroidSettings() => LineLoginAndroid && HasLineId;
    /// <summary>
    /// Windows needs the channel secret besides the channel ID, which is enough on the phones.
    /// </summary>
    public bool IsValidLineWindowsSettings() =>
        LineLoginWindows && HasLineId && Has(LineChannelSecret, "Line Channel Secret");

    /// <summary>
    /// iOS needs the client token besides the application ID; Windows does without it.
    /// </summary>
    public bool IsValidFacebookIOSSettings() =>
        FacebookLoginIOS && HasFacebookId && Has(FacebookClientToken, "Facebook Client Token");
    public bool IsValidFacebookWindowsSettings() => FacebookLoginWindows && HasFacebookId;

    /// <summary>
    /// Each check of a missing value logs again. A text of spaces counts as set. Null is allowed
    /// for because a JSON file can put it into a text property.
    /// </summary>
    private static bool Has(string? value, string name)
    {
        if (string.IsNullOrEmpty(value)) Log.Warning($"{name} has not been set.");
        return !string.IsNullOrEmpty(value);
    }

    /// <summary>
    /// The new value is stored before the callbacks run, so they read it and not the old one. The
    /// answer says whether anything changed, which Select relies on.
    /// </summary>
    private bool Set<T>(ref T stored, T value)
    {
        if (Equals(stored, value)) return false;
        stored = value;
        _changed?.Invoke();
        return true;
    }

    private void Select(ref bool stored, bool value)
    {
        // Switching from false to true calls the registered callbacks first and OnChangeSelected
        // after them. Setting true again raises neither.
        if (Set(ref stored, value)) OnChangeSelected?.Invoke();
    }
}
