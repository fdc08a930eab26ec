/*
 * Lists what stands on the builder screen's ground, in the reverse of the ground's own order, with
 * buttons to choose or remove one thing or to clear many. The buttons call the screen's methods,
 * the screen's Changed event runs Show, and Show fills the rows again and sets which buttons are
 * visible or enabled. RowOf builds a row and asks the ground what the player may change. Without a
 * ground the list is empty.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

internal sealed class PlacedList : Column
{
    private const int MostRowsAtFirst = 35;
    private const float PictureWidth = 60f;

    [Listed]
    private static readonly BuilderPage Catalogue = new("grid", "Place things", static s => new ThingCatalogue(s.World, ThingKind.All, s.Add));

    [Listed(Order = 1)]
    private static readonly BuilderPage Log = new("list", "Placed things", static s => new PlacedList(s));

    private readonly BuilderScreen _screen;
    private readonly ScrollList _rows = new() { Name = "placed", Gap = 8f, Grow = 1f };
    private readonly BlankState _nothing = new("flower", "Nothing stands here yet", "What you place is listed here, so that you find it again.") { Grow = 1f };
    private readonly Button _showAll;
    private readonly Button _clear;

    private readonly Button _clearStrangers;
    /// <summary>
    /// Goes from false to true and is not set back, so later changes keep the whole list open.
    /// </summary>
    private bool _showsAll;

    private PlacedList(BuilderScreen screen)
    {
        (_screen, Gap, Grow) = (screen, 6f, 1f);
        _showAll = new Button("Show all", () =>
        {
            _showsAll = true;
            Show();
        }, Roles.Quiet)
        {
            Name = "show-all",
        };
        _clear = new Button("Take all away", Ask, Roles.Quiet, "trash") { Name = "clear", Grow = 1f };
        _clearStrangers = new Button("Strangers' things", () => _screen.Clear(onlyStrangers: true), Roles.Quiet, "trash")
        {
            Name = "strangers", Tip = "Take away what strangers have put up",
        };
        Children.Add(_nothing);
        Children.Add(_rows);
        Children.Add(_showAll);
        Children.Add(_clearStrangers);
        Children.Add(new Row { Gap = 4f, Children = { _clear, new Button("", screen.BringOwnThingsHere, Roles.Quiet, "place") { Name = "bring-here", Tip = "All of yours to my feet" } } });

        // In a room each row also names the thing's maker.
        _rows.RowHeight = screen.Ground is { OwnAccount: > 0 } ? 82f : 66f;
        screen.Changed += Show;
        // Nothing else fills the rows at the start, so Show also runs once here.
        Show();
    }

    private void Show()
    {
        // Without a ground the array is empty, so the predicates below don't run and their Ground!
        // can't meet null.
        PlacedThing[] things = [.. _screen.Ground?.Things.Reverse() ?? []];
        // With 36 things the button appears and 35 rows are shown; with 35 it stays hidden.
        _showAll.Visible = !_showsAll && things.Length > MostRowsAtFirst;
        (_nothing.Visible, _rows.Visible) = (things.Length == 0, things.Length > 0);
        _clear.Enabled = things.Any(t => _screen.Ground!.MayChange(t));
        _clearStrangers.Visible = things.Any(t => _screen.Ground!.MayChange(t) && _screen.Ground.IsStrangers(t));
        var shown = _showsAll ? things : things[..Math.Min(MostRowsAtFirst, things.Length)];
        // MakeRow must be replaced before Refresh: its closure holds this call's array, and an
        // older one could be shorter than the new count.
        _rows.MakeRow = i => RowOf(shown[i]);
        _rows.Refresh(shown.Length);
    }

    private Row RowOf(PlacedThing thing)
    {
        // A thing that the player may not change still gets a row, but its choose and remove
        // buttons are disabled, and the tip says who may take it away.
        bool isOpen = _screen.Ground?.MayChange(thing) == true;
        string maker = _screen.Ground?.MakerNameOf(thing) ?? "";
        // The look and the maker are empty when missing, and their separator and line break then
        // go too.
        string look = thing.Pattern is { } pattern ? $"{TranslationManager.Instance.Translate(pattern.DescriptionOrText)}  ·  " : "";
        var row = new ThingRow(
            new Button(thing.Kind.Text, () => _screen.Choose(thing), Roles.Item)
            {
                Name = "choose " + thing.Id, Enabled = isOpen,
                Tip = Form.ToText(thing.Form.Place, Angles.FromRotation(thing.Form.Turn), thing.Form.Size),
            },
            look + WayTo(thing) + (maker.Length > 0 ? "\n" + maker : ""),
            new Button("", () => _screen.Remove(thing), Roles.Quiet, "trash") { Name = "take " + thing.Id, Tip = isOpen ? "Take away" : "Only its maker and the host take it away", Enabled = isOpen })
        {
            Grow = 1f,
        };
        return new Row
        {
            Gap = 6f,
            Children =
            {
                new PlaceImage(ThingPictures.Of(thing.Kind), "cube") { Width = PictureWidth, Height = PictureWidth * 0.7f, Fit = Fit.Cover, Radius = 8f },
                thing.Form.Color is { } color ? new ColorSpot(color) { Width = 18f, Height = 18f } : null,
                row,
            },
        };
    }

    // A no-break space keeps each number and its unit on one line.
    private string WayTo(PlacedThing thing) => Avatar.Own(_screen.World)?.Object is { } own && _screen.Ground is { } ground
        ? TranslationManager.Instance.Translate(WayInWords.To(ground.Transform.Point(thing.Form.Place), own)).Replace(" m ", "\u00A0m ", StringComparison.Ordinal) : "";

    /// <summary>
    /// Hands Clear to the question as its action, so nothing goes until the player agrees.
    /// </summary>
    private void Ask() => _screen.Interface.Ask(
        "Take everything away?", "All that you may change here goes, for everybody who sees it.", "Take it away", () => _screen.Clear(onlyStrangers: false), destroys: true);
}
