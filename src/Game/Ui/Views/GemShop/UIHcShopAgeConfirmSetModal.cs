using System.Globalization;

namespace VkoUI;

/// <summary>Asks for the year and month of birth. Its OK is locked until both can be true.</summary>
public sealed partial class UIHcShopAgeConfirmSetModal : UIModalBase
{
    private const int FirstYear = 1900;

    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
    [Field] private readonly TextField _yearField, _monthField;

    public string GetYear() => _yearField.Text;
    public string GetMonth() => _monthField.Text;

    public override void OnSet()
    {
        (_yearField.MaxLength, _monthField.MaxLength) = (entity.yearLimitNumber, entity.monthLimitNumber);
        Check();
    }

    protected override void OnFirstSet()
    {
        _yearField.Changed += _ => Check();
        _monthField.Changed += _ => Check();
    }

    private void Check() =>
        okButton.isLock = !IsWithin(GetYear(), FirstYear, entity.thisYear - 1) || !IsWithin(GetMonth(), 1, 12);

    private static bool IsWithin(string text, int least, int most) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most;

    public partial class Entity
    {
        public int yearLimitNumber = 4, monthLimitNumber = 2, thisYear;
    }
}

public sealed partial class UIHcShopAgeConfirmModal : UIModalBase
{
    [Part] private readonly XIUITextExtends confirmMessage;
    [Part] private readonly XIUIButtonExtends cancelButton, okButton;
}
