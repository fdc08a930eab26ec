/*
 * Lays out the picture dialog: places on the left, files in the middle, the preview on the right
 * and the answers below. Widgets that change later are fields, because OnBuilt, OpenFolder and
 * Choose fill them after Build has put them in place. The rest is made within Build.
 */
namespace Kobura.Engine;

public sealed partial class PictureDialog
{
    private readonly Column _places = new() { Width = 170f, Gap = 4f };
    private readonly Label _where = new("", Roles.Caption) { Wrap = false, Grow = 1f };
    /// <summary>
    /// Has no action yet, because a field initializer can't use the dialog's methods. OnBuilt sets
    /// it, as it does for _use.
    /// </summary>
    private readonly Button _up = new("", null, Roles.Quiet, "up") { Name = "up", Padding = 8f, Tip = "One folder up" };
    private readonly ScrollList _files = new() { Name = "files", RowHeight = 40f, Gap = 2f };
    /// <summary>
    /// Lies over the list in the same panel, and OpenFolder shows it only when there are no
    /// entries.
    /// </summary>
    private readonly Label _nothing = new("No pictures here", Roles.Caption) { Anchor = Anchor.Center };
    private readonly Image _preview = new() { Height = 200f };
    private readonly Label _note = new("", Roles.Caption) { TextAlign = Align.Center };
    /// <summary>
    /// Stays disabled until Choose has decoded a picture, as finishing without one would look like
    /// cancelling.
    /// </summary>
    private readonly Button _use = new("Use picture", null, Roles.Primary) { Name = "use", Enabled = false };

    /// <summary>
    /// Places and preview have fixed widths of 170 and 220, and the file card grows into the rest.
    /// Cancel calls OnBack, so both ways out give null.
    /// </summary>
    protected override Widget Build() => new Panel
    {
        Role = Roles.Dialog,
        Anchor = Anchor.Center,
        Width = 860f,
        Height = 540f,
        Children =
        {
            new Column
            {
                Gap = 12f,
                Children =
                {
                    new Row { Gap = 8f, Children = { new Label("Choose a picture", Roles.Heading) } },
                    new Row { Gap = 8f, Children = { _up, _where } },
                    new Row
                    {
                        Gap = 16f,
                        Grow = 1f,
                        Across = Align.Stretch,
                        Children =
                        {
                            _places,
                            new Panel { Role = Roles.Card, Grow = 1f, Padding = 8f, Children = { _files, _nothing } },
                            new Column { Width = 220f, Gap = 8f, Children = { _preview, _note } },
                        },
                    },
                    new Row { Gap = 12f, Along = Align.End, Children = { new Button("Cancel", OnBack) { Name = "cancel" }, _use } },
                },
            },
        },
    };
}
