using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>How the world around what players build looks: its sky, its weather and its hour; and the way to whole worlds.</summary>
internal sealed class WorldPage : Column
{
    [Listed(Order = 5)]
    private static readonly BuilderPage Page = new("sun", "The world", static s => new WorldPage(s)) { IsShown = static s => s.Ground is not null };

    private readonly BuilderScreen _screen;
    private readonly DropDown _sky = new([.. WorldSky.All.Select(static s => s.Text)]) { Name = "sky" };
    private readonly DropDown _weather = new(["None", "Rain", "Rain Heavy"]) { Name = "weather" };
    private readonly Toggle _night = new("Night") { Name = "night" };
    private readonly ColorPicker _tint = new() { Name = "sky-tint" };

    private WorldPage(BuilderScreen screen)
    {
        (_screen, Gap, Grow) = (screen, 10f, 1f);
        var look = screen.World.First<WorldLook>();
        bool isOpen = look?.MayChange == true;
        (_sky.Enabled, _weather.Enabled, _night.Enabled, _tint.Enabled) = (isOpen, isOpen, isOpen, isOpen);
        _sky.SetSilently(look?.Sky ?? 0);
        _weather.SetSilently(Weather.Instance.Kind switch { WeatherKind.Rain => 1, WeatherKind.HeavyRain => 2, _ => 0 });
        _night.SetSilently(SchoolClock.Instance.IsNight);
        _tint.SetSilently(look?.Tint ?? Color.White);
        _sky.Changed = sky => look?.Show(sky, look.Tint);
        _weather.Changed = WorldLook.ShowWeather;
        _night.Changed = WorldLook.ShowNight;
        _tint.Changed = tint => look?.Show(look.Sky, tint);
        Children.Add((Widget[])
        [
            new Label("Sky") { Bold = true }, _sky, _tint,
            new Button("Its own colours", () => look?.Show(look.Sky, Color.White), Roles.Quiet) { Name = "plain-sky", Enabled = isOpen },
            new Label("Weather") { Bold = true }, _weather, _night,
            new Widget { Grow = 1f },
            new Button("Your worlds", OpenWorlds, Roles.Primary, "map") { Name = "worlds" },
        ]);
    }

    private void OpenWorlds()
    {
        AudioManagerArchive.Instance.playAudioClick();
        _screen.Interface.Open<WorldsMenu>();
    }
}
