/*
 * Shows a title and a caption between two arrow buttons. It knows no position and no limits: a
 * click only reports -1 or 1, and the owner decides what that leads to and calls Show with the new
 * texts.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class Stepper : Panel
{
    private readonly Label _title = new("") { Bold = true, Wrap = false, TextAlign = Align.Center };
    private readonly Label _caption = new("", Roles.Caption) { Wrap = false, TextAlign = Align.Center };

    /// <summary>
    /// The name is also the start of the names inside: "hat" gives "hat-caption", "hat-previous"
    /// and "hat-next", which keeps several steppers on one screen apart.
    /// </summary>
    public Stepper(string name, Action<int> step)
    {
        (Name, _caption.Name) = (name, name + "-caption");
        Role = Roles.Card;
        Padding = 8f;
        Children.Add(new Row
        {
            Gap = 8f,
            Children =
            {
                new Button("", () => step(-1), Roles.Quiet, "back") { Name = name + "-previous", Tip = "The one before" },
                new Column { Gap = 0f, Grow = 1f, Children = { _title, _caption } },
                new Button("", () => step(1), Roles.Quiet, "forward") { Name = name + "-next", Tip = "The next one" },
            },
        });
    }

    /// <param name="isName">Whether the title is a player's name, which must not be translated.</param>
    public void Show(string title, string caption, bool isName = false) => (_title.Verbatim, _title.Text, _caption.Text) = (isName, title, caption);
}
