using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>Lets the player choose the weather, or leave it to itself.</summary>
public sealed class WeatherChoice : Row
{
    private static readonly (WeatherKind? Kind, string Icon, string Tip)[] Choices =
    [
        (null, "refresh", "As it comes"),
        (WeatherKind.Clear, "sun", "Clear sky"),
        (WeatherKind.Rain, "cloud", "Rain"),
        (WeatherKind.HeavyRain, "rain", "Heavy rain"),
        (WeatherKind.Snow, "snow", "Snow"),
    ];

    public WeatherChoice()
    {
        Gap = 8f;
        foreach (var (kind, icon, tip) in Choices)
        {
            Children.Add(new Button("", () => Choose(kind), Roles.Button, icon) { Name = "weather-" + icon, Tip = tip, Grow = 1f, Data = kind });
        }

        Mark();
    }

    private void Choose(WeatherKind? kind)
    {
        var weather = Weather.Instance;
        weather.Changes = kind is null;
        weather.Set(kind ?? weather.Kind);
        Mark();
    }

    private void Mark()
    {
        foreach (var button in Children.OfType<Button>())
        {
            button.Selected = (WeatherKind?)button.Data == (Weather.Instance.Changes ? null : Weather.Instance.Kind);
        }
    }
}
