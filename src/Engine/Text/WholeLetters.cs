/*
 * Joins a letter with the combining mark after it, and the parts of a Korean syllable, into single
 * characters. Of walks a text from left to right and offers Both the last character it has kept
 * together with the next one. Both works out Korean syllables by arithmetic and looks up other
 * pairs in Marked, a table that is only read. A pair without a joined form stays as two
 * characters.
 */
using System.Text;

namespace Tarnel.Engine.Text;

/// <summary>
/// Makes one character of a letter and its mark, and of the parts of a Korean syllable, as a Mac parts them in the names
/// of its files. The runtime leaves them as they are, since the game goes without its tables of languages.
/// </summary>
internal static class WholeLetters
{
    /// <summary>
    /// Tails lies one before the first real tail, so that 0 can mean a syllable without one;
    /// TailCount includes that case.
    /// </summary>
    private const int Leads = 0x1100, LeadCount = 19, Vowels = 0x1161, VowelCount = 21, Tails = 0x11A7, TailCount = 28;
    private const int Syllables = 0xAC00, SyllableCount = LeadCount * VowelCount * TailCount;

    /// <summary>By mark: each letter, and what it is together with the mark.</summary>
    private static readonly Dictionary<char, string> Marked = new()
    {
        ['\u0300'] = "AÀEÈIÌNǸOÒUÙWẀYỲaàeèiìnǹoòuùwẁyỳÂẦÊỀÔỒÜǛâầêềôồüǜĂẰăằĒḔēḕŌṐōṑƠỜơờƯỪưừЕЀИЍеѐиѝ",
        ['\u0301'] =
            "AÁCĆEÉGǴIÍKḰLĹMḾNŃOÓPṔRŔSŚUÚWẂYÝZŹaácćeégǵiíkḱlĺmḿnńoópṕrŕsśuúwẃyýzźÂẤÅǺÆǼÇḈÊẾÏḮÔỐÕṌØǾÜǗâấåǻæǽçḉêếïḯôố"
            + "õṍøǿüǘĂẮăắĒḖēḗŌṒōṓŨṸũṹƠỚơớƯỨưứΑΆΕΈΗΉΙΊΟΌΥΎΩΏαάεέηήιίοόυύωώϊΐϋΰГЃКЌгѓкќ",
        ['\u0302'] = "AÂCĈEÊGĜHĤIÎJĴOÔSŜUÛWŴYŶZẐaâcĉeêgĝhĥiîjĵoôsŝuûwŵyŷzẑẠẬạậẸỆẹệỌỘọộ",
        ['\u0303'] = "AÃEẼIĨNÑOÕUŨVṼYỸaãeẽiĩnñoõuũvṽyỹÂẪÊỄÔỖâẫêễôỗĂẴăẵƠỠơỡƯỮưữ",
        ['\u0304'] = "AĀEĒGḠIĪOŌUŪYȲaāeēgḡiīoōuūyȳÄǞÆǢÕȬÖȪÜǕäǟæǣõȭöȫüǖǪǬǫǭȦǠȧǡȮȰȯȱИӢУӮиӣуӯḶḸḷḹṚṜṛṝ",
        ['\u0306'] = "AĂEĔGĞIĬOŎUŬaăeĕgğiĭoŏuŭȨḜȩḝАӐЕӖЖӁИЙУЎаӑеӗжӂийуўẠẶạặ",
        ['\u0307'] = "AȦBḂCĊDḊEĖFḞGĠHḢIİMṀNṄOȮPṖRṘSṠTṪWẆXẊYẎZŻaȧbḃcċdḋeėfḟgġhḣmṁnṅoȯpṗrṙsṡtṫwẇxẋyẏzżŚṤśṥŠṦšṧſẛṢṨṣṩ",
        ['\u0308'] =
            "AÄEËHḦIÏOÖUÜWẄXẌYŸaäeëhḧiïoötẗuüwẅxẍyÿÕṎõṏŪṺūṻΙΪΥΫιϊυϋІЇАӒЕЁЖӜЗӞИӤОӦУӰЧӴЫӸЭӬаӓеёжӝзӟиӥоӧуӱчӵыӹэӭіїӘӚәӛ"
            + "ӨӪөӫ",
        ['\u0309'] = "AẢEẺIỈOỎUỦYỶaảeẻiỉoỏuủyỷÂẨÊỂÔỔâẩêểôổĂẲăẳƠỞơởƯỬưử",
        ['\u030A'] = "AÅUŮaåuůwẘyẙ",
        ['\u030B'] = "OŐUŰoőuűУӲуӳ",
        ['\u030C'] = "AǍCČDĎEĚGǦHȞIǏKǨLĽNŇOǑRŘSŠTŤUǓZŽaǎcčdďeěgǧhȟiǐjǰkǩlľnňoǒrřsštťuǔzžÜǙüǚƷǮ",
        ['\u030F'] = "AȀEȄIȈOȌRȐUȔaȁeȅiȉoȍrȑuȕѴѶѵѷ",
        ['\u0311'] = "AȂEȆIȊOȎRȒUȖaȃeȇiȋoȏrȓuȗ",
        ['\u031B'] = "OƠUƯoơuưÒỜÓỚÕỠÙỪÚỨòờóớõỡùừúứŨỮũữỌỢọợỎỞỏởỤỰụựỦỬủử",
        ['\u0323'] =
            "AẠBḄDḌEẸHḤIỊKḲLḶMṂNṆOỌRṚSṢTṬUỤVṾWẈYỴZẒaạbḅdḍeẹhḥiịkḳlḷmṃnṇoọrṛsṣtṭuụvṿwẉyỵzẓÂẬÊỆÔỘâậêệôộĂẶăặƠỢơợƯỰưựṠṨ"
            + "ṡṩ",
        ['\u0324'] = "UṲuṳ",
        ['\u0325'] = "AḀaḁ",
        ['\u0326'] = "SȘTȚsștț",
        ['\u0327'] = "CÇDḐEȨGĢHḨKĶLĻNŅRŖSŞTŢcçdḑeȩgģhḩkķlļnņrŗsştţĆḈćḉĔḜĕḝ",
        ['\u0328'] = "AĄEĘIĮOǪUŲaąeęiįoǫuųŌǬōǭ",
        ['\u032D'] = "DḒEḘLḼNṊTṰUṶdḓeḙlḽnṋtṱuṷ",
        ['\u032E'] = "HḪhḫ",
        ['\u0330'] = "EḚIḬUṴeḛiḭuṵ",
        ['\u0331'] = "BḆDḎKḴLḺNṈRṞTṮZẔbḇdḏhẖkḵlḻnṉrṟtṯzẕ",
        ['\u3099'] = "うゔかがきぎくぐけげこごさざしじすずせぜそぞただちぢつづてでとどはばひびふぶへべほぼゝゞウヴカガキギクグケゲコゴサザシジスズセゼソゾタダチヂツヅテデトドハバヒビフブヘベホボワヷヰヸヱヹヲヺヽヾ",
        ['\u309A'] = "はぱひぴふぷへぺほぽハパヒピフプヘペホポ",
    };

