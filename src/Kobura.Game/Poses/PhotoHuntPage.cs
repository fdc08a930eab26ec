/*
 * Shows the spots of the photo hunt, grouped by the map they lie in, and which of them are already
 * photographed. The page is empty until List is called, which reads Journey and PhotoSpot and has
 * Map lay out one group for each map.
 */
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Story.Photos;

namespace Kobura.Game.Poses;

internal sealed class PhotoHuntPage : ScrollView
{
    public void List()
    {
        // Clearing first lets List run at each visit without doubling the rows.
        Children.Clear();
        // A spot without a place is left out, and so is a map that then has no spots, so no
        // heading stands over an empty group.
        var maps = Journey.All.Select(static j => (j.Title, Spots: PhotoSpot.All.Where(s => s.Scene == j.Scene && s.At is not null).ToArray()))
            .Where(static m => m.Spots.Length > 0);
        Children.Add(new Column
        {
            Gap = 18f,
            Children =
            {
                new Label("Your phone marks them with a star. The first photo of each gives experience.", Roles.Caption),
                maps.Select(static m => Map(m.Title, m.Spots)),
            },
        });
    }

    private static Column Map(string title, PhotoSpot[] spots) => new()
    {
        Gap = 4f,
        Children =
        {
            new Row
            {
                Gap = 10f,
                Across = Align.Center,
                Children = { new Label(title, Roles.Heading) { Grow = 1f }, new Badge($"{spots.Count(static s => s.IsTaken)} / {spots.Length}") },
            },
            spots.Select(static s => new Row
            {
                Gap = 10f,
                Across = Align.Center,
                MinHeight = 26f,
                Opacity = s.IsTaken ? 1f : 0.6f,
                Children = { new Icon(s.IsTaken ? "check" : "star", 18f), new Label(s.Caption) { Bold = s.IsTaken, Grow = 1f } },
            }),
        },
    };
}
