/*
 * Checks how define values and messages are looked up by name, including the fallbacks for names
 * or arguments that do not fit.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class ReferenceTests() : DataFixture(
    """
    {
      "MasterDefineValue": [
        { "MasterDefineValueId": 1, "DefineName": "limit", "Value": 99 },
        { "MasterDefineValueId": 2, "DefineName": "limit", "Value": 5 },
        { "MasterDefineValueId": 3, "DefineName": "rate", "Value": 2500 } ]
    }
    """)
{
    /// <summary>
    /// The name limit has the rows 99 and 5, and the first wins: 100 shows as 99+. A rate of 2500
    /// is a ratio of 0.25, and a name without a row gives the caller's default, here 7.
    /// </summary>
    [Fact]
    public void The_first_define_value_of_a_name_counts()
    {
        var values = Loaded<DefineValueRepository>();

        Assert.Equal(["99", "99+"], [values.GetAmountDisplay(99, "limit"), values.GetAmountDisplay(100, "limit")]);
        Assert.Equal(
            (0.25f, 1f, 7), (values.GetRatio("rate"), values.GetVideoVolume("rate"), values.GetInt("none", 7)));
    }

    /// <summary>
    /// Weapon type None and plain text with a dot pass without an error. An unknown error code, or
    /// a placeholder without an argument, shows the label and logs why.
    /// </summary>
    [Fact]
    public void A_text_that_is_missing_or_does_not_fit_shows_its_label()
    {
        var texts = Loaded<MessageRepository>();

        Assert.Equal("3 d", texts.GetMessage("Other.Days", 3));
        Assert.Equal(("Gloves", ""), (texts.GetWeaponName(WeaponType.Glove), texts.GetWeaponName(WeaponType.None)));
        Assert.Equal("Mr. Lamp", texts.GetMessage("Mr. Lamp"));
        Assert.Empty(Errors);
        Assert.Equal("ServerError.404404", texts.Error(404404));
        Assert.Equal("There is no message \"ServerError.404404\"", Errors.Last());
        Assert.Equal("Other.Days", texts.GetMessage("Other.Days", args: []));
        Assert.Equal("Label: [Other.Days], Message: [{0} d], Args: []", Errors.Last());
    }
}
