/*
 * Holds the widgets that the menu's editions share and lays them out in Content, along with the
 * cards for places and goods and the picker for kinds and coats. The tabs, the claim row and the
 * form start hidden, and OnBuilt, ShowNests and ChooseFor show them when needed. The other methods
 * refill _list, _note and _state instead of building the screen again. In the picker, a tile calls
 * LookAt, which stores the choice and has ShowLooked mark it.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

public sealed partial class PetsMenu
{
    /// <summary>
    /// Shows the counts of eggs or pets, or the loyalty points in the shop.
    /// </summary>
    private readonly Label _note = new() { Name = "note", Rich = true, Bold = true };
    private readonly Column _list = new() { Gap = 10f };
    /// <summary>
    /// Holds the spinner or the message of a failed load. It is kept apart from _list, so that
    /// either can be cleared without the other.
    /// </summary>
    private readonly Widget _state = new();

    /// <summary>
    /// The form for one place. Its visibility also tells OnBack whether to return to the places or
    /// to leave the menu.
    /// </summary>
    private readonly Column _petForm = new() { Name = "choice", Gap = 8f, Visible = false };
    private readonly TextField _name = new("Its name") { Name = "pet-name", MostLetters = Protocol.Pets.PetRules.MostNameLetters, Grow = 1f };
    /// <summary>
    /// Has the entries of Sizes in the same order, so its index can be used on that array: index 5
    /// is size 15.
    /// </summary>
    private readonly DropDown _size = new([.. Sizes.Select(static s => s.ToString(CultureInfo.InvariantCulture))], 0) { Name = "pet-size", Width = 84f };
    private readonly Row _coats = new() { Gap = 6f };
    /// <summary>
    /// Gets its action in ChooseFor, which knows the place, and is enabled by ShowLooked once a pet
    /// is chosen.
    /// </summary>
    private readonly Button _apply = new("Take along", null, Roles.Primary) { Name = "apply", Grow = 1f };

    protected override Widget Content()
    {
        // Lets the tabs share the width evenly.
        foreach (var tab in _tabs.Children)
        {
            tab.Grow = 1f;
        }

        _claim.Children.Add([_delivery, new Row { Gap = 8f, Children = { _take, _early } }]);
        _petForm.Children.Add(
        [
            new Row
            {
                Gap = 8f,
                Across = Align.Center,
                Children = { new Button("", OnBack, Roles.Quiet, "back") { Name = "all-places", Tip = "Back" }, _name, new Label("Size") { Wrap = false }, _size },
            },
            new Row { Gap = 8f, Across = Align.Center, Children = { _coats, _apply } },
        ]);
        // The list scrolls by itself while tabs, note and form stay in view. _state lies outside
        // the column and comes after it.
        return new Widget { Children = { new Column { Gap = 12f, Children = { _tabs, _claim, _note, _petForm, new ScrollView { Grow = 1f, Children = { _list } } } }, _state } };
    }

    /// <summary>
    /// Shows one place, either empty with a paw or with its pet, whose title stands in for a
    /// missing name. Where kept isn't null, now isn't either, because KeptIn gives null for an
    /// empty place; the "now!" relies on that.
    /// </summary>
    private Panel SlotCard(int slot)
    {
        var now = Config.pets.Find(p => p.slot == slot);
        var kept = KeptIn(now);
        return new Panel
        {
            Role = Roles.Card,
            Padding = new Edges(14f, 10f),
            Children =
            {
                new Row
                {
                    Gap = 12f,
                    Across = Align.Center,
                    Children =
                    {
                        kept is null ? new Widget { Width = 84f, Height = 64f, Children = { new Icon("paw", 28f) { Anchor = Anchor.Center } } } : PictureOf(kept.Key),
                        new Column
                        {
                            Gap = 6f,
                            Grow = 1f,
                            Children =
                            {
                                kept is null ? null : new Label(now!.petName.Length > 0 ? now.petName : kept.Title) { Bold = true },
                                new Button("Choose Pet", () => ChooseFor(slot)) { Name = $"choose-{slot}" },
                                kept is null ? null : new Button("Leave at home", () => Reset(slot), Roles.Quiet) { Name = $"reset-{slot}" },
                            },
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// One tile for each kind. The kind is stored in Data, by which ShowLooked finds the tile to
    /// mark.
    /// </summary>
    private Grid KindsToChoose()
    {
        var all = new Grid { Name = "kinds", Columns = 4, Gap = 6f };
        all.Children.Add(Kinds.Select(kind => new Button("", () => LookAt(kind), Roles.Tile)
        {
            Name = "kind-" + kind.Kind,
            Data = kind.Kind,
            Padding = 4f,
            Children =
            {
                new Column
                {
                    Gap = 2f,
                    Across = Align.Center,
                    Children = { PictureOf(kind.Key), new Label(kind.Title) { TextSize = 13f, LeastTextScale = 0.78f, MostLines = 2, TextAlign = Align.Center } },
                },
            },
        }));
        return all;
    }

    /// <summary>
    /// Marks the considered kind, rebuilds the row of its coats and allows applying. Called after
    /// each choice and when the form opens, after the tiles have been put into the list, because it
    /// searches for them there.
    /// </summary>
    private void ShowLooked()
    {
        foreach (var tile in _list.Tree().OfType<Button>())
        {
            // Compares the kind and not the coat, so the tile stays marked while the player goes
            // through the coats. Without a choice no tile is marked.
            tile.Selected = _consideredPet is { } pet && pet.Kind.Equals(tile.Data);
        }

        // Coats of the considered kind, including the one the tile shows. Here the exact coat is
        // marked.
        _coats.Children.Set(PetKind.All.Where(p => p.Kind == _consideredPet?.Kind).Select(coat => new Button("", () => LookAt(coat), Roles.Tile)
        {
            Name = $"coat-{coat.Coat}", Padding = 3f, Selected = coat == _consideredPet, Children = { PictureOf(coat.Key, 54f) },
        }));
        _coats.Visible = _apply.Enabled = _consideredPet is not null;
    }

    /// <summary>
    /// The picture tries the pet out, whether it is owned or not. The button beside it shows the
    /// price until the save has the pet, then switches whether it follows. It keeps the state from
    /// when the card was built, so a change needs ShowShop.
    /// </summary>
    private Panel ShopCard(string key, string name, string text, int price) => GoodCard.Of(
        new Button("", () => Try(new Pet(key, name, Protocol.Pets.PetRules.UsualSize)), Roles.Tile)
        {
            Name = "try-" + key, Padding = 3f, Tip = "Look at it", Children = { PictureOf(key) },
        }, name, text, !SaveGame.Instance.isPetInMiyanesPossesion(key)
        ? GoodCard.PriceButton(key, Currency.Loyalty, price, button => Buy(key, price, button))
        : new Button(Following.Contains(key) ? "Leave at home" : "Take along", () => ToggleFollow(key), Following.Contains(key) ? Roles.Button : Roles.Primary)
        {
            Name = "follow-" + key,
        });
}
