/*
 * Lets the player type a code and shows the photo that belongs to it, with its name, its maker and
 * a button to report it. The field enables the button once the code is complete, and both the
 * button and the Enter key lead to Open. The library looks the code up and calls Show, which
 * replaces whatever the lower part of the page held before.
 */
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>Shows the photo whose code the player types.</summary>
internal sealed class CodedPhotoPage : Column
{
    private readonly SideMenu _owner;
    private readonly TextField _code = new("ABC-DEF") { Name = "code-field", Grow = 1f, MostLetters = 12 };
    private readonly Button _open = new("Look at it", null, Roles.Primary) { Name = "open-code", Enabled = false };
    private readonly Widget _shown = new() { Grow = 1f };

    public CodedPhotoPage(SideMenu owner)
    {
        (_owner, Gap) = (owner, 14f);
        Children.Add(new Row { Gap = 10f, Children = { _code, _open } });
        Children.Add(_shown);
        _shown.Children.Add(new BlankState("key", "A friend told you a code?", "Type its six characters. Capitals and the dash don't matter."));
        // Only letters and digits count, so "ABC-DEF" and "abcdef" are both complete. The field
        // takes up to 12 characters to leave room for dashes and spaces.
        _code.Changed = text => _open.Enabled = text.Count(char.IsLetterOrDigit) == 6;
        _code.Entered = _ => Open();
        _open.Clicked = Open;
    }

    public void Begin() => _code.Focus();

    private void Open()
    {
        // The field can be entered without a click, so an incomplete code has to be stopped here
        // as well.
        if (_open.IsUsable)
        {
            new CreationLibrary(_owner, "photo").Open(_code.Text, _open, Show);
        }
    }

    private void Show(string id, string name, string maker)
    {
        AudioManagerArchive.Instance.playAudioSucess();
        var whole = _owner.World.Get<SharedPhotos>().Whole(id);
        var report = new Button("", null, Roles.Quiet, "flag") { Name = "report-coded", Tip = "Report it" };
        // Set after the button is made, because the handler passes the button itself along.
        report.Clicked = () => PhotoReports.Ask(_owner, id, report);
        PhotoReports.Saw(id);
        // Removes the hint or the photo of an earlier code, so only one photo is shown at a time.
        _shown.Children.Clear();
        _shown.Children.Add(new Column
        {
            Gap = 10f,
            Anchor = Kobura.Engine.Anchor.Fill,
            Children =
            {
                new Button("", () => _owner.Interface.Open<PhotoView>(view => view.Photos = [(name, whole)]), Roles.Tile)
                {
                    Name = "coded-photo",
                    Padding = 4f,
                    Children = { new FetchedPicture(whole, "picture") { Height = 260f, Fit = Fit.Cover, Radius = 10f } },
                },
                new Row
                {
                    Gap = 10f,
                    Across = Align.Center,
                    Children =
                    {
                        new Column { Grow = 1f, Children = { new Label(name, Roles.Heading) { Verbatim = true }, new Label(maker, Roles.Caption) { Verbatim = true } } },
                        report,
                    },
                },
            },
        });
    }
}
