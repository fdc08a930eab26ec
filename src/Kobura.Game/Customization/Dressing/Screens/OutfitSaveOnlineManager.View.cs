/*
 * Holds the search field, the page buttons and the label for places, and puts them into the tool
 * row of the page. The constructor has to call BuildTools before the first ShowPage.
 */
using Kobura.Engine;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class OutfitSaveOnlineManager
{
    private readonly TextField _search = new("Search") { Name = "search", Grow = 1f, MostLetters = 60 };
    private readonly Label _places = new("", Roles.Caption) { Name = "places" };
    private readonly Button _previous = new("", null, Roles.Quiet, "back") { Name = "previous-page", Padding = 6f, Tip = "Newer" };
    private readonly Label _number = new("1") { Bold = true };
    private readonly Button _next = new("", null, Roles.Quiet, "forward") { Name = "next-page", Padding = 6f, Tip = "Older" };
    /// <summary>
    /// Groups the buttons and the number so that ShowPage can hide them together when there is only
    /// one page.
    /// </summary>
    private readonly Row _pages = new() { Gap = 2f };

    private void BuildTools()
    {
        _pages.Children.Add(_previous);
        _pages.Children.Add(_number);
        _pages.Children.Add(_next);
        Tools.Visible = true;
        Tools.Children.Add(new Row { Gap = 10f, Children = { _search, _pages, _places } });
    }
}
