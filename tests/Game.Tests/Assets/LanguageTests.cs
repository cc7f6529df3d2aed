/*
 * Checks what depends on the player's language: tables, labels and fonts, the greeting in a
 * profile, the paths of localized assets, and the writing of numbers and Korean particles.
 * LanguageSwitch does the whole change and redraws texts at its end, while setting
 * TPLanguage.CurrentLanguage directly is enough for the tests of paths and formats. Language and
 * region belong to the current World, so each test sets them only after it has made a world or a
 * game.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Assets;

public sealed class LanguageTests
{
    [Fact]
    public void A_switch_changes_tables_translations_and_fonts_before_texts_are_redrawn()
    {
        using var game = new TestGame();
        var tip = game.Await(game.Get<MasterAssetLoader<MasterTipsContainer>>().LoadAsync()).DataList[0];
        // The object is inactive, so the test also shows that texts out of sight are redrawn.
        var hidden = new SceneObject("hidden") { ActiveSelf = false };
        var text =
            hidden.Add(new Written { Text = () => $"{LocalizeTranslator.Translate("General.Close")} {tip.Title}" });
        var updates = new List<string>();
        QRBLocalize.OnUpdatedCurrentLanguage += updates.Add;

        game.Await(game.Get<LanguageSwitch>().SwitchAsync(TPLanguage.English));
        // The title is copied because the switch changes the tip itself: the same object, loaded
        // once above, gives another title after each switch.
        var english = tip.Title;
        Assert.Equal($"Close {english}", text.Shown);
        game.Await(game.Get<LanguageSwitch>().SwitchAsync(TPLanguage.Japanese));
        Assert.NotEqual(english, tip.Title);
        // The shown text was composed during the redraw. A Japanese title in it proves that the
        // table had changed by then.
        Assert.Equal(($"閉じる {tip.Title}", "ja"), (text.Shown, game.World.Texts.Language));
        Assert.Equal("Not a label", LocalizeTranslator.Translate("Not a label"));

        Assert.False(QRBLocalize.TryUpdateCurrentLanguage("Spanish"));
        // With this identifier the language changes and listeners are told, but the texts are not
        // redrawn, so the Japanese label stays.
        Assert.True(QRBLocalize.TryUpdateCurrentLanguageByCode(
            "en", QRBLocalize.SKIP_AUTO_UPDATE_VKOUI_COMP_CALLBACK_IDENTIFIER));
        Assert.StartsWith("閉じる", text.Shown);
        // The two switches each reported an empty identifier. The refused "Spanish" reported
        // nothing, and the last entry comes from the call by code.
        Assert.Equal(["", "", "skip_vkoui_components_callback_identifier"], updates);

        game.Await(game.Get<LanguageSwitch>().SwitchAsync(TPLanguage.Korean));
        Assert.Equal(($"닫기 {tip.Title}", TPLanguage.Korean), (text.Shown, TPLanguage.CurrentLanguage));
        Assert.NotEqual(english, tip.Title);
    }

    /// <summary>The server refuses a longer one, and with it the new player's name.</summary>
    [Fact]
    public void What_a_new_player_says_of_himself_fits_his_profile_in_every_language()
    {
        using var game = new TestGame();
        // The limit is read from the input dialog's own default, so the test follows it if it
        // changes.
        var limit = new VkoUI.UIUserCommentInputModal.Entity().characterLimitNumber;
        foreach (var language in TPLanguage.Languages)
        {
            game.Await(game.Get<LanguageSwitch>().SwitchAsync(language));
            Assert.InRange(LocalizeTranslator.Translate(UserService.Greeting).Length, 1, limit);
        }
    }

    [Fact]
    public void A_greeting_that_the_player_never_wrote_follows_his_language_and_his_own_words_stay()
    {
        using var game = TestGame.SignedIn();
        var users = game.Get<UserService>();
        game.Await(game.Get<LanguageSwitch>().SwitchAsync(TPLanguage.English));
        game.Await(users.Update(comment: LocalizeTranslator.Translate(UserService.Greeting)));
        foreach (var language in TPLanguage.Languages)
        {
            // The language is sent before the local switch, and the stored comment must then equal
            // the greeting in the new language. This works only while the comment is still a
            // greeting.
            Assert.True(game.Await(users.SendLanguageAsync(language)));
            game.Await(game.Get<LanguageSwitch>().SwitchAsync(language));
            Assert.Equal(LocalizeTranslator.Translate(UserService.Greeting), users.GetSync()!.userStatus.comment);
        }
        game.Await(users.Update(comment: "Mind the step."));
        game.Await(users.SendLanguageAsync(TPLanguage.English));
        Assert.Equal("Mind the step.", users.GetSync()!.userStatus.comment);
    }

    [Fact]
    public void Each_world_has_its_own_language_and_region()
    {
        using var outer = new World();
        (TPLanguage.CurrentLanguage, TPRegion.CurrentRegion) = (TPLanguage.French, TPRegion.EUAndOther);
        // A new world begins in Japanese and Japan whatever the outer one uses, and disposing it
        // brings the outer values back.
        using (new World())
            Assert.Equal((TPLanguage.Japanese, TPRegion.Japan), (TPLanguage.CurrentLanguage, TPRegion.CurrentRegion));
        Assert.Equal((TPLanguage.French, TPRegion.EUAndOther), (TPLanguage.CurrentLanguage, TPRegion.CurrentRegion));
    }

    /// <summary>
    /// Each row is compared with "a\nb". Several breaks in a row, a written-out backslash and n,
    /// and {/n} all count as one line break, but a space between words does not.
    /// </summary>
    [Theory]
    [InlineData("a\r\nb  ", true)]
    [InlineData(@"a\nb", true)]
    [InlineData("a\n\n\rb", true)]
    [InlineData("a{/n}b", true)]
    [InlineData("a b", false)]
    public void Line_breaks_and_trailing_space_make_no_other_term(string text, bool isSame) =>
        Assert.Equal(isSame, LanguageSource.GetPrimaryTerm(text) == LanguageSource.GetPrimaryTerm("a\nb"));

    /// <summary>
    /// LPath gives the variant only where a file exists, as for the English inn but not for the
    /// well. ToL10NCustomAssetPath builds its path without looking. Japanese keeps the plain path
    /// in both, even though the tree holds a Japanese variant. The first row also drops a leading
    /// space and slash.
    /// </summary>
    [Theory]
    [InlineData("en", " /Signs/Inn", "L10NAssets/En/Signs/Inn", "L10NSigns/En/Inn")]
    [InlineData("en", "Signs/Well", "Signs/Well", "L10NSigns/En/Well")]
    [InlineData("de", "Signs/Inn", "Signs/Inn", "L10NSigns/De/Inn")]
    [InlineData("ja", "Signs/Inn", "Signs/Inn", "Signs/Inn")]
    public void A_path_leads_to_the_languages_variant_where_there_is_one(
        string code, string path, string loaded, string custom)
    {
        using var tree =
            new ContentTree { ["pictures/l10nassets/en/signs/inn.png"] = "", ["L10NAssets/Ja/Signs/Inn.xml"] = "" };
        tree.Build();
        using var game = tree.Start();
        var language = TPLanguage.CurrentLanguage = TPLanguage.GetLanguage(code)!;

        Assert.Equal(
            (loaded, custom), (L10NPathResolver.LPath(path), L10NPathResolver.ToL10NCustomAssetPath(path, language)));
    }

    /// <summary>
    /// A Korean particle depends on the sound before it, also across a tag. 펠 ends in a consonant
    /// and takes 은 and 을; 마라 ends in a vowel and takes 가 and 로. 12,345 is read with a final 오, a
    /// vowel, hence 와. 서울 ends in ㄹ, which takes 로 like a vowel, while 산 takes 으로.
    /// </summary>
    [Theory]
    [InlineData("en", "{0:#,0} für {1}", "12,345 für 펠")]
    [InlineData("de", "{0:#,0} / {2:0.0}", "12.345 / 2,5")]
    [InlineData("fr", "{0:#,0}", "12\u202F345")]
    [InlineData("ko", "{1}은(는) 모드<b>{1}</b>을(를)", "펠은 모드<b>펠</b>을")]
    [InlineData("ko", "마라이(가) 마라으로(로) {0}과(와)", "마라가 마라로 12,345와")]
    [InlineData("ko", "Pell이(가) 서울으로(로) 산으로(로)", "Pell이 서울로 산으로")]
    public void Numbers_and_particles_are_written_as_the_language_does(string code, string format, string expected)
    {
        using var world = new World();
        TPLanguage.CurrentLanguage = TPLanguage.GetLanguage(code)!;
        Assert.Equal(expected, Wording.Format(format, 12345, "펠", 2.5));
    }

    /// <summary>
    /// Keeps the text as it was at the last Refresh, so a test can tell what a redraw saw from what
    /// the source would give now.
    /// </summary>
    private sealed class Written : Component, ITranslatedText
    {
        public required Func<string> Text { get; init; }
        public string Shown { get; private set; } = "";
        public bool hasTranslator => true;

        public void Refresh() => Shown = Text();
    }
}
