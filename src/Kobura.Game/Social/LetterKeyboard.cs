/*
 * Types into a text field by buttons on the screen. The constructor builds the rows of keys;
 * letters and space go through Write, the delete key through DeleteLast, and both end in Put,
 * which checks the length and sets caret and focus.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public sealed class LetterKeyboard : Column
{
    private const float KeySize = 33f;

    private static readonly string[] Rows = ["1234567890", "QWERTYUIOP", "ASDFGHJKL", "ZXCVBNM,.?!"];

    [Listed]
    private static readonly SettingsRows Setting = new("Controls", static page => page.AddSwitch(
        "Letters on the screen", page.Keeper.Config.chat.showsLetters, on => page.Keeper.Change(c => c.chat.showsLetters = on), "In chats, for who plays without a keyboard"));

    private readonly TextField _text;
    private readonly Button _shift;

    public LetterKeyboard(TextField text)
    {
        (_text, Gap, Across) = (text, 3f, Align.Center);
        // The lambda reads _shift at the click, after the field has been assigned; hence the "!".
        _shift = Make("", () => _shift!.Selected = !_shift.Selected, "up", "shift");
        foreach (string row in Rows)
        {
            Children.Add(new Row { Gap = 3f, Children = { row.Select(letter => Make(letter.ToString(), () => Write(letter))) } });
        }

        Children.Add(new Row { Gap = 3f, Children = { _shift, Make("Space", () => Write(' '), width: 180f), Make("", DeleteLast, "back", "delete") } });
    }

    private static Button Make(string text, Action clicked, string icon = "", string name = "", float width = KeySize) =>
        new(text, clicked, Roles.Button, icon) { Name = name.Length > 0 ? name : text, Width = width, Height = KeySize, Padding = 2f };

    private void Write(char letter)
    {
        // Keys carry capitals, so without shift "Q" is written as "q"; digits and signs don't
        // change.
        Put(_text.Text + (_shift.Selected ? letter : char.ToLowerInvariant(letter)));
        // Shift lasts for one key, and space uses it up too.
        _shift.Selected = false;
    }

    private void DeleteLast()
    {
        Put(_text.Text[..Math.Max(0, _text.Text.Length - 1)]);
    }

    private void Put(string text)
    {
        // Text over the limit is refused whole and the old text stays.
        _text.Text = text.Length <= _text.MostLetters ? text : _text.Text;
        _text.Select(_text.Text.Length, _text.Text.Length);
        _text.Focus();
    }
}
