/*
 * Shows what a scan found out about a player. Content returns a scrolling page that holds only a
 * spinner, until Show hands it a full set of rows made from a PlayerScan.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

public sealed partial class ScanPlayerManager
{
    private const int MinutesPerHour = 60;

    private readonly Column _page = new() { Gap = 12f, Children = { new Spinner { Margin = 60f } } };

    protected override Widget Content() => new ScrollView { Children = { _page } };

    /// <summary>
    /// Only the exact text "male" gives the first sign; every other value gives the second. When
    /// Play is null, a single caption takes the place of the rows from "Rooms joined" to "Hours
    /// played", while fights and unique scans are listed either way.
    /// </summary>
    private void Show(PlayerScan scan) => _page.Children.Set(
    [
        new Label($"{(scan.Gender == "male" ? "♂" : "♀")} {scan.Name}", Roles.Heading) { Name = "scanned", Verbatim = true, Wrap = false },
        new Label(Ago.PlayingTime(scan.Since), Roles.Caption),
        new Panel
        {
            Role = Roles.Card,
            Padding = 16f,
            Children =
            {
                new Column
                {
                    // The bar runs from the heart to the sword. Dividing by 100f keeps the
                    // fraction, so a hostility of 25 becomes 0.25.
                    Gap = 6f,
                    Children =
                    {
                        new Label(scan.Personality, Roles.Title),
                        new Label(scan.Hint),
                        new Row
                        {
                            Gap = 10f,
                            Children =
                            {
                                new Icon("heart", 20f) { Tip = "Gentle" },
                                new ProgressBar { Name = "hostility", Value = scan.Hostility / 100f, Grow = 1f, Tip = "Hostility" },
                                new Icon("sword", 20f) { Tip = "Wild" },
                            },
                        },
                    },
                },
            },
        },
        Line("Fights won", $"{scan.Won}"),
        Line("Fights lost", $"{scan.Lost}"),
        .. scan.Play is { } play
            ? (Widget[])[
                Line("Rooms joined", $"{play.Joined}"), Line("Rooms opened", $"{play.Hosted}"), Line("Played alone", $"{play.Alone}"), Line("Scans", $"{play.Scans}"),
                Line("Hours played", $"{play.Minutes / MinutesPerHour}+"),
            ]
            : [new Label("This player keeps the rest to themselves.", Roles.Caption)],
        Line("Players you have scanned", $"{scan.UniqueScans}"),
    ]);

    /// <summary>
    /// The name takes the spare width, which pushes the value to the far end of the row, where it
    /// stays on one line.
    /// </summary>
    private static Row Line(string name, string value) => new() { Children = { new Label(name) { Grow = 1f }, new Label(value) { Bold = true, Verbatim = true, Wrap = false } } };
}
