using Kobura.Engine;
using Kobura.Game.Interface.Lists;
using Kobura.Protocol.Creations;

namespace Kobura.Game.UserContent;

public sealed partial class CreationsPage
{
    private static readonly CreationOrder[] Orders = [CreationOrder.Newest, CreationOrder.Oldest, CreationOrder.Name];

    private readonly TextField _search = new("Search") { Name = "search", Grow = 1f, MostLetters = 60 };
    private readonly DropDown _order = new(["Newest", "Oldest", "By name"]) { Name = "order", Width = 128f };
    private readonly Label _places = new("", Roles.Caption) { Name = "places" };

    private void BuildTools()
    {
        PictureCard.Shape(_list.List, hasCaptions: false);
        (_list.Grow, _list.List.Name) = (1f, "slots");
        Tools.Visible = true;
        Tools.Children.Add(new Row { Gap = 10f, Children = { _search, _order, _places } });
        Shelf.Children.Add(_list);
    }
}
