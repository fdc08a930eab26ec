/*
 * Holds the widgets of the creations page and puts them together. BuildTools runs in the
 * constructor and lays the base: a row with search, order and places above the list. The other
 * Build methods run when their init property is assigned and move or add widgets, so the order of
 * these assignments matters: IsShared before Categories, and Categories before Facets. Visibility
 * and actions are mostly settled later, by Choose and ConnectSharing.
 */
using Kobura.Engine;
using Kobura.Protocol.Creations;

namespace Kobura.Game.UserContent;

public sealed partial class CreationsPage
{
    /// <summary>
    /// Matched by position with the entries of _order, so both have to change together. Pages
    /// without sharing offer the first three, shared ones all six: "Most liked" is entry 3 and
    /// gives Likes.
    /// </summary>
    private static readonly CreationOrder[] Orders =
        [CreationOrder.Newest, CreationOrder.Oldest, CreationOrder.Name, CreationOrder.Likes, CreationOrder.Rating, CreationOrder.Downloads];

    /// <summary>
    /// Their positions are cast to CreationShelf, so these two stay first and in this order.
    /// </summary>
    private readonly Tabs _shelves = new(["Yours", "Everybody's"]) { Name = "shelves" };
    private readonly Button _find = new("", null, Roles.Quiet, "search") { Name = "find", Tip = "Search", Padding = 8f };

    private readonly Column _filters = new() { Gap = 10f };
    private readonly TextField _search = new("Search") { Name = "search", Grow = 1f, MostLetters = 60 };
    private readonly DropDown _order = new(["Newest", "Oldest", "By name"]) { Name = "order", Width = 128f };
    private readonly DropDown _category = new(["All"]) { Name = "category", Grow = 1f };
    /// <summary>
    /// The position is the least rating itself: "Stars" is 0 and filters nothing, "4+" is 4.
    /// </summary>
    private readonly DropDown _stars = new(["Stars", "1+", "2+", "3+", "4+", "5"]) { Name = "least-stars", Width = 102f, Visible = false, Tip = "Only those with so many stars" };
    /// <summary>
    /// In the order of Facets, which WordOf relies on.
    /// </summary>
    private readonly List<DropDown> _facets = [];
    /// <summary>
    /// Verbatim, because About has translated its parts already, and rich for the icons among them.
    /// </summary>
    private readonly Label _about = new("", Roles.Caption) { Name = "about", Rich = true, Verbatim = true, Wrap = false, Visible = false };
    private readonly Label _places = new("", Roles.Caption) { Name = "places" };
    private readonly Button _share = Action("share", "share", "");
    private readonly Button _post = Action("post", "chat", "Show it in the school chat");
    private readonly Button _code = Action("code", "key", "Show it to friends by a code");
    private readonly Button _like = Action("like", "heart", "I like it");
    private readonly Button _favour = Action("favour", "star", "Among your favourites");
    private readonly Button _report = Action("report", "flag", "Report it");
    private readonly Button _approve = new("", null, Roles.Button, "check") { Name = "approve", IgnoresHastyClicks = true };
    private readonly Button _reject = new("", null, Roles.Button, "close") { Name = "reject", Tip = "Don't accept it", IgnoresHastyClicks = true };

    private readonly Button _takeDown = Action("take-down", "close", "Take it down");
    private readonly Button _unlisted = Action("unlisted", "eye-off", "Others see it, but find it in no list");
    private readonly Button _reusable = Action("reusable", "copy", "Others may make something of their own from it");
    private readonly Button _larger = Action("larger", "search", "Look at its picture");
    private readonly Button _retake = Action("new-picture", "camera", "A new picture of what you see now");
    /// <summary>
    /// In the order of MoreActions, as Choose pairs the two by position.
    /// </summary>
    private readonly List<Button> _moreButtons = [];
    /// <summary>
    /// Null until BuildSharing adds it; List shows it to those who may decide.
    /// </summary>
    private Button? _toCheckTab;

    private readonly Toggle _plain = new("Last") { Name = "plain", Tip = "Not well made: lists have it last" };
    /// <summary>
    /// The position is the number of stars that Decide sends.
    /// </summary>
    private readonly DropDown _rating = new(["No stars", "1", "2", "3", "4", "5"]) { Name = "rating", Grow = 1f };
    private readonly DropDown _newCategory = new(["All"]) { Name = "place", Grow = 1f };

    private readonly Row _rareActions = new() { Gap = 10f, Visible = false };
    private readonly Row _moderatorTools = new() { Gap = 10f, Visible = false };

    private static Button Action(string name, string icon, string tip) => new("", null, Roles.Button, icon) { Name = name, Tip = tip };

    private void BuildTools()
    {
        (_list.Grow, _list.List.Name) = (1f, "slots");
        Tools.Visible = true;
        Tools.Children.Add(_filters);
        _filters.Children.Add(new Row { Gap = 10f, Children = { _search, _order, _places } });
        EntryArea.Children.Add(_list);
    }

