/*
 * Ranks the makers of one kind of creation in a list. List asks the server with the chosen order,
 * and Show replaces the content of _shelf with the rows or with a text on why there are none. The
 * constructor doesn't ask for anything, so List has to be called once to fill the page; after that
 * each change of the order calls it.
 */
using Kobura.Engine;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent;

public sealed class MakersPage : Column
{
    private readonly Screen _owner;
    private readonly string _kind;
    /// <summary>
    /// The server gets the position of the chosen entry, so the entries can't be rearranged without
    /// changing what is asked for.
    /// </summary>
    private readonly DropDown _order = new(["Most liked", "Most favourites", "Most used", "Most made"]) { Name = "makers-order" };
    private readonly ScrollList _list = new() { Name = "makers", RowHeight = 56f, Gap = 6f };
    private readonly Widget _shelf = new() { Grow = 1f };
    /// <summary>
    /// Number of the latest request. A reply to an older one is dropped, so a slow answer can't
    /// overwrite the ranking for an order chosen later.
    /// </summary>
    private int _asked;

    public MakersPage(Screen owner, string kind)
    {
        (_owner, _kind, Gap) = (owner, kind, 12f);
        _order.Changed = _ => List();
        Children.Add((Widget[])[_order, _shelf]);
    }

    public void List()
    {
        int asked = ++_asked;
        WebApi.Ask(_owner, "listMakers", [new("kind", _kind), new("order", $"{_order.Index}")], reply =>
        {
            if (asked == _asked)
            {
                Show(Records.TryFromJson<List<MakerRow>>(reply.Text));
            }
        });
    }

    /// <summary>
    /// Null means that the reply couldn't be read as a list, an empty list that nobody is ranked
    /// yet; each has its own text.
    /// </summary>
    private void Show(List<MakerRow>? makers)
    {
        _shelf.Children.Clear();
        if (makers is not { Count: > 0 })
        {
            _shelf.Children.Add(makers is null
                ? new BlankState("cloud", BlankState.NoServerText, "")
                : new BlankState("trophy", "Nobody yet", "The first whose work is shown to everybody stands here."));
            return;
        }

        // The same list widget is put back after each clearing, just with new rows.
        _shelf.Children.Add(_list);
        _list.Show(makers, static maker => new Panel
        {
            Role = Roles.Tile,
            Padding = new Edges(12f, 6f),
            Children =
            {
                new Row
                {
                    Gap = 12f,
                    Across = Align.Center,
                    Children =
                    {
                        new Label($"{maker.Rank}", Roles.Heading) { Wrap = false },
                        new Label(maker.Name) { Verbatim = true, Bold = true, Grow = 1f, Wrap = false },
                        new Label(
                            $"<icon=heart> {maker.Likes}  <icon=star> {maker.Favourites}  <icon=download> {maker.Downloads}  <icon=puzzle> {maker.Made}",
                            Roles.Caption)
                        {
                            Wrap = false,
                        },
                    },
                },
            },
        });
    }
}
