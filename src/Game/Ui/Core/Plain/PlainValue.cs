/*
 * Watches the PartOwner above it in LateUpdate and, when that has been set again, reads one public
 * field of its record by reflection and writes it to the label as words.
 */
using System.Collections;
using System.Globalization;

namespace VkoUI;

/// <summary>In a plain layout, says in words what a part without a look was set to.</summary>
public sealed class PlainValue : Component, ILateUpdate
{
    /// <summary>
    /// Below every real count, so the first pass writes even if the owner was never set; a missing
    /// record gives "–".
    /// </summary>
    private int _shownSet = -1;

    [Field] public string FieldName { get; set; } = "";

    private PartOwner? Owner => field ??= Object.GetAbove<PartOwner>();

    public void LateUpdate()
    {
        if (Owner is not { } owner || owner.SetCount == _shownSet) return;
        _shownSet = owner.SetCount;
        var value = owner.Record?.GetType().GetFields()
            .FirstOrDefault(field => field.Name.TrimStart('_').Equals(FieldName, StringComparison.OrdinalIgnoreCase))
            ?.GetValue(owner.Record);
        Get<TextLabel>()!.Text = Describe(value);
    }

    /// <summary>
    /// Strings must match before IEnumerable, or they would be listed by character; an array of 1
    /// and 2 gives "1, 2".
    /// </summary>
    private static string Describe(object? value) => value switch
    {
        bool isOn => isOn ? "yes" : "no",
        string text => text,
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        IEnumerable items => string.Join(", ", items.Cast<object>().Select(Describe)),
        _ => "–",
    };
}