    /// <summary>
    /// Fills both the filter and the moderators' choice, whose entry 0 means all in one and no
    /// category in the other. Then it rearranges the rows to search, stars, places and below them
    /// category, order.
    /// </summary>
    private void BuildCategories()
    {
        _category.Options = ["All", .. Categories.Select(static c => c.Name)];
        _newCategory.Options = ["No category", .. Categories.Select(static c => c.Name)];
        _rareActions.Children.Add(_newCategory);
        // The row made by BuildTools, which has therefore to run first. The order leaves it for
        // the new row, and the stars take its place.
        var names = _order.Parent!;
        names.Children.Remove(_order);
        names.Children.Insert(1, _stars);
        _stars.Visible = IsShared;
        _filters.Children.Add(new Row { Gap = 10f, Children = { _category, _order } });
        _category.Changed = _ => List();
    }

    private void BuildFacets()
    {
        foreach (var (name, all, words) in Facets())
        {
            _facets.Add(new DropDown([all, .. words.Select(static w => w.Name)]) { Name = "facet-" + name, Grow = 1f, Changed = _ => List() });
        }

        // Holds if the categories were built before. The first facet then goes between category
        // and order, so there must be at least one facet.
        if (_category.Parent is Row categories)
        {
            categories.Children.Insert(1, _facets[0]);
        }

        // Takes the facets that have no place yet. Of three, that is two if the first went up to
        // the categories, otherwise all three.
        _filters.Children.Add(new Row { Gap = 10f, Children = { _facets.Where(static f => f.Parent is null) } });
    }

    private void BuildArrows()
    {
        Actions.Gap = 6f;
        // After this insertion, what stood first is at 1, so inserting at 2 puts the arrows on
        // either side of it. The row must already have a child.
        Actions.Children.Insert(0, new Button("", () => GoOn(-1), Roles.Quiet, "back") { Name = "before", Tip = "Wear the one before", Padding = 6f });
        Actions.Children.Insert(2, new Button("", () => GoOn(1), Roles.Quiet, "forward") { Name = "next", Tip = "Wear the next one", Padding = 6f });
    }

    private void BuildMore()
    {
        foreach (var more in MoreActions)
        {
            var button = Action(more.Name, more.Icon, more.Tip);
            // Reads Chosen at the click; Choose hides the button while nothing is chosen.
            button.Clicked = () => more.Act(Chosen!, Actions);
            _moreButtons.Add(button);
            _rareActions.Children.Add(button);
        }
    }

    /// <summary>
    /// The new tab goes behind the others, so the order of the calls fixes which shelf it stands
    /// for. Its name serves as the tip, since the tab has just an icon.
    /// </summary>
    private Button AddShelf(string name, string icon)
    {
        var tab = _shelves.Add("", icon);
        (tab.Name, tab.Tip) = (name, name);
        return tab;
    }

    /// <summary>
    /// Also marks the button while the filters are folded away but still narrow the list, so the
    /// player can see why creations are missing.
    /// </summary>
    private void MarkFilters() => _find.Selected = _filters.Visible || IsNarrowed;

    /// <summary>
    /// Turns the plain page into a shared one, once, when IsShared is set to true. The filters
    /// start folded away, and _find opens them.
    /// </summary>
    private void BuildSharing()
    {
        // These three must keep this order, because Shown casts their positions 2, 3 and 4.
        AddShelf("Favourites", "star");
        AddShelf("Liked", "heart");
        _toCheckTab = AddShelf("To check", "shield");

        _search.Hint = "Name or player";
        _search.Tip = "\"In quotation marks\" for the whole name, #12 for a number";
        // Extends the entries to the full length of Orders.
        _order.Options = ["Newest", "Oldest", "By name", "Most liked", "Best rated", "Most used"];
        (Gap, _shelves.Grow, _filters.Visible) = (8f, 1f, false);
        _find.Clicked = () =>
        {
            _filters.Visible = !_filters.Visible;
            MarkFilters();
        };
        Tools.Children.Insert(0, new Row { Gap = 4f, Across = Align.Center, Children = { _shelves, _find } });
        foreach (var action in (Button[])[_share, _code, _post, _like, _favour, _report])
        {
            Actions.Children.Add(action);
        }

        _rareActions.Children.Add((Widget[])[_takeDown, _unlisted, _reusable, _larger, _retake]);
        // Each row goes in right before Actions, whose index is looked up anew because every
        // insertion moves it down. From top to bottom this gives the text about the creation, the
        // rare actions, the moderator tools and Actions.
        Children.Insert(Children.ToList().IndexOf(Actions), _about);
        Children.Insert(Children.ToList().IndexOf(Actions), _rareActions);
        _moderatorTools.Children.Add((Widget[])[_rating, _plain, _approve, _reject]);
        Children.Insert(Children.ToList().IndexOf(Actions), _moderatorTools);
        ConnectSharing();
    }
}
