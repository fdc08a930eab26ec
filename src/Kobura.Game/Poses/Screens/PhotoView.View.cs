/*
 * Builds the photo viewer once and then swaps its content for each photo. Build sets an empty
 * place between the two paging buttons and adds one button per entry of Actions. Show fills in
 * title and picture, and needs Build to have run, since _frame is null until then.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

public sealed partial class PhotoView
{
    private readonly Widget _place = new() { Grow = 1f };
    private readonly Button _previous = new("", null, Roles.Quiet, "back") { Name = "previous", Tip = "Newer" };
    private readonly Button _next = new("", null, Roles.Quiet, "forward") { Name = "next", Tip = "Older" };
    private Frame _frame = null!;

    protected override Widget Build()
    {
        _frame = new Frame("", Close, "camera") { Anchor = Anchor.Fill, Margin = 40f };
        _frame.Heading.Verbatim = true;
        _frame.Body.Children.Add(new Row { Gap = 12f, Anchor = Anchor.Fill, Children = { _previous, _place, _next } });
        _frame.ButtonRow.Children.Add(Actions.Select(a => new Button(a.Text, () => Do(a.Act), Roles.Button, a.Icon) { Name = "photo-" + a.Icon, IgnoresHastyClicks = true }));
        return _frame;
    }

    private void Do(Action<int> act)
    {
        // Index is read only after closing, so Close must leave it as it was.
        Close();
        act(Index);
    }

    private void Show(string title, PictureSource picture)
    {
        _frame.Heading.Text = title;
        // Without this the new picture would join the former one in the same place.
        _place.Children.Clear();
        _place.Children.Add(new FetchedPicture(picture, "picture") { Anchor = Anchor.Fill, Fit = Fit.Contain, Radius = 12f });
    }
}
