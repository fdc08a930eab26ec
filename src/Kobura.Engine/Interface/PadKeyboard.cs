/*
 * Shows a popup keyboard for writing into a TextField with a gamepad. Open creates it, shows it at
 * the field and focuses a letter. Letters reach the field through OnText, while erasing and Enter
 * are sent as key presses. FillLetters builds the letter buttons from _page and _isShifted, so it
 * must run after each change of either.
 */
namespace Kobura.Engine;

internal sealed class PadKeyboard : Panel
{
    private const float ButtonHeight = 44f;

    /// <summary>
    /// Both scripts stand in the same order in Unicode, so one distance turns each letter of the
    /// range into its counterpart.
    /// </summary>
    private const int HiraganaToKatakana = 'ア' - 'あ';

    // Translations replace rows by those of the player's own keyboard layout.
    private static readonly string[][] Pages =
    [
        ["1234567890", "qwertyuiop", "asdfghjkl-", "zxcvbnm,.?"],
        ["äöüßáéíóúñ", "àèìòùâêôçå", "¿¡!:;'\"()&", "@#%*+=/_<>"],
        ["あいうえおかきくけこ", "さしすせそたちつてと", "なにぬねのはひふへほ", "まみむめもやゆよわを", "らりるれろんゃゅょっ"],
        ["がぎぐげござじずぜぞ", "だぢづでどばびぶべぼ", "ぱぴぷぺぽぁぃぅぇぉ", "ー、。・「」！？〜　"],
    ];

    private readonly TextField _field;
    private readonly Button _erase;
    private readonly Button _shift;
    private readonly Grid _letters = new() { Gap = 4f, CellHeight = ButtonHeight };
    private bool _isShifted;
    private int _page;

    /// <summary>
    /// The field must already belong to an interface, because FillLetters reads the language from
    /// there.
    /// </summary>
    private PadKeyboard(TextField field)
    {
        (_field, Name, Padding, Width) = (field, "letters", 12f, 520f);
        _erase = MarkedButton("erase", Key.PadWest, "Erase", () => _field.OnKey(new KeyPress(Key.Backspace)));
        _shift = new Button("Shift", ToggleShift) { Name = "shift" };
        Children.Add(new Column
        {
            Gap = 8f,
            Children =
            {
                _letters,
                new Row
                {
                    Gap = 4f,
                    Children =
                    {
                        _shift,
                        new Button("ä あ", TurnPage) { Name = "more-letters" },
                        MarkedButton("space", Key.PadNorth, "Blank", () => _field.OnText(" ")),
                        _erase,
                        new Button("", Finish, Roles.Primary, "check") { Name = "written" },
                    },
                },
            },
        });
        FillLetters();
    }

    /// <summary>
    /// Tells which button is erasing at the moment: PadWest wherever the focus is, or PadSouth
    /// while the erase button has the focus. PadWest wins if both are held.
    /// </summary>
    public Key HeldEraseButton => Interface is not { } host ? Key.None
        : host.World.Input.IsHeld(Key.PadWest) ? Key.PadWest
        : host.Focused == _erase && host.World.Input.IsHeld(Key.PadSouth) ? Key.PadSouth
        : Key.None;

    public static void Open(TextField field)
    {
        var host = field.Interface!;
        var letters = new PadKeyboard(field);
        host.OpenPopup(letters, field);
        // The child at index Columns is the first letter of the second row, such as "q" after the
        // ten digits.
        host.FocusByKey(letters._letters.Children[letters._letters.Columns]);
    }

    /// <summary>
    /// Makes the buttons shown on the erase and space marks work without focusing these first.
    /// Other keys are left unhandled.
    /// </summary>
    protected internal override bool OnKey(KeyPress key)
    {
        if (key.Key == Key.PadWest)
        {
            return _field.OnKey(new KeyPress(Key.Backspace));
        }

        if (key.Key == Key.PadNorth)
        {
            _field.OnText(" ");
            return true;
        }

        return false;
    }

    private static Button MarkedButton(string name, Key key, string text, Action clicked) => new("", clicked)
    {
        Name = name,
        Grow = 1f,
        Padding = 6f,
        Children = { new Row { Gap = 6f, Along = Align.Center, Across = Align.Center, Children = { new KeyMark { Key = key }, new Label(text) { Bold = true, Wrap = false, LeastTextScale = 0.7f } } } },
    };

    private void FillLetters()
    {
        // Each row is looked up by itself, and a row without a translation stays as it is.
        string[] rows = Array.ConvertAll(Pages[_page], r => _field.Interface!.Language?.Invoke(r) ?? r);
        // The first row sets the columns for the whole page, so all its rows, translated ones too,
        // should have the same length.
        _letters.Columns = rows[0].Length;
        _letters.Children.Clear();
        foreach (char letter in string.Concat(rows))
        {
            // Shift turns hiragana into katakana, such as か into カ, and other letters into
            // capitals. Signs without a capital stay the same.
            string written = (!_isShifted ? letter : letter is >= 'ぁ' and <= 'ん' ? (char)(letter + HiraganaToKatakana) : char.ToUpperInvariant(letter)).ToString();
            // The variable written is new in each pass, so each button keeps its own letter.
            _letters.Children.Add(new Button(written, () => _field.OnText(written)) { Name = written, Padding = 0f });
        }
    }

    private void ToggleShift()
    {
        // Shift stays on until it is pressed again. The flag and the button's look change
        // together.
        _isShifted = _shift.Selected = !_isShifted;
        FillLetters();
    }

    private void TurnPage()
    {
        // After the last page comes the first again, and shift is kept.
        _page = (_page + 1) % Pages.Length;
        FillLetters();
    }

    private void Finish()
    {
        // The popup closes first. A field of one line then gets Enter, as from a real keyboard,
        // but a multiline field doesn't, as Enter usually starts a new line there.
        Interface!.ClosePopup();
        if (!_field.Multiline)
        {
            _field.OnKey(new KeyPress(Key.Enter));
        }
    }
}
