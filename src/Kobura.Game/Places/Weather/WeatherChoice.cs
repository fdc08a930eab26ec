/*
 * Lets the player pick a weather or leave it to chance. Choose writes the choice to Weather, and
 * Mark reads it back to select the button and name the choice, so Mark must follow each change
 * made here. A kind of null stands for automatic weather throughout.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

public sealed class WeatherChoice : Column
{
    private static readonly (WeatherKind? Kind, string Icon, string Tip)[] Choices =
    [
        (null, "refresh", "As it comes"),
        (WeatherKind.Clear, "sun", "Clear sky"),
        (WeatherKind.Rain, "drizzle", "Rain"),
        (WeatherKind.HeavyRain, "rain", "Heavy rain"),
        (WeatherKind.Snow, "snow", "Snow"),
    ];

    private readonly Row _buttons = new() { Gap = 8f };
    private readonly Label _chosen = new("", Roles.Caption) { Name = "weather", TextAlign = Align.Center };

    public WeatherChoice()
    {
        Gap = 4f;
        Children.Add([_buttons, _chosen]);
        foreach (var (kind, icon, tip) in Choices)
        {
            _buttons.Children.Add(new Button("", () => Choose(kind), Roles.Button, icon) { Name = "weather-" + icon, Tip = tip, Grow = 1f, Data = kind });
        }

        Mark();
    }

    private void Choose(WeatherKind? kind)
    {
        var weather = Weather.Instance;
        weather.IsAutomatic = kind is null;
        // Going back to automatic sets the current kind again, so the sky stays as it is and only
        // the countdown to the next change restarts.
        weather.Set(kind ?? weather.Kind);
        Mark();
    }

    private void Mark()
    {
        WeatherKind? now = Weather.Instance.IsAutomatic ? null : Weather.Instance.Kind;
        // First throws without a match, so a new WeatherKind also needs an entry in Choices.
        _chosen.Text = $"Weather: {TranslationManager.Instance.Translate(Choices.First(c => c.Kind == now).Tip)}";
        foreach (var button in _buttons.Children.OfType<Button>())
        {
            button.Selected = (WeatherKind?)button.Data == now;
        }
    }
}
