using System.Globalization;

namespace Tarnel.Error;

/// <summary>Shows the details that the sign-in has stored, for the player to tell the support.</summary>
public sealed class WyvPrologueFatalDoubleXUIDErrorAction(ErrorTexts texts, PreferenceStore preferences)
    : AlertToTitle(4, "Error.Error", "Error.wyvxuiderr", "General.Confirm")
{
    public override bool Match(ErrorData data) => Is(data, ClientError.WyvPrologueFatalDoubleXUID);

    protected override string GetMessage(ErrorData data) =>
        string.Format(CultureInfo.InvariantCulture, texts[base.GetMessage(data)], preferences.GetString("wyvxuiderr"));

    protected override void OnClosed() => Browser.OpenURL(ServerSettings.GetContactUrl());
}
