/*
 * Lets the player put trimmings on marked places of the body. Content calls Open, which shows
 * either the gate or the choices. Begin resets the marks for the family of the current tab, and
 * Fill then rebuilds the buttons from _marked, _kind and _color. Clicks on places change the
 * marks, while clicks on kinds, colours and "Take off" go through Wear, which changes the clothes,
 * keeps them and fills the page again.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Rings, nails, studs and armour. The player marks places on the body, then chooses a kind and a colour for them.</summary>
[Screen("trimmings")]
[MenuDoor("Rings, nails and studs", "gem", "For each finger, arm and leg", Order = 21, IsForTallAvatars = true, Group = MenuGroup.You)]
public sealed partial class TrimmingsMenu : SideMenu
{
    private readonly Tabs _tabs = new([.. TrimmingFamily.All.Select(static f => f.Name)]) { Name = "families" };
    private readonly WrapRow _places = new() { Gap = 6f }, _kinds = new() { Gap = 6f }, _colors = new() { Gap = 4f };
    private readonly Widget _page = new();
    /// <summary>
    /// Keys of places in the current family. Begin replaces them when the tab changes, as Wear
    /// passes them to that family's At and Put.
    /// </summary>
    private readonly HashSet<string> _marked = [];

    // Indexes in the family's lists; null for none.
    private int? _kind, _color;

    protected override string Title => "Rings, nails and studs";

    protected override string Icon => "gem";

    protected override string View => "HANDS";

    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views { get; } = [("HANDS", "hand", "Hands"), ("UNIFORM", "shirt", "Clothes")];

    private TrimmingFamily Family => TrimmingFamily.All[_tabs.Index];

    protected override Widget Content()
    {
        Open();
        return _page;
    }

    /// <summary>
    /// Can run again on the same page: the gate calls it after a tip, and Set swaps the content.
    /// </summary>
    private void Open() => _page.Children.Set([IsOpen ? Choices() : Gate()]);

    private Column Choices()
    {
        _tabs.Changed = _ =>
        {
            // A family of eight places other than the rings is viewed with the clothes; the others
            // show the hands.
            Look(Family.Places.Count == 8 && Family != TrimmingFamily.Rings ? "UNIFORM" : View);
            Begin();
        };
        Begin();
        return new Column
        {
            Gap = 12f,
            Children =
            {
                _tabs,
                new ScrollView
                {
                    Grow = 1f,
                    Children =
                    {
                        new Column
                        {
                            Gap = 10f,
                            Children =
                            {
                                new Label("Where?", Roles.Heading), _places, new Label("What?", Roles.Heading), _kinds, new Label("Colour", Roles.Heading),
                                _colors,
                            },
                        },
                    },
                },
                new Button("Take off", () => Wear(-1, null), Roles.Button, "close") { Name = "take-off" },
            },
        };
    }

    /// <summary>
    /// Starts with each place marked, so that a click on a kind works at once for the whole family.
    /// </summary>
    private void Begin()
    {
        (_kind, _color) = (null, null);
        _marked.Clear();
        _marked.UnionWith(Family.Places.Select(static p => p.Key));
        Fill();
    }

    /// <summary>
    /// The buttons keep no state of their own, so each change of the marks, kind or colour must end
    /// here to become visible.
    /// </summary>
    private void Fill()
    {
        int rank = AvatarStyle.Current.Clothes().RINGS.HIGHEST_RANK;
        _places.Children.Set(Family.Places.Select(p => Choice(p.Text, "", _marked.Contains(p.Key), () => Mark(p.Key)))
            .Prepend(Choice("All", "", _marked.Count == Family.Places.Count, MarkAll)));
        // A kind above the player's highest ring rank stays clickable, but its click just gives
        // the reason. For a permitted kind the last chosen colour goes along; null lets Wear keep
        // the colours.
        _kinds.Children.Set(Family.Kinds.Select((k, i) => Choice(k.Text, k.Rank > rank ? "lock" : "", i == _kind, () =>
        {
            if (k.Rank > rank)
            {
                Interface.Notice("You aren't close enough friends with anybody for this ring", Roles.Failure);
                return;
            }

            Wear(i, _color);
        })));
        _colors.Children.Set(Family.Colors.Select((c, i) => new Button("", () => Wear(null, i), Roles.Tile)
        {
            Name = "colour-" + c.Name, Tip = c.Name, Padding = 4f, Selected = i == _color, Children = { new ColorSpot(c.Color) },
        }));
    }

    private static Button Choice(string text, string icon, bool isChosen, Action choose) => new(text, choose, Roles.Tile, icon) { Name = text, Selected = isChosen, Padding = 8f };

    private void Mark(string place)
    {
        // With all places marked, a click means "just this one": of ten marks all are cleared and
        // the clicked one is added, leaving one. With fewer marked, a click toggles its place, so
        // a second click leaves none.
        if (_marked.Count == Family.Places.Count)
        {
            _marked.Clear();
        }

        if (!_marked.Remove(place))
        {
            _marked.Add(place);
        }

        Fill();
    }

    private void MarkAll()
    {
        _marked.UnionWith(Family.Places.Select(static p => p.Key));
        Fill();
    }

    /// <param name="kind">Null keeps the kind of each place, and -1 takes the things off.</param>
    private void Wear(int? kind, int? color)
    {
        var worn = AvatarStyle.Current.Clothes();
        // A colour alone applies just to places that already have something on, where Kind is 0 or
        // more. A given kind, including -1, applies to all marked places.
        var now = _marked.Select(p => (Place: p, Is: Family.At(worn, p))).Where(p => kind is not null || p.Is.Kind >= 0).ToList();
        if (now.Count == 0)
        {
            Interface.Notice(_marked.Count == 0 ? "Choose where first" : "Choose what first", Roles.Failure);
            return;
        }

        (_kind, _color) = (kind ?? _kind, color);
        foreach (var (place, present) in now)
        {
            // Without a chosen colour a place keeps its own, and an empty place gets colour 0. For
            // example, kind 2 with a null colour turns kind 1 in colour 3 into kind 2 in colour 3.
            Family.Put(worn, place, kind ?? present.Kind, color ?? (present.Kind >= 0 ? present.Color : 0));
        }

        // Kept before the rest, as Fill reads the clothes from AvatarStyle.Current again.
        AvatarStyle.Current.Keep(worn);
        MenuAvatar.Show(World);
        Fill();
    }
}
