using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

/// <summary>Lets the player choose the time of day and the weather in the pause menu.</summary>
internal static class TimeChoice
{
    [Listed(Order = 1)]
    private static readonly PauseRow[] Rows =
    [
        new(static _ => new Toggle("The day passes", SchoolClock.Instance.Passes, static on => SchoolClock.Instance.Passes = on) { Name = "day-passes" }),
        new(static _ => new Row { Gap = 8f, Children = { Hour("Morning", SchoolClock.Morning), Hour("Evening", SchoolClock.Evening), Hour("Night", SchoolClock.Night) } }),
        new(static _ => new WeatherChoice()),
    ];

    private static Button Hour(string name, float hour) => new(name, () =>
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (hour != SchoolClock.Night || AllStaticMemberVariable.hasPlayerFlashlight())
        {
            SchoolClock.Instance.PassTo(hour);
        }
    })
    { Name = name, Grow = 1f };
}
