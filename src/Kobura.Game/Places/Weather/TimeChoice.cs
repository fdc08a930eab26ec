/*
 * Builds the pause menu rows for the time of day and the weather. In a tale with many places the
 * buttons start another part of the story day through StoryDays; without a tale they move
 * SchoolClock directly. CanChoose hides the clock and weather controls from players who do not
 * control the world.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Places;

internal static class TimeChoice
{
    /// <summary>
    /// In a tale without many places no hour buttons show, since the second row is then invisible.
    /// </summary>
    [Listed(Order = 1)]
    private static readonly PauseRow[] Rows =
    [
        new(static _ => new Toggle("The day passes", SchoolClock.Instance.IsRunning, static on => SchoolClock.Instance.IsRunning = on)
        {
            Name = "day-passes", Visible = Tale.Played is null && CanChoose,
        }),
        new(static _ => Tale.Played is { HasManyPlaces: true }
            ? new Row { Gap = 8f, Children = { StoryHour("Morning", false), StoryHour("Night", true) } }
            : new Row
            {
                Gap = 8f,
                Visible = Tale.Played is null && CanChoose,
                Children = { Hour("Morning", SchoolClock.Morning), Hour("Evening", SchoolClock.Evening), Hour("Night", SchoolClock.Night) },
            }),
        new(static _ => new WeatherChoice { Visible = CanChoose }),
    ];

    public static bool CanChoose => GameState.World.IsControlledHere;

    /// <summary>
    /// Passes on the current day, so only the half of the day changes, and only once the player
    /// confirms.
    /// </summary>
    private static Button StoryHour(string name, bool isNight) => new(name, () =>
    {
        GameState.World.Interface.Ask(
            isNight ? "Wait for the night?" : "Wait for the morning?", "You stay where you are until then.",
            "Wait", () => StoryDays.Instance.Begin(StoryDays.Instance.Day, isNight, stays: true), "Not now");
    })
    {
        Name = name, Grow = 1f, Enabled = StoryDays.Instance.IsNight != isNight,
    };

    private static Button Hour(string name, float hour) => new(name, () =>
    {
        // Comparing floats is exact here, because both sides come from the same constant. Without
        // a torch the night is refused and the hour stays.
        if (hour != SchoolClock.Night || Torchlight.CheckTorch())
        {
            // PassTo lets the weather live through the skipped hours, which Set would not.
            SchoolClock.Instance.PassTo(hour);

            GameState.World.Interface.Notice($"It is {SchoolClock.Instance.Text} now");
        }
    })
    {
        Name = name, Grow = 1f,
    };
}
