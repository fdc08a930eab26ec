/*
 * Lays out the dressing page and ties its widgets to the handlers that change the look. Build runs
 * once, from the constructor and before the first Show: it adds the tabs, connects the callbacks
 * and stacks the widgets. ThingCard and IdeaCard make the cards for the list that Show and Search
 * fill, while ShowFoot and ShowPicker switch what is visible below it. Tab 0 holds the whole looks
 * and tab n holds Shelf.All[n - 1], an offset that the rest of the class relies on.
 */
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class WardrobePage
{
    public const string BehindView = "BEHIND";

    /// <summary>
    /// WearRandomLook draws the hair colour from these with equal chance. FromHex needs the Engine
    /// prefix because in expressions of this class the simple name Color means the Color method.
    /// </summary>
    private static readonly Color[] HairColors =
        [.. "#8A5540 #5B4038 #2E2C38 #C99A6A #F4C763 #DB6E3C #C9567A #8A63C9 #4C78B8 #4FA88A #FFFFFF".Split(' ').Select(Engine.Color.FromHex)];

    private static readonly Color[] Palette =
        [.. "#FFFFFF #454A60 #8A5540 #F4C763 #F39A4B #DB4A48 #F6A9BE #8A63C9 #4F82D8 #5FB7AE #56A368".Split(' ').Select(Engine.Color.FromHex)];

    private readonly Tabs _shelves = new() { Name = "shelves" };
    private readonly Label _found = new("", Roles.Caption) { Visible = false };
    private readonly Button _surprise = new("", null, Roles.Primary, "dice") { Name = "surprise", Tip = "Surprise me", Grow = 1f, Padding = new Edges(10f, 8f) };
    private readonly Button _paint = new("Paint your own", null, Roles.Button, "pencil") { Name = "paint", Padding = 7f };
    private readonly TextField _search = new("Search") { Name = "find-thing", Width = 130f, Height = 44f, MostLetters = 30 };
    /// <summary>
    /// Wear reads the index, so the order matters: 0 is both, 1 is right and 2 is left.
    /// </summary>
    private readonly Tabs _sides = new(["Both", "Right", "Left"]) { Name = "sides" };
    private readonly Column _skin = new() { Gap = 4f };
    private readonly ScrollList _list = new() { Name = "things", Grow = 1f };
    private readonly Column _colors = new() { Gap = 6f };
    private readonly ColorPicker _picker = new() { Name = "picker", Visible = false };
    private readonly Row _foot = new() { Gap = 8f };
    private readonly List<Button> _skins = [];
    /// <summary>
    /// Runs parallel to Palette: Describe selects spot i when Palette[i] is the current colour.
    /// </summary>
    private readonly List<Button> _spots = [];

    /// <summary>Belongs beside the menu's title; the page doesn't show it itself.</summary>
    public Widget SearchField => _search;

    private void Build()
    {
        Gap = 8f;
        // Must be added before the shelves, so that it gets index 0.
        AddShelf("Whole looks", "star");
        foreach (var shelf in Shelf.All)
        {
            AddShelf(shelf.Name, shelf.Icon);
        }

        _shelves.Changed = shelf =>
        {
            Show(shelf);
            ViewWanted?.Invoke(shelf == 0 ? "UNIFORM" : ViewOf(Shelf.All[shelf - 1]));
        };
        _paint.Clicked = () => Open("painting");
        _surprise.Clicked = WearRandomLook;
        _search.Changed = _ => Search();
        _skin.Children.Add(Spots(_skins, Skins.All, WearSkin));
        PictureCard.SetLowCellSize(_list);

        _picker.Changed = Color;
        var spots = new Row { Gap = 2f };
        for (int i = 0; i < Palette.Length; i++)
        {
            var color = Palette[i];
            _spots.Add(new ColorButton(color, () =>
            {
                // Makes the time since the last dyeing infinite, so Color records an undo step for
                // each click on a spot, however quickly the clicks follow.
                _dyedAt = double.NegativeInfinity;
                Color(color);
            })
            {
                Padding = 2f,
            });
            spots.Children.Add(_spots[i]);
        }

        spots.Children.Add(new Button("", () => ShowPicker(!_picker.Visible), Roles.Quiet, "more") { Name = "more-colours", Tip = "More colours", Padding = 3f, MinHeight = 0f, Grow = 1f });
        _colors.Children.Add(spots);
        _colors.Children.Add(_picker);

        Children.Add(_shelves);
        Children.Add(_found);
        Children.Add(_skin);
        Children.Add(_list);
        Children.Add(_colors);
        _foot.Children.Add((Widget[])
        [
            _surprise,
            _sides,
            _paint,
            new Button("", () => Open("trimmings"), Roles.Button, "gem")
            {
                Name = "rings", Tip = "Rings, nails and studs", Padding = _surprise.Padding, Visible = !_isGirl && !EditionHas.SmallFigures,
            },
            new Button("", TakeAllOff, Roles.Button, "close") { Name = "take-off", Tip = "Take off all extras", Padding = _surprise.Padding },
            new Button("", Undo, Roles.Button, "undo") { Name = "undo", Tip = "Undo", Padding = _surprise.Padding },
        ]);
        Children.Add(_foot);
    }

    /// <summary>
    /// Picker and foot take turns. PickerToggled is called each time, even if the state stays the
    /// same, as OfferColors comes here after every change of the dyed slots.
    /// </summary>
    private void ShowPicker(bool isOpen)
    {
        _picker.Visible = isOpen;
        _foot.Visible = !isOpen;
        PickerToggled?.Invoke(isOpen);
    }

    /// <summary>
    /// First throws if no menu door has this screen, so the name must match an entry of
    /// MenuDoor.MoreMenuEntries.
    /// </summary>
    private void Open(string screen) => SideMenu.Open(_owner.World, MenuDoor.MoreMenuEntries.First(d => d.Screen == screen), _owner);

    private void AddShelf(string name, string icon)
    {
        var tab = _shelves.Add("", icon);
        (tab.Name, tab.Tip, tab.Grow, tab.Padding, tab.Height) = ("shelf-" + icon, name, 1f, 3f, 34f);
    }

    /// <summary>
    /// Keyed by the shelf's icon, not its name. An icon without a case gets UNIFORM, as "shirt" and
    /// "paint" do, so changing an icon in Shelf.All can change the view too.
    /// </summary>
    private static string ViewOf(Shelf shelf) => shelf.Icon switch
    {
        "smile" => "EYES",
        "hair" or "hat" => "HEAD",
        "glasses" => "FACE",
        "wing" or "tail" => BehindView,
        "shoe" => "SHOES",
        "scarf" or "hand" => "UNIFORM_TOP",
        _ => "UNIFORM",
    };

    private void ShowFoot(bool hasSides, bool isPaintable)
    {
        (_sides.Visible, _paint.Visible) = (hasSides, isPaintable);
        // The surprise button has its words just while neither the sides nor the paint button
        // needs the room; otherwise its icon and tip remain.
        _surprise.Text = hasSides || isPaintable ? "" : "Surprise me";
    }

    private PictureCard ThingCard(JSONUniform thing)
    {
        // Until the prices arrive, a priced thing that isn't worn looks locked as well. The card
        // stays clickable, and Wear then tells the player what is in the way.
        bool isLocked = Gates.IsLocked(thing) || (LacksPrices && !IsFree(thing, _read()));
        var card = new PictureCard(_owner.World.Get<WardrobePictures>().Of(thing), isLocked ? "lock" : "shirt", thing.name, "", () => Wear(thing))
        {
            IsLow = true,
            Selected = IsWorn(_read(), thing),
            Opacity = isLocked ? 0.5f : 1f,
        };
        // The first case that holds wins: a quest hides a price, then comes the shop price of an
        // unowned hero outfit, then the loyalty points of a missing purchase. Where clothes cost
        // no points, a missing purchase gets no label.
        string price = Gates.WantsQuest(thing) ? "Accomplish Quest"
            : _unownedPrices.TryGetValue(thing, out string? asked) ? asked
            : CostsPoints && MissingPurchase(thing) is { } good ? Currency.Loyalty.Text(good.Price)
            : "";
        if (price.Length > 0)
        {
            card.Children.Add(new Panel
            {
                Role = Roles.Panel, Anchor = Engine.Anchor.TopRight, Padding = new Edges(6f, 2f), Children = { new Label(price) { Rich = true, Bold = true, TextSize = 12f } },
            });
        }

        return card;
    }

    private PictureCard IdeaCard(SampleLook idea) => new(_owner.World.Get<WardrobePictures>().Of(idea), "star", idea.name, "", () => Wear(idea)) { IsLow = true };

    private static WrapRow Spots(List<Button> to, IEnumerable<Color> colors, Action<int> use)
    {
        var row = new WrapRow { Gap = 3f };
        foreach (var color in colors)
        {
            // Taken before the button is added, so the first one gets 0, and declared inside the
            // loop, so each click passes its own index. WearSkin stores that index in the look,
            // which ties the order of the colours to the meaning of saved skins.
            int i = to.Count;
            to.Add(new ColorButton(color, () => use(i)));
            row.Children.Add(to[i]);
        }

        return row;
    }
}
