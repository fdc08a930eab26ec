/*
 * Lists the places a player can travel to, as cards with a picture, a title and the number of
 * places found. Content puts the registered JourneyParts on top and then a card for each journey
 * of the edition, except the one to the current scene. Card builds a single card, and a click on
 * it begins the journey.
 */
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

[Screen("journeys")]
[MenuDoor("Places", "map", Order = 10, IsInStartMenu = true)]
public sealed class JourneyMenu : SideMenu
{
    private Button? _first;

    protected override string Title => "Where to?";

    protected override string Icon => "map";

    /// <summary>
    /// Null until Content has made a card, and it stays null if there is no journey to offer.
    /// </summary>
    protected override Widget? FirstFocus => _first;

    protected override Widget Content()
    {
        var column = new Column { Gap = 10f };
        column.Children.Add(Doors.All<JourneyPart>().Select(p => p.Make(this)));
        // True sorts before false in descending order, so main maps come first, and the usual
        // journey leads within its group. The sort is stable: the others keep their order from
        // AllOfEdition.
        foreach (var journey in Journey.AllOfEdition.Where(j => j.Scene != World.ActiveScene.Name)
            .OrderByDescending(static j => j.IsMainMap()).ThenByDescending(static j => j == Journey.Usual))
        {
            var card = Card(World, journey);
            // Keeps only the first card, so the focus starts on the top journey and not on a part
            // above it.
            _first ??= card;
            column.Children.Add(card);
        }

        return new ScrollView { Children = { column } };
    }

    /// <summary>
    /// The counts are read while the card is built, so a card on display doesn't follow later
    /// finds.
    /// </summary>
    internal static Button Card(World world, Journey journey) => new()
    {
        Name = journey.Title,
        Role = Roles.Item,
        Padding = 8f,
        Clicked = journey.Begin,
        Children =
        {
            new Column
            {
                // "Begin here" marks the usual journey only as long as none of its places is
                // found. The count is left out for a journey without places; with 3 of 12 found it
                // reads 3 / 12.
                Gap = 2f,
                Children =
                {
                    new PlaceImage(world.Catalogue.Asset<Texture>(journey.Picture)) { Height = 150f, Fit = Fit.Cover, Radius = 12f, Margin = new Edges(0f, 0f, 0f, 6f) },
                    new Row
                    {
                        Children =
                        {
                            new Label(journey.Title, Roles.Heading) { Wrap = false, Grow = 1f },
                            journey == Journey.Usual && journey.SeenPlaceCount == 0 ? new Label("Begin here", Roles.Caption) { Bold = true, Wrap = false } : null,
                        },
                    },
                    new Row
                    {
                        Children =
                        {
                            new Label(journey.Caption, Roles.Caption) { Wrap = false, Grow = 1f },
                            journey.TotalPlaceCount == 0 ? null : new Label($"<icon=place> {journey.SeenPlaceCount} / {journey.TotalPlaceCount}", Roles.Caption)
                            {
                                Rich = true, Verbatim = true, Wrap = false, Tip = "Places you have found",
                            },
                        },
                    },
                },
            },
        },
    };
}
