using System.Text.RegularExpressions;

namespace Tarnel.Repositories;

/// <summary>The texts of the interface, in the current language. A label without a text shows itself.</summary>
public sealed partial class MessageRepository(MasterAssetLoader<MasterMessageContainer> table)
    : LocalRepository<string, MasterMessage, MasterMessage>, ILoadedTexts
{
    public string GetMessage(string label)
    {
        if (GetSync(label)?.Message is { } text) return text;
        if (Models.Count > 0 && Label().IsMatch(label)) DefaultLogger.LogError($"There is no message \"{label}\"");
        return label;
    }

    /// <summary>The text with "{0}" and so on filled in; one that doesn't fit its arguments shows its label.</summary>
    public string GetMessage(string label, params ReadOnlySpan<object?> args)
    {
        var text = GetMessage(label);
        try
        {
            return Wording.Format(text, args);
        }
        catch (FormatException e)
        {
            DefaultLogger.LogException(e);
            DefaultLogger.LogError($"Label: [{label}], Message: [{text}], Args: [{string.Join("], [", args)}]");
            return label;
        }
    }

    public string Confirm() => GetMessage("General.Confirm");
    public string Close() => GetMessage("General.Close");
    public string Yes() => GetMessage("General.Yes");
    public string No() => GetMessage("General.No");
    public string Ok() => GetMessage("General.OK");
    public string Yes2() => GetMessage("General.Yes2");
    public string No2() => GetMessage("General.No2");
    public string Decide() => GetMessage("General.Decide");
    public string Back() => GetMessage("General.Back");
    public string On() => GetMessage("General.ON");
    public string Off() => GetMessage("General.OFF");
    public string Notice() => GetMessage("General.Notice");
    public string Caution() => GetMessage("General.Caution");
    public string Warning() => GetMessage("General.Warning");
    public string Error() => GetMessage("Error.Error");
    public string Error(long errorCode) => GetMessage($"ServerError.{errorCode}");
    [Spare] public string GetGameTitle() => GetMessage("General.GameTitle");

    public string GetWeaponName(WeaponType weaponType) => NameOf("General.WeaponType.", weaponType);
    public string GetStaminaName(StaminaType staminaType) => NameOf("General.StaminaType.", staminaType);
    public string GetSeriesName(TarnelSeries series) => NameOf("General.SeriesTitle.", series);

    public void Unload() => table.Unload();

    // Without the texts of its language a row reads as its own table and id, which tells a player nothing.
    string? ILoadedTexts.Find(string label) =>
        Models.GetValueOrDefault(label)?.Message is { } text && !text.StartsWith($"{nameof(MasterMessage)}:")
            ? text
            : null;

    protected override Task<bool> PrepareAsync() => OpenAsync(table);
    protected override IEnumerable<MasterMessage> Rows() => table.asset!.DataList;
    protected override MasterMessage Build(MasterMessage row) => row;
    protected override string KeyOf(MasterMessage model) => model.Label ?? "";

    /// <summary>
    /// What a label looks like, such as "General.Back". Callers also pass finished texts, of which none is missing.
    /// </summary>
    [GeneratedRegex(@"^[A-Z]\w+(\.\w+)+$")]
    private static partial Regex Label();

    private string NameOf<T>(string prefix, T value) where T : struct, Enum =>
        value.Equals(default(T)) || !Enum.IsDefined(value) ? "" : GetMessage(prefix + value);
}
