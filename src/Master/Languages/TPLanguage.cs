using Tarnel.Engine;

namespace Tarnel.Master;

/// <summary>The languages of the game and the one in use.</summary>
public static class TPLanguage
{
    public const string JapaneseCode = "ja";
    public const string EnglishCode = "en";
    public const string ChineseCode = "zh";
    public const string KoreanCode = "ko";
    public const string GermanCode = "de";
    public const string FrenchCode = "fr";

    /// <param name="Name">As the localisation system knows it.</param>
    /// <param name="TarnelServerCode">Its number at the game server.</param>
    /// <param name="MessageDefineName">Label of the message that shows its name.</param>
    /// <param name="IsFullWidth">Written with full-width characters.</param>
    public sealed record Language(
        string Name, string Code, string TarnelServerCode, string MessageDefineName, bool IsFullWidth)
    {
        /// <summary>Names the folders of the language.</summary>
        public string UpperCode { get; } = char.ToUpperInvariant(Code[0]) + Code[1..];
    }

    public static Language Japanese { get; } = new("Japanese", JapaneseCode, "1", "General.Language.Japanese", true);
    public static Language English { get; } = new("English", EnglishCode, "2", "General.Language.English", false);
    public static Language Chinese { get; } = new("Chinese", ChineseCode, "3", "General.Language.Chinese", true);
    public static Language Korean { get; } = new("Korean", KoreanCode, "4", "General.Language.Korean", true);
    public static Language German { get; } = new("German", GermanCode, "5", "General.Language.German", false);
    public static Language French { get; } = new("French", FrenchCode, "6", "General.Language.French", false);

    public static IReadOnlyList<Language> Languages { get; } = [Japanese, English, Chinese, Korean, German, French];

    /// <summary>Of the world that this thread runs.</summary>
    public static Language CurrentLanguage
    {
        get => World.Current.Only<Choice>().Language;
        set => World.Current.Only<Choice>().Language = value;
    }

    public static Language? GetLanguage(string? languageCode) => Languages.FirstOrDefault(l => l.Code == languageCode);

    private sealed class Choice
    {
        public Language Language = Japanese;
    }
}