    public static string Of(string text)
    {
        var composed = new StringBuilder(text.Length);
        foreach (var character in text)
        {
            // The joined character takes the letter's place, so the next mark is tried on it: e,
            // U+0302 and U+0301 become ê and then ế. A mark that joins nothing is kept, and the
            // next character is tried on that mark.
            if (composed.Length > 0 && Both(composed[^1], character) is { } both) composed[^1] = both;
            else composed.Append(character);
        }
        return composed.ToString();
    }

    /// <summary>The one character for two, or null where there is none.</summary>
    public static char? Both(char first, char second)
    {
        // The marks of the table and the second parts of Korean syllables lie at U+0300 or above,
        // so plain letters skip the search.
        if (second < '\u0300') return null;
        int lead = first - Leads, vowel = second - Vowels, syllable = first - Syllables, tail = second - Tails;
        // U+1112 and U+1161 are lead 18 and vowel 0, which gives 0xAC00 + 18 * 21 * 28 = 0xD558.
        if (lead is >= 0 and < LeadCount && vowel is >= 0 and < VowelCount)
            return (char)(Syllables + (lead * VowelCount + vowel) * TailCount);
        // A remainder other than 0 means that the syllable has its tail already. U+11AB is tail 4
        // and turns 0xD558 into 0xD55C.
        if (syllable is >= 0 and < SyllableCount && syllable % TailCount == 0 && tail is > 0 and < TailCount)
            return (char)(first + tail);
        if (!Marked.TryGetValue(second, out var letters)) return null;
        // Steps of two land on the letters only; what each becomes stands right after it, so one
        // character too many would shift the pairs behind it.
        for (var i = 0; i < letters.Length; i += 2)
        {
            if (letters[i] == first) return letters[i + 1];
        }
        return null;
    }
}
