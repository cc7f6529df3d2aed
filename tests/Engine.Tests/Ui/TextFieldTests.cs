/*
 * Tests text entry on two levels: a bare TextEditor for caret, selection and what is let in, and a
 * TextField on a Stage for focus, keys, input methods and the place of the caret. The constructor
 * builds the field with its label and writes what its events report into one log, which many tests
 * compare whole, so that a change too many fails as surely as a missing one. Input is queued on
 * the stage first and takes effect when Play steps the world. The overload of Play that takes a
 * string turns a line of pictures into such frames and sifts their keys and text on the way.
 */
using System.Numerics;
using Tarnel.Engine.Input;
using Tarnel.Engine.Text;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class TextFieldTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly TextField _field;
    private readonly TextLabel _label;
    /// <summary>
    /// Holds the events in the order they came: a change as the bare text, the other two with a
    /// word before it.
    /// </summary>
    private readonly List<string> _log = [];
    /// <summary>
    /// This and the next one live as long as the test, so what they remember of one Play still
    /// counts in the next.
    /// </summary>
    private readonly AltEnter _altEnter;
    private readonly Composition _keyboard;

    public TextFieldTests()
    {
        (_altEnter, _keyboard) = (new AltEnter(_stage.World.Input), new Composition(_stage.World));
        // The field covers x 100 to 300 and y 100 to 140 of the screen, so a tap at (150, 120)
        // hits it and one at (900, 900) does not. The label is its child and fills it, with places
        // counted from the field's lower left.
        var box = _stage.Box("field", 100, 100, 200, 40);
        _label = _stage.Box("text", 0, 0, 200, 40, box).Add<TextLabel>();
        _field = box.Add<TextField>(f => f.Label = _label);
        _field.Changed += t => _log.Add(t);
        _field.Submitted += t => _log.Add($"submitted {t}");
        _field.Ended += t => _log.Add($"ended {t}");
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>Texts with "|" at the caret and "[" at the other end of a selection, before and after a step.</summary>
    public static TheoryData<string, Action<TextEditor>, string> Steps => new()
    {
        { "ab|c", e => e.MoveBack(false, false), "a|bc" },
        { "a[b|c", e => e.MoveBack(false, false), "a|bc" },
        { "a[bc|", e => e.MoveBack(true, false), "a[b|c" },
        { "one two|", e => e.MoveBack(false, true), "one |two" },
        { "|one two", e => e.MoveOn(true, true), "[one| two" },
        // One character to the reader: an astral kanji, a flag, a letter with an accent of its own.
        { "𠮷|野家", e => e.MoveBack(false, false), "|𠮷野家" },
        { "a🇯🇵|", e => e.DeleteBack(false), "a|" },
        { "|e\u0301t", e => e.DeleteOn(false), "|t" },
        { "[で|す", e => e.Insert("日本語"), "日本語|す" },
        // As from a clipboard that holds a picture.
        { "[で|す", e => e.Insert(""), "[で|す" },
        // Some systems write a mark by itself, and Korean syllables in parts.
        { "か|き", e => e.Insert("\u3099"), "が|き" },
        { "h|n", e => e.Insert("e\u0323\u0302\u1112\u1161\u11AB"), "hệ한|n" },
        { "\u1112|", e => { e.Insert("\u1161"); e.Insert("\u11AB"); e.Insert("글"); }, "한글|" },
        { "あ|", e => e.Insert("\u3099"), "あ\u3099|" },
        { "one two |", e => e.DeleteBack(true), "one |" },
        { "|", e => e.DeleteBack(false), "|" },
        { "on|e two", e => e.SelectWord(5), "one [two|" },
        // In a full field there is as much room as what the new text replaces.
        { "[one| two", e => { e.MaxLength = 7; e.Insert("seven"); }, "sev| two" },
    };

    /// <summary>
    /// The texts before and after are in the notation of Steps: the marks are taken out to set the
    /// editor up, and put in again to show what it did.
    /// </summary>
    [Theory, MemberData(nameof(Steps))]
    public void TheCaretMovesByWhatAReaderSees(string before, Action<TextEditor> step, string after)
    {
        var editor = new TextEditor { Text = before.Replace("|", "").Replace("[", "") };
        var other = before.IndexOf('[');
        // The "[" stands ahead of the caret in the texts before a step, so it is counted out:
        // "a[b|c" has its marks at 1 and 3, which makes anchor 1 and caret 2 in "abc". Without a
        // selection both ends are the caret.
        var caret = before.IndexOf('|') - (other >= 0 ? 1 : 0);
        editor.Select(other >= 0 ? other : caret, caret);
        step(editor);
        // The caret's mark goes in first, as it leaves the index of an anchor before it valid. For
        // a new step the selection must therefore end with its anchor ahead of its caret, or "["
        // would land one place off.
        var shown = editor.Text.Insert(editor.Caret, "|");
        Assert.Equal(after, editor.HasSelection ? shown.Insert(editor.Anchor, "[") : shown);
    }

    /// <summary>
    /// A length of 0 sets no limit, and otherwise UTF-16 units are counted after marks have joined
    /// their letters. With 4, "日本𠮷" fits as 1 + 1 + 2. With 3, one unit is left for a character of
    /// two, which is not halved, and the 野 after it is not taken either. Wide digits and letters
    /// become plain ones under the kinds that restrict them, and stay as typed under Any.
    /// </summary>
    [Theory]
    [InlineData(TextKind.Any, 0, "a\r\nb\tc", "a bc")]
    [InlineData(TextKind.Any, 4, "日本𠮷野", "日本𠮷")]
    [InlineData(TextKind.Any, 3, "日本𠮷野", "日本")]
    [InlineData(TextKind.Any, 4, "カ\u3099キ\u3099ハ\u309AJose\u0301", "ガギパJ")]
    [InlineData(TextKind.WholeNumber, 0, "-1.2-3x", "-123")]
    [InlineData(TextKind.WholeNumber, 9, "９００　000 ００３0", "900000003")]
    [InlineData(TextKind.Number, 0, "1.2.3", "1.23")]
    [InlineData(TextKind.LettersAndDigits, 5, "A1-b 2é3cd", "A1b23")]
    [InlineData(TextKind.LettersAndDigits, 0, "ＫＥttＬe　ｏ2", "KEttLeo2")]
    [InlineData(TextKind.Any, 0, "ゆき　９", "ゆき　９")]
    public void OnlyWhatFitsIsTaken(TextKind kind, int length, string typed, string taken)
    {
        var editor = new TextEditor { Kind = kind, MaxLength = length };
        editor.Insert(typed);
        Assert.Equal(taken, editor.Text);
    }

    [Fact]
    public void ItTakesTheKeyboardFromPressToEnter()
    {
        var keys = 0;
        // Counts the presses that are still in the frame at Update. Left, Backspace and Enter come
        // while the field has the keyboard and are gone by then, so only the A after the tap
        // elsewhere is left.
        _stage.World.On(FramePhase.Update, () => keys += _stage.World.Input.Frame.Keys.Count(k => k.IsDown));
        // Left puts the caret between the two letters, so the repeated Backspace takes 日 and "<b>"
        // lands before 本. Enter submits without ending; the end comes from the tap elsewhere. Text
        // typed before the first tap and after the last reaches no field.
        _stage.Input.Type("lost").Tap(new(150, 120)).Type("日本").Press(Key.Left)
            .NextFrame(f => f.Keys.Add(new KeySample(Key.Backspace, true, IsRepeat: true)))
            .Type("<b>").Press(Key.Enter).Tap(new(900, 900)).Type("lost").Press(Key.A);
        _stage.Play();
        Assert.Equal(["日本", "本", "<b>本", "submitted <b>本", "ended <b>本"], _log);
        // Four characters are laid out, so the tag is shown as typed and not read as markup.
        Assert.Equal(("<b>本", 4), (_label.Text, _label.Layout.Characters.Length));
        Assert.Equal(1, keys);
    }

    /// <summary>
    /// What a keyboard reports, a word for each picture: keys by their names, "-" before one that is let go, and after "="
    /// the text that came with them. Then what the field says.
    /// </summary>
    [Theory]
    // Japanese, as Linux and then a Mac reports it: the first Enter confirms the word, the next one is the field's.
    [InlineData("K A N A Space Enter =かな Enter", "かな|submitted かな")]
    [InlineData("K A N A Space Enter=かな Enter", "かな|submitted かな")]
    [InlineData("K,A,Enter=か Enter", "か|submitted か")]
    [InlineData("A Enter =あ Kp1 Enter =１ Enter", "あ|あ１|submitted あ１")]
    [InlineData("K A Space A =か Enter =あ Period Enter =。 D1 Enter =１ Enter", "か|かあ|かあ。|かあ。１|submitted かあ。１")]
    [InlineData("=abc A I Left Backspace Backspace Tab Escape Escape", "abc")]
    [InlineData("=abc A Space Escape Escape Escape", "abc|ended abc")]
    [InlineData("=abc A I Backspace Backspace Backspace Enter", "abc|ab|submitted ab")]
    [InlineData("=abc A I Enter Enter", "abc|submitted abc")]
    // Korean, whose syllables come with the first letter of the next one.
    [InlineData("R L A A =김 L S T =민 N Enter =수 Enter", "김|김민|김민수|submitted 김민수")]
    [InlineData("R L A A=김 L S T=민 N Enter=수 Enter", "김|김민|김민수|submitted 김민수")]
    [InlineData("Z Z =ㅋ Enter =ㅋ Enter", "ㅋ|ㅋㅋ|submitted ㅋㅋ")]
    [InlineData("R K S K =가 Backspace Backspace Backspace", "가|")]
    // Chinese.
    [InlineData("N I H A O Space =你好 Enter", "你好|submitted 你好")]
    [InlineData("N I H A O Space=你好 Enter", "你好|submitted 你好")]
    [InlineData("N I Enter =ni Enter", "ni|submitted ni")]
    // No input method, or one that stands aside; slow pictures, shortcuts, dead keys, another script.
    [InlineData("H=h I=i -I Backspace Enter", "h|hi|h|submitted h")]
    [InlineData("H,I,Enter=hi", "hi|submitted hi")]
    [InlineData("H =h I Enter=i", "h|hi|submitted hi")]
    [InlineData("H=h A,LeftControl -A,-LeftControl E,RightAlt -E,-RightAlt V,LeftSuper -V,-LeftSuper Enter", "h|submitted h")]
    [InlineData("Equal E=é Equal Backspace F5 =1 Enter", "é||1|submitted 1")]
    [InlineData("F=а Enter", "а|submitted а")]
    [InlineData("=abc D6,LeftShift -D6,-LeftShift Backspace Enter", "abc|ab|submitted ab")]
    [InlineData("=abc Kp4 Backspace Enter", "abc|ab|submitted ab")]
    [InlineData("O Slash=ø Enter", "ø|submitted ø")]
    // Its letters come late, and what was pressed with them after them; but not where they are being composed.
    [InlineData("H,I,Backspace,Enter =h =i", "h|hi|h|submitted h")]
    [InlineData("H,Enter,-Enter =h", "h|submitted h")]
    [InlineData("K,A,Enter =か Enter", "か|submitted か")]
    [InlineData("N,I,Space Enter =你 Enter", "你|submitted 你")]
    // Filling the screen ends no word, and no letter that is late brings its Enter after it.
    [InlineData("K A LeftAlt Enter -LeftAlt -Enter Enter =かな Enter", "かな|submitted かな")]
    [InlineData("H,LeftAlt,Enter,-Enter,-LeftAlt =h Enter", "h|submitted h")]
    public void WhatAnInputMethodUsesIsNotTheFields(string typed, string said)
    {
        // Begin gives the field the keyboard without a tap, so the log holds nothing but the
        // answers to the script.
        _field.Begin();
        Play(typed);
        // A key that slips past the input method shows as an entry too many. In "=abc A I
        // Backspace Backspace Backspace Enter" the first two Backspaces take back the letters
        // being composed, and only the third reaches the field and makes "ab".
        Assert.Equal(said, string.Join("|", _log));
    }

    /// <summary>A syllable is left over by a click elsewhere, and comes when the player writes again.</summary>
    [Theory]
    [InlineData("R =숙", "")]
    [InlineData("R K =수 S K =가", "가")]
    [InlineData("R K=수 S K=가", "가")]
    [InlineData("Space=수", "")]
    [InlineData("Backspace Backspace Backspace R K S K =가", "가")]
    [InlineData("A=a", "a")]
    public void ASyllableNeverLandsInTheNextField(string typed, string held)
    {
        var next = _stage.Box("next", 100, 300, 200, 40).Add<TextField>();
        _field.Begin();
        // N begins a syllable whose text has not come yet when the field loses the keyboard.
        Play("A L S T =민 N");
        _stage.Input.Tap(new(900, 900)).Tap(new(150, 320));
        _stage.Play();
        Play(typed);
        // In "R K =수 S K =가" the first text is the syllable left over, which is dropped, and the
        // second was written in the new field. The old field keeps what it had and does not get
        // the late one either.
        Assert.Equal(("민", held), (_field.Text, next.Text));
    }

    [Fact]
    public void TheKeysOfAFightTakeNothingFromTheNextField()
    {
        // No field has the keyboard here. These keys bring no text, just like letters being
        // composed, and if they still counted as such, the Enter below would confirm a word
        // instead of submitting.
        Play("W A S D Space");
        _field.Begin();
        Play("Enter");
        Assert.Equal(["submitted "], _log);
    }

    /// <summary>
    /// Queues one frame for each picture between spaces and then plays them all. A space or "="
    /// cannot be given as text, since both divide the script.
    /// </summary>
    private void Play(string typed)
    {
        foreach (var picture in typed.Split(' '))
        {
            // Without "=" there is a single part, all of it keys: "K,A" gives two keys and no
            // text, "=か" no key and a text, "Enter=か" both in one frame.
            var (keys, text) = picture.Split('=') is [var first, var second] ? (first, second) : (picture, "");
            _stage.Input.NextFrame(frame =>
            {
                // An empty key part must give no entry at all, as key[0] would throw on an empty
                // string.
                foreach (var key in keys.Split(',', StringSplitOptions.RemoveEmptyEntries))
                    frame.Keys.Add(new KeySample(Enum.Parse<Key>(key.TrimStart('-')), key[0] != '-'));
                frame.Text.Append(text);
                // Both run once the frame has its keys and text. AltEnter goes first, so
                // Composition sees only the keys it leaves, and the Enter that fills the screen
                // does not confirm a word.
                _altEnter.Sift(frame.Keys);
                _keyboard.Sift(frame.Keys, frame.Text);
            });
        }
        _stage.Play();
    }

    [Fact]
    public void AHiddenFieldGivesTheKeyboardBack()
    {
        _field.Begin();
        // No frame is stepped in this test: the field must let go of the keyboard at the moment it
        // is hidden, and showing it again does not bring the focus back.
        _field.Object.ActiveSelf = false;
        Assert.Equal(["ended "], _log);
        Assert.Null(_stage.World.Focus.Current);
        _field.Object.ActiveSelf = true;
        Assert.Equal((false, ControlState.Normal), (_field.HasFocus, _field.State));
    }

    [Fact]
    public void TextIsCopiedExceptFromPasswords()
    {
        _field.SetSilently("Aria");
        _field.Begin();
        // Control goes down and is never let go in the script, so it is held for C, V, V and the
        // later X. A selects all, the first V replaces "Aria" with itself and the second adds
        // another.
        _stage.Input.NextFrame(f => f.Keys.AddRange([new(Key.LeftControl, true), new(Key.A, true)])).Press(Key.C)
            .Press(Key.V).Press(Key.V);
        _stage.Play();
        Assert.Equal(("Aria", "AriaAria"), (_stage.World.Input.Clipboard.Text, _field.Text));
        _field.IsPassword = true;
        _field.Editor.SelectAll();
        // Control and X would cut the selection, but in a password field both the text and the
        // clipboard stay as they were.
        _stage.Input.Press(Key.X);
        _stage.Play();
        Assert.Equal(("Aria", "AriaAria", "●●●●●●●●"), (_stage.World.Input.Clipboard.Text, _field.Text, _label.Text));
    }

    [Theory]
    [InlineData(Key.LeftControl, true, "mothmoth")]
    [InlineData(Key.LeftSuper, true, "mothmoth")]
    [InlineData(Key.RightSuper, true, "mothmoth")]
    [InlineData(Key.LeftSuper, false, "moth")]
    public void OnAMacTheCommandKeyCopiesToo(Key held, bool isMac, string written)
    {
        _stage.World.Input.HasCommandKey = isMac;
        _field.SetSilently("moth");
        _field.Begin();
        // With a command key that works, X empties the field and the two V fill it with "moth"
        // twice. On a system without one, Super starts no shortcut and the text stays.
        _stage.Input.Set(held, isDown: true).Press(Key.A).Press(Key.C).Press(Key.X).Press(Key.V).Press(Key.V);
        _stage.Play();
        Assert.Equal(written, _field.Text);
    }

    [Fact]
    public void TheCaretStandsBetweenTheLettersAndStaysInView()
    {
        _field.Begin();
        // OnText and OnKey act on the field at once, so the label can be measured without a frame
        // in between.
        _field.OnText("Hello 𠮷 World, this is a long text");
        var caret = CaretPlaces.At(_label, _label.Layout.Characters.Length);
        // The text is wider than the field, so the label moves left until the caret at its end
        // stands on the field's right edge, 100 + 200.
        Assert.Equal(300, _label.Transform.ToWorld(new Vector3(caret.X, 0, 0)).X, 0.5f);
        // There is one more place for the caret than there are characters, hence "<=".
        for (var i = 0; i <= _label.Layout.Characters.Length; i++)
        {
            Assert.Equal(i, CaretPlaces.Nearest(_label, CaretPlaces.At(_label, i).Center + new Vector2(0.1f, 0)));
        }
        _field.OnKey(Key.Home);
        Assert.Equal(Vector2.Zero, _label.Object.Rect.AnchoredPosition);
        // Double-clicked, a word is selected. A quick click elsewhere is no half of that.
        _stage.Input.Tap(new(250, 120)).Tap(new(130, 120)).Tap(new(130, 120));
        _stage.Play();
        Assert.Equal("Hello", _field.Editor.Selected);

        _field.Text = "Rene\u0301e";
        // The accent is a character of its own at 4. Just right of the middle of the letter at 3,
        // the caret goes past both to 5, and not between them.
        Assert.Equal(5, CaretPlaces.Nearest(_label, _label.RectOf(3).Center + new Vector2(1, 0)));
    }

    [Fact]
    public void TheCaretStandsBeforeAnExampleAndNotInIt()
    {
        var example = _stage.Box("example", 0, 0, 200, 40, _field.Object).Add<TextLabel>();
        (example.Text, example.Horizontal, _label.Horizontal) =
            ("12345678", HorizontalAlign.Center, HorizontalAlign.Center);
        _field.Placeholder = example.Object;
        _field.Begin();
        // The field's own text is empty and centred, which would put the caret in the middle of
        // the example; it must stand at the left edge of the example's first character.
        Assert.Equal(InPicture(example, example.RectOf(0).X), PlaceOfCaret(), 1.5f);
        _field.OnText("24");
        Assert.Equal(InPicture(_label, _label.RectOf(1).Max.X), PlaceOfCaret(), 1.5f);

        float PlaceOfCaret()
        {
            // Reads the caret from a corner of the mesh it draws, so the test covers what is seen
            // and not just what is calculated.
            var (mesh, caret) = (new MeshBuilder(), _label.Object.Find("Caret")!.Get<CaretGraphic>()!);
            caret.Build(mesh);
            return InPicture(caret, mesh.Vertices[0].Position.X);
        }

        // Label, example and caret each have coordinates of their own, and only in the world can
        // they be compared.
        static float InPicture(Graphic graphic, float x) => graphic.Transform.ToWorld(new Vector3(x, 0, 0)).X;
    }

    [Fact]
    public void LinesAreBrokenAndWalked()
    {
        (_field.IsMultiLine, _label.Horizontal) = (true, HorizontalAlign.Center);
        _field.Begin();
        var empty = CaretPlaces.At(_label, 0);
        Assert.Equal(100, empty.X);
        // Enter breaks the line after "first" and "second". The empty last entry adds nothing, so
        // the caret ends on an empty third line.
        foreach (var line in (string[])["first", "second", ""])
        {
            _field.OnText(line);
            if (line.Length > 0) _field.OnKey(Key.Enter);
        }
        Assert.Equal("first\nsecond\n", _field.Text);
        // The text has 5 + 1 + 6 + 1 = 13 characters, so 13 is its end. An empty line is centred
        // like an empty field: same X, two line heights lower.
        var last = CaretPlaces.At(_label, 13);
        Assert.Equal((empty.X, empty.Y - 2 * empty.Height), (last.X, last.Y));
        // Three lines are higher than the field, so the label moves up until the caret's foot
        // stands on the field's lower edge.
        Assert.Equal(100, _label.Transform.ToWorld(new Vector3(last.Min, 0)).Y, 0.5f);
        _field.OnKey(Key.Up);
        _field.OnKey(Key.Home);
        // "second" starts at 6, behind the line break at 5.
        Assert.Equal(6, _field.Editor.Caret);
        _field.OnKey(Key.End);
        _field.OnKey(Key.Up);
        // From 12, the end of "second", Up goes to the line above, where the nearest place is the
        // end of the shorter "first".
        Assert.Equal(5, _field.Editor.Caret);
    }
}
